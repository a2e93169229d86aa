/*
 * Checks which calls closeCall ends and which it leaves alone. One row in memory takes the place
 * of the table: readTicket gets it through the replaced page, and changeTicket merges its change
 * into it through the replaced change, so the test can look at the row afterwards.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import type { MobileAppConfiguration } from '../../../core/records';
import { CloudTable, type Row } from '../../../data/cloud/CloudTable';
import { closeCall } from './TicketTables';
import type { TicketRow } from './ticket';

const KEYS = { PartitionKey: 'desk', RowKey: 'ida' };
const STARTED = 1000;

let row: Row<TicketRow>;
beforeEach(() => {
  setAppConfiguration({
    MobileAppPreferences: { EventId: 'event', KelmoraPortalId: 'desk' },
    UserDetails: { Id: 'ida', TableStorageUriKelmora: 'tables', LiveSupportTicketSasToken: 'token' },
  } as MobileAppConfiguration);
  vi.spyOn(CloudTable.prototype, 'page').mockImplementation(async () => ({ rows: [row], next: null }));
  vi.spyOn(CloudTable.prototype, 'change').mockImplementation(async (_, changeOf) => {
    row = { ...row, ...changeOf(row) };
    return row;
  });
});

// The row has Started 1000 and the token 'key'. 'old key' passes the check of the start but not
// that of the token, so the change is empty; a start of 500 already fails after readTicket.
it.each<[string, { started?: number; roomToken: string }, after: string]>([
  ['this call', { roomToken: 'key' }, 'none'],
  ['the request for it', { roomToken: '' }, 'none'],
  ['an earlier call, heard late', { roomToken: 'old key' }, 'in-call'],
  ['a call of an earlier conversation', { started: 500, roomToken: 'key' }, 'in-call'],
])('after the end of %s', async (_, { started = STARTED, roomToken }, after) => {
  row = { ...KEYS, Status: 'active', Started: new Date(STARTED), VideoCallStatus: 'in-call', ContactRoomToken: 'key' };
  await closeCall(started, roomToken);
  expect(row.VideoCallStatus).toBe(after);
});
