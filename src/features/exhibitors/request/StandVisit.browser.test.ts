/*
 * Runs a whole `StandVisit` in the browser against a single row in memory that stands in for the
 * platform's table. The tests act for the staff by replacing `row`, and the visit finds the change
 * at its next look, so they poll for the status and don't expect it at once. `hindrance` makes one
 * write fail or wait. Rooms, sheets and popups are the real ones, which lets the tests see what
 * covers what. Each test has to end with no stand left to close, or its late writes would reach
 * the next one.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import type { MobileAppConfiguration } from '../../../core/records';
import { CloudTable } from '../../../data/cloud/CloudTable';
import { RestFailure } from '../../../data/rest';
import { leftStands } from '../../../subjects/exhibitionMeetings/leftStands';
import { getRoom, openRoom } from '../../../subjects/rooms/TwilioRoomHelper';
import { layers } from '../../../ui/layers/layers';
import { StandVisit } from './StandVisit';

/** A room that goes on connecting: nobody here is to ask the video service. */
vi.mock('../../../subjects/video/connect', () => ({ connect: () => new Promise(() => {}) }));

/** The attendee's row as the platform holds it. */
let row: Record<string, unknown> | null = null;
/** Fails or waits in place of the next request to write it, or after it has arrived. */
let hindrance: ((arrive: () => void) => Promise<void>) | null = null;

// Every request to the stand ends up here. Without a hindrance the row is simply replaced, with
// the present time as its `Timestamp`.
vi.spyOn(CloudTable.prototype, 'insertOrReplace').mockImplementation(async (written) => {
  const hinder = hindrance;
  // Taken off before it is used, so it meets one write and the next goes through.
  hindrance = null;
  const arrive = () => {
    row = { ...written, Timestamp: new Date().toISOString() };
  };
  // The hindrance decides when the row arrives: throwing at once means never, calling `arrive` and
  // then throwing means that it is there though the visit hears of a failure.
  await hinder?.(arrive);
  arrive();
});
vi.spyOn(CloudTable.prototype, 'get').mockImplementation(async () => row as never);
// Merges the changed columns into the row, as `changeOf` gets to see the row as it is now and not
// as the visit last read it.
vi.spyOn(CloudTable.prototype, 'change').mockImplementation(async (keys, changeOf) => {
  row = { ...row, ...changeOf({ ...keys, ...row }) };
  return row as never;
});
// Pays no heed to the condition or the columns, so the visit sees at most its own row here. Places
// behind others are tested with `requestAfter`.
vi.spyOn(CloudTable.prototype, 'all').mockImplementation(async () => (row ? [row as never] : []));

let visit: StandVisit;
beforeEach(() => {
  row = null;
  // The organization is shared and the photo is not, which the first test looks for in
  // `AttendeeData`.
  const UserDetails = {
    Id: 'ida',
    FirstName: 'Ida',
    LastName: 'Bruun',
    Organization: 'Studio Bruun',
    PhotoUri: 'photo',
    ShareOrganization: true,
    ConsentGiven: true,
    SharePhoto: false,
    TableStorageUriKelmora: 'tables',
    ExhibitionTableStorageConfiguration: { ExhibitionMeetingSasToken: 'token' },
  };
  setAppConfiguration({ MobileAppPreferences: { EventId: 'event' }, UserDetails } as MobileAppConfiguration);
  visit = new StandVisit({ Id: 'stand', Organization: 'Moss' });
});
// Disposing leaves the stand, but the row is closed later. Waiting for `leftStands` to empty keeps
// that write out of the next test.
afterEach(async () => {
  visit.dispose();
  await expect.poll(() => leftStands.entries()).toEqual([]);
});

const status = () => visit.request.value.status;

it('says that the staff know of nothing when they don’t, and tells them what they share', async () => {
  hindrance = () => Promise.reject(new RestFailure('Timed out', null, true));
  visit.ask('chat');
  // Asking shows at once, before the write has even begun.
  expect(status()).toBe('asking');
  await expect.poll(status).toBe('not-started');

  visit.ask('chat');
  await expect.poll(status).toBe('waiting-for-approval');
  expect(row).toMatchObject({ AttendeeFirstName: 'Ida', AttendeeLastName: 'Bruun', Type: 'chat' });
  // `SharePhoto` is false, so the staff get null in place of the address of the photo.
  expect(JSON.parse(String(row?.AttendeeData))).toMatchObject({ organization: 'Studio Bruun', photoUri: null });
});

it('leaves nobody in the queue whose request has arrived without an answer', async () => {
  // The row is written and only the answer is lost. The attendee is told that nothing was sent, so
  // the row must be closed, or the staff would call somebody who no longer waits.
  hindrance = async (arrive) => {
    arrive();
    throw new RestFailure('No connection', null, false);
  };
  visit.ask('video');
  await expect.poll(status).toBe('not-started');
  await expect.poll(() => row?.Status).toBe('closed');
});

