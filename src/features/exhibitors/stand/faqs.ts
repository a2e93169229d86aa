/*
 * Reads an exhibitor's questions from the event's cloud table, with a token looked up in the
 * attendee's details at each call.
 */
import { getUserDetails } from '../../../core/attendee';
import type { Row } from '../../../data/cloud/CloudTable';
import { eventTable } from '../../../data/cloud/eventTable';
import { where } from '../../../data/cloud/values';

declare module '../../../core/records' {
  interface ExhibitionTableStorageConfiguration {
    ExhibitionFaqSasToken?: string;
  }
}

/**
 * The RowKey that the page uses as its key comes with Row, not from the fields named here.
 */
type Faq = Row<{ Question: string; Answer: string }>;

export function readFaqs(exhibitorId: string): Promise<readonly Faq[]> {
  // Undefined when there are no details or they carry no token, and passed on like that.
  const token = getUserDetails()?.ExhibitionTableStorageConfiguration?.ExhibitionFaqSasToken;
  return eventTable<Faq>('faq', token).all({
    condition: where`PartitionKey eq ${exhibitorId}`,
    columns: ['Question', 'Answer'],
  });
}
