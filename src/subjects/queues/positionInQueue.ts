import type { Row } from '../../data/cloud/CloudTable';

/**
 * How many wait before the attendee, and one. The service dates each row when it is written: whoever asks again goes to
 * the end. Before the attendee's own row is there, nobody is known to be earlier.
 */
export function positionInQueue(waiting: readonly Row<object>[], contactId: string) {
  const since = waiting.find(({ RowKey }) => RowKey === contactId)?.Timestamp;
  if (!since) return 1;
  return 1 + waiting.filter(({ Timestamp }) => Timestamp && Date.parse(Timestamp) < Date.parse(since)).length;
}