it('who leaves before the request has arrived, and asks for something else, waits for that', async () => {
  let arrive = () => {};
  hindrance = () =>
    new Promise((resolve) => {
      arrive = resolve;
    });
  visit.ask('video');
  // The hindrance is cleared once the write has begun. Leaving earlier would test something else:
  // a request that is dropped before it is sent.
  await expect.poll(() => hindrance).toBeNull();
  visit.leave();
  expect(status()).toBe('closed');
  visit.ask('chat');
  // Lets the video request arrive after it was left. The chat is queued behind it, so the row has
  // to end as the chat's and not be closed by the leaving of the first.
  arrive();
  await expect.poll(status).toBe('waiting-for-approval');
  await expect.poll(() => leftStands.entries()).toEqual([]);
  expect(row).toMatchObject({ Status: 'waiting-for-approval', Type: 'chat' });

  visit.leave();
  await expect.poll(() => row?.Status).toBe('closed');
});

it('is over for whoever begins anew at the stand on another device, which goes on', async () => {
  visit.ask('chat');
  await expect.poll(status).toBe('waiting-for-approval');
  // Another `Started` marks the row as begun elsewhere. The visit ends as "closed", yet the row
  // has to stay accepted, and no chat may open here.
  row = { ...row, Started: 'later', Status: 'accepted', ExhibitorId: 'greta' };
  await expect.poll(status, { timeout: 5000 }).toBe('closed');
  await expect.poll(() => leftStands.entries()).toEqual([]);
  expect([row.Status, layers.sheets.shown.value]).toEqual(['accepted', []]);
});

const call = () => openRoom({ roomToken: () => new Promise(() => {}), roomTitle: 'Mateo', context: null });

it.each([
  ['call', 'video', { AttendeeRoomToken: 'key' }],
  ['chat', 'chat', {}],
] as const)('a %s that the staff accept waits until another call is over', async (_, type, columns) => {
  // Popups may be open already, so they are counted from here: [1, 0] is the notice that the staff
  // wait, without a chat.
  const before = layers.popups.shown.value.length;
  const shown = () => [layers.popups.shown.value.length - before, layers.sheets.shown.value.length];
  visit.ask(type);
  await expect.poll(status).toBe('waiting-for-approval');
  const first = call();
  row = { ...row, ...columns, Status: 'accepted', ExhibitorId: 'greta' };
  await expect.poll(status, { timeout: 5000 }).toBe('accepted');
  expect(getRoom()).toBe(first);
  expect(shown()).toEqual([1, 0]);

  // A second call follows the first. The stand's room must not slip in between, and the meeting
  // stays accepted.
  const next = call();
  expect([getRoom(), status()]).toEqual([next, 'accepted']);
  // With no other call left, the notice goes and the meeting begins: a room for a video request, a
  // sheet for a chat.
  next.hangUp();
  expect(getRoom()?.roomSettings.roomName).toBe(type === 'video' ? 'ExhibitorMeeting' : undefined);
  await expect.poll(shown).toEqual([0, type === 'chat' ? 1 : 0]);
  visit.leave();
  expect(getRoom()).toBeNull();
});

it('puts a chat aside for a call, which it would cover', async () => {
  const chats = () => layers.sheets.shown.value.length;
  visit.ask('chat');
  await expect.poll(status).toBe('waiting-for-approval');
  row = { ...row, Status: 'accepted', ExhibitorId: 'greta' };
  await expect.poll(status, { timeout: 5000 }).toBe('accepted');
  await expect.poll(chats).toBe(1);
  // The chat is hidden for the call but the meeting is not ended, so hanging up brings it back.
  const other = call();
  await expect.poll(chats).toBe(0);
  other.hangUp();
  expect(chats()).toBe(1);
});

it('knows who has ended a call whose room is over first', async () => {
  visit.ask('video');
  await expect.poll(status).toBe('waiting-for-approval');
  row = { ...row, Status: 'accepted', ExhibitorId: 'greta', AttendeeRoomToken: 'key' };
  await expect.poll(status, { timeout: 5000 }).toBe('accepted');
  const room = getRoom();
  // The room's end starts a timer that would leave the stand. The row is read as closed before it
  // runs out, so the status becomes "over", by the staff, and not "closed", by the attendee.
  room?.hangUp(room.roomSettings.onOver); // as the service does
  row = { ...row, Status: 'closed' };
  await expect.poll(status, { timeout: 5000 }).toBe('over');
});

it('leaves a chat that the staff have ended to be read', async () => {
  const chats = () => layers.sheets.shown.value.length;
  visit.ask('chat');
  await expect.poll(status).toBe('waiting-for-approval');
  row = { ...row, Status: 'accepted', ExhibitorId: 'greta' };
  await expect.poll(status, { timeout: 5000 }).toBe('accepted');
  row = { ...row, Status: 'closed' };
  await expect.poll(status, { timeout: 5000 }).toBe('over');
  // The sheet outlives the meeting and goes only when the attendee leaves.
  expect(chats()).toBe(1);
  visit.leave();
  await expect.poll(chats).toBe(0);
});
