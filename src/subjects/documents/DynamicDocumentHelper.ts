import { RecordStore } from '../../data/stores/RecordStore';
import { DynamicDocuments } from '../../data/stores/stores';

export interface DocumentQuestion {
  /** The organiser's template; a component may have none. */
  dynamicDocumentId: string | null | undefined;
  /** Whom the document is about. */
  contactId: string | null | undefined;
  /** The component whose page asks. */
  componentId?: string;
}

/** The markup that the platform writes about one contact, or the empty text. It is never kept on the device. */
export async function generateDynamicDocument({ dynamicDocumentId, contactId, componentId = '' }: DocumentQuestion) {
  if (!dynamicDocumentId) return '';
  const store = new RecordStore(DynamicDocuments, componentId);
  await store.load({ contactId, dynamicDocumentId });
  return store.records[0]?.Html ?? '';
}
