import { textOf } from '../../core/outsideData';

/** The time may stand before the id. */
const WRITER = /^(?:\d+_)?([\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12})_/i;

/**
 * The contact id of the attendee who has written a row, and the empty text for what the organiser has. The platform lets
 * nobody write under another's id. Whoever leaves it out of its column still has it in the key.
 */
export const writerOf = ({ ContactId, RowKey }: { ContactId?: unknown; RowKey?: unknown }) =>
  textOf(ContactId) || (WRITER.exec(textOf(RowKey))?.[1] ?? '');
