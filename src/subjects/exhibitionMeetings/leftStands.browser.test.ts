/*
 * Checks when leaving a stand closes the attendee's meeting and when it must keep its hands off. A
 * single variable plays the cloud row, read and changed through the mocked `CloudTable`. Cases
 * either leave directly or go through a restart that finds a note in the outbox; afterwards no
 * note may remain, whether or not a row was closed.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { CloudTable } from '../../data/cloud/CloudTable';
import * as outboxes from '../../data/outbox/waiting';
import type { ExhibitionMeeting } from './exhibitionMeetings';
import { type Leaving, leaveStand, leftStands, startLeavingStands } from './leftStands';

type Row = Partial<ExhibitionMeeting>;

let row: Row | null;
/**
 * Spied on the prototype, so it catches the calls of whichever table object the code creates.
 */
const change = vi.spyOn(CloudTable.prototype, 'change');

beforeEach(() => {
  const ExhibitionTableStorageConfiguration = { ExhibitionMeetingSasToken: 'token' };
  const UserDetails = { Id: 'ida', TableStorageUriKelmora: 'tables', ExhibitionTableStorageConfiguration };
  setAppConfiguration({ MobileAppPreferences: { EventId: 'event' }, UserDetails } as MobileAppConfiguration);
  vi.spyOn(CloudTable.prototype, 'get').mockImplementation(async () => row as never);
  // Merges what the change returns into the row, as the cloud would, so that later reads see it.
  change.mockReset().mockImplementation(async (keys, changeOf) => {
    row = { ...row, ...changeOf({ ...keys, ...row }) };
    return row as never;
  });
});

/**
 * Without `started` it is a note as an older app leaves it.
 */
const at = (started?: string): Leaving => ({ exhibitionId: 'stand', contactId: 'ida', eventId: 'event', started });
const waiting = (Started?: string): Row => ({ Status: 'waiting-for-approval', Started });

/** As when the phone has ended the app. */
async function startAgain(left: Leaving) {
  // The note is put straight into the outbox, so that starting up has to find it there.
  await outboxes.add('begunAtStand', JSON.stringify(left));
  await startLeavingStands();
}

// The start time decides whether the row still holds the meeting that was left: 10:00 against
// 10:05 is a newer one and stays open. A row without a time is closed on a direct leave, but after
// a restart only if the note has no time either, since it may otherwise be a newer meeting from an
// older app.
it.each<[string, typeof leaveStand, Leaving, Row | null, isClosed: boolean]>([
  ['left', leaveStand, at('10:00'), waiting('10:00'), true],
  ['left, and begun anew on another device', leaveStand, at('10:00'), waiting('10:05'), false],
  ['left, in a row that the staff’s side has written anew', leaveStand, at('10:00'), waiting(), true],
  ['left before it had arrived', leaveStand, at('10:00'), null, false],
  ['left behind', startAgain, at('10:00'), waiting('10:00'), true],
  ['left behind, and begun anew on another device', startAgain, at('10:00'), waiting('10:05'), false],
  ['left behind, and begun anew on one with an older app', startAgain, at('10:00'), waiting(), false],
  ['left behind by an older app', startAgain, at(), waiting(), true],
  ['left behind by an older app, and begun anew', startAgain, at(), waiting('10:05'), false],
  ['over already', startAgain, at('10:00'), { Status: 'closed', Started: '10:00' }, false],
])('what was %s', async (_, leave, left, found, isClosed) => {
  row = found;
  await leave(left);
  // Leaving goes on in the background, so the checks below have to wait until nothing is left to
  // do.
  await expect.poll(() => leftStands.entries()).toEqual([]);
  // Any change would cost a place in the queue.
  expect(change.mock.results.length).toBe(isClosed ? 1 : 0);
  // A row that isn't to be closed must keep the status it was found with; one that doesn't exist
  // must not be created.
  expect(row?.Status).toBe(isClosed ? 'closed' : found?.Status);
  expect(await outboxes.keysOf('begunAtStand')).toEqual([]);
});
