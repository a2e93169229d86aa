/*
 * Renders the further information about the party of a meeting, from the party's contact id, the
 * component's id and one of the component's two dynamic documents.
 */
import type { MobileAppComponent } from '../../../core/records';
import type { Meeting } from '../../../data/records/meetings';
import { MoreInformation } from '../../../subjects/documents/MoreInformation';

interface Props {
  party: Pick<Meeting, 'ContactId' | 'Exhibitor'>;
  component: MobileAppComponent;
}

/** The organiser may have a page of its own about exhibitors. */
export function MoreAboutParty({ party: { ContactId, Exhibitor }, component }: Props) {
  const { Id, AttendeeDynamicDocumentId, ExhibitorDynamicDocumentId } = component;
  // An exhibitor gets the attendee document too where the component names none for exhibitors.
  const dynamicDocumentId = (Exhibitor && ExhibitorDynamicDocumentId) || AttendeeDynamicDocumentId;
  return <MoreInformation dynamicDocumentId={dynamicDocumentId} contactId={ContactId} componentId={Id} />;
}
