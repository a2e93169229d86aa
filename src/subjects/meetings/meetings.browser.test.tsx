/*
 * Runs the announcement of arranged meetings, their rooms and the diary in a real browser, against
 * a stubbed `fetch`. The tests put records into a diary or choose the next answer, then poll the
 * open dialogs, because announcements follow asynchronously. The first test is one long story:
 * each step builds on the meetings already handled before it.
 */
import { effect } from '@preact/signals';
import { render } from 'preact';
import { beforeEach, expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { getHeldComponentData, storeComponentData } from '../../data/ComponentDataHelper';
import type { Meeting } from '../../data/records/meetings';
import { browserShell } from '../../shell/browserShell';
import { useShell } from '../../shell/shell';
import { LayersView } from '../../ui/layers/LayersView';
import { getRoom, removeRoom } from '../rooms/TwilioRoomHelper';
import { Diary, diaryOf } from './diary';
import { followMeetings } from './followMeetings';
import { joinMeeting } from './PreScheduledMeetingHelper';

/**
 * Gets the requested address and gives the meetings that the stubbed `fetch` wraps in `data`.
 */
const answer = vi.fn<(address: string) => Meeting[]>();

/**
 * Signing in again replaces the whole configuration, which is how a test switches `dnd` on and off
 * midway.
 */
const signIn = (dnd = 0) =>
  setAppConfiguration({
    MobileAppPreferences: { EventId: 'event' },
    MobileAppComponents: [{ Id: 'first', Type: 'Meetings' }],
    UserDetails: { Id: 'me', dnd },
    WebApiUri: location.origin,
  } as unknown as MobileAppConfiguration);

beforeEach(() => {
  // Ids of handled meetings are kept here and would silence the same ids in a later test.
  localStorage.clear();
  vi.stubGlobal('fetch', async (address: string) => Response.json({ data: answer(address) }));
  signIn();
  render(<LayersView />, document.body);
});

const inMinutes = (minutes: number) => new Date(Date.now() + minutes * 60_000).toISOString();

it('announces a meeting that is on with somebody whom the event knows, once', async () => {
  const person = (ContactId: string) => ({ ContactId, FirstName: ContactId, LastName: 'Holt' });
  await storeComponentData('AttendeeData', JSON.stringify(['Maren', 'Kofi'].map(person)));
  const meeting = (Id: string, ContactId: string | null, from: number, to: number): Meeting => {
    return { Id, ContactId, StartDateTimeUtc: inMinutes(from), EndDateTimeUtc: inMinutes(to) };
  };
  // Counts only dialogs that are open.
  const titles = () => Array.from(document.querySelectorAll('dialog[open] .personRow'), (row) => row.textContent);
  await followMeetings();
  const diary = diaryOf('first');
  // A load gets back what the diary already holds, so it can't undo what the test has put there.
  answer.mockImplementation(() => [...diary.records]);
  diary.replace([
    meeting('over', 'Maren', -30, -15),
    meeting('later', 'Maren', 1, 15),
    meeting('free', null, -1, 15),
    meeting('unknown', 'Nobody', -1, 15),
    { ...meeting('unanswered', 'Maren', -1, 15), MeetingStatus: 'Requested' },
    meeting('on', 'Kofi', -1, 15),
  ]);
  // Five of the six drop out: one ended 15 minutes ago, one begins in a minute, one has no
  // contact, one has a contact missing from the attendee data, and one is merely requested.
  await expect.poll(titles).toEqual([expect.stringContaining('Kofi')]);
  expect(localStorage.getItem('handledPreScheduledMeetingIds')).toBe('["on"]');

  // The organiser has moved it.
  diary.replace([meeting('on', 'Kofi', 5, 15)]);
  await expect.poll(titles).toEqual([]);
  // The first meeting is running again, but its id has been handled, so only the second is
  // announced.
  diary.replace([meeting('on', 'Kofi', -1, 15), meeting('next', 'Maren', -1, 15)]);
  await expect.poll(titles).toEqual([expect.stringContaining('Maren')]);

  signIn(1);
  await expect.poll(titles).toEqual([]);
  // Arrives while `dnd` is on and is announced once it is off: being held back doesn't count as
  // handled.
  diary.replace([meeting('unheard', 'Kofi', -1, 15)]);
  signIn();
  await expect.poll(titles).toEqual([expect.stringContaining('Kofi')]);

  diary.replace([meeting('unknown', 'Nobody', -1, 15)]);
  // The diary stays as it is. Storing the attendee data is enough to bring up the meeting with a
  // person who has just become known.
  await storeComponentData('AttendeeData', JSON.stringify([person('Nobody')]));
  await expect.poll(titles).toEqual([expect.stringContaining('Nobody')]);

  // Accepted by the other one, whose device tells nobody.
  await storeComponentData('AttendeeData', JSON.stringify([person('Maren')]));
  answer.mockReturnValue([meeting('asked', 'Maren', -1, 15)]);
  // The diary has it as a request that begins in half a minute, whereas the answer has it running
  // and without that status. The title can appear only after another load.
  diary.replace([{ ...meeting('asked', 'Maren', 0.5, 15), MeetingStatus: 'Requested' }]);
  await expect.poll(titles).toEqual([expect.stringContaining('Maren')]);

  // Its room doesn't open: they can try again.
  useShell(browserShell);
  answer.mockReturnValue([]);
  await page.getByRole('button', { name: 'Join' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect.poll(titles).toHaveLength(1); // the answered one slides away
  // The failed attempt has brought the question back, so it has to be dismissed here.
  await page.getByRole('button', { name: 'Ignore' }).click();
  await expect.poll(titles).toEqual([]);
});

it('tells invited guests when and where a meeting is, and nothing that the attendee thinks of it', () => {
  useShell(browserShell);
  const meeting = { Id: 'on', StartDateTimeUtc: inMinutes(-1), EndDateTimeUtc: inMinutes(15) };
  const record: Meeting = { ...meeting, ContactId: 'Kofi', Rating: 2, MeetingNotes: 'Bores me', NoShow: true };
  const room = joinMeeting(record);
  removeRoom(room);
  // `toEqual` fails on any additional defined field, so the contact, rating, notes and no-show
  // mark must all be left out.
  expect(room.roomSettings.roomInvitation?.preScheduledMeeting).toEqual(meeting);
});

it('says that a meeting has ended when only its room does, but not when it goes on on another device', async () => {
  useShell(browserShell);
  const ended = page.getByText('This meeting has ended');
  const meeting = { Id: 'on', StartDateTimeUtc: inMinutes(-1), EndDateTimeUtc: inMinutes(15) };
  const { onOver } = joinMeeting(meeting).roomSettings;
  // With true the meeting goes on elsewhere, so nothing is said.
  onOver?.(true);
  expect(ended.query()).toBeNull();
  getRoom()?.hangUp(onOver); // as the service does
  await expect.element(ended).toBeVisible();
});

it('keeps only the own diary on the device, and knows for each component when it was loaded', async () => {
  // The record's id tells whose diary was requested: the contact's id from the address, or 'own'
  // where there is none.
  answer.mockImplementation((address) => [{ Id: new URL(address).searchParams.get('groupContactId') || 'own' }]);
  const [first, second] = [new Diary('a'), new Diary('b')];
  await first.load();
  // Has the same component id as the first diary, so storing it would overwrite the attendee's
  // own.
  const others = new Diary('a', 'nils');
  await others.load();
  expect(others.records).toEqual([{ Id: 'nils' }]);
  expect(await getHeldComponentData('Meetings-a')).toEqual([{ Id: 'own' }]);
  expect([first.isFresh, second.isFresh]).toEqual([true, false]);
  // Something happens to it while it is being stored.
  vi.spyOn(first, 'store').mockImplementation(async () => first.outdate());
  await first.load();
  // The end of a load must not mark as fresh what was outdated during it.
  expect(first.isFresh).toBe(false);
});

it('keeps what was done to a meeting while an older answer was under way', async () => {
  const diary = new Diary('a');
  // The first answer predates the change and says false; a second request gets true.
  const marks = [false, true];
  answer.mockImplementation(() => [{ Id: 'late', NoShow: marks.shift() }]);
  const shown: unknown[] = [];
  const stop = effect(() => void shown.push(diary.records[0]?.NoShow));
  // Not awaited yet, so that the next two steps fall into the time of the request.
  const loading = diary.load();
  diary.replace([{ Id: 'late', NoShow: false }]);
  diary.change('late', { NoShow: true });
  await loading;
  stop();
  // Undefined while empty, false from `replace`, true from `change`, and true again from the load.
  // The older answer's false must never show after the change.
  expect(shown).toEqual([undefined, false, true, true]);
  expect(diary.isFresh).toBe(true);
});
