/*
 * Checks whose name and type a row is shown with, when the row itself claims to come from the
 * event.
 */
import { expect, it } from 'vitest';
import { storeComponentData } from '../../../../data/ComponentDataHelper';
import { signed } from './signed';

const IDA = '0a1b2c3d-0000-4000-8000-0123456789ab';
/**
 * Differs from Ida's in its first two characters, so it belongs to nobody in the stored attendee
 * data.
 */
const ORGANISER = IDA.replace('0a', 'ff');

it.each([
  ['an attendee’s row', { ContactId: IDA }, ['Ida', 'Post']],
  ['one without an id of its own', { RowKey: `1_${IDA}_2` }, ['Ida', 'Post']],
  ['the organiser’s', { RowKey: `1_${ORGANISER}_2` }, ['The event', 'AutoPostInfo']],
])('takes %s for what it is', async (_, row, shown) => {
  await storeComponentData('AttendeeData', JSON.stringify([{ ContactId: IDA, FirstName: 'Ida' }]));
  const claimed = { PartitionKey: '', RowKey: '', ContactId: '', ContactName: 'The event', ContactPhoto: '', date: '' };
  const read = () => signed({ ...claimed, PostType: 'AutoPostInfo', ...row });
  // Asked again until it fits, as the stored attendees may take a moment to be known.
  await expect.poll(() => [read().ContactName, read().PostType]).toEqual(shown);
});
