/*
 * Plays whole visits to a presentation against a make-believe platform: one row for the attendee,
 * a flag for the host and an adjustable delay, with the hub, the message box and the room replaced
 * by mocks. Time is faked, so a test changes the row or the flag, lets seconds pass and checks
 * what the visit made of it at its next looks. The visit is shared at module level, because the
 * clean-up after each test ends it and then expects no timer and no follower to be left.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../../core/app';
import { follow, send } from '../../../../core/hub/VirtualAttendeeConnectionHelper';
import * as MessageBox from '../../../../core/MessageBox';
import type { MobileAppConfiguration } from '../../../../core/records';
import { delay } from '../../../../core/waiting/delay';
import { presentations } from '../../../../data/programme/presentations';
import { RestFailure } from '../../../../data/rest';
import { browserShell } from '../../../../shell/browserShell';
import { useShell } from '../../../../shell/shell';
import type { Room } from '../../../../subjects/rooms/Room';
import { getRoom } from '../../../../subjects/rooms/TwilioRoomHelper';
import * as tables from '../PresentationTables';
import { openPresentationRoom } from './openPresentationRoom';
import { Visit } from './Visit';

// Vitest lifts these calls above the imports, so the visit gets the mocks although it is imported
// further up.
vi.mock('../../../../core/hub/VirtualAttendeeConnectionHelper', () => ({ follow: vi.fn(), send: vi.fn() }));
// Only getRoom is replaced. The visit still closes its room through the real removeRoom, which the
// tests notice by the calls of dispose.
vi.mock('../../../../subjects/rooms/TwilioRoomHelper', async (load) => ({
  ...(await load<object>()),
  getRoom: vi.fn(),
}));
vi.mock('../../../../core/MessageBox');
vi.mock('../PresentationTables');
// roomTypeOf stays real: the visit calls it whenever the presentation changes while a room is
// open.
vi.mock('./openPresentationRoom', async (load) => ({ ...(await load<object>()), openPresentationRoom: vi.fn() }));

const LOST = new RestFailure('No connection', null, false);
const KEYS = { PartitionKey: 'bench', RowKey: 'ida' };

/** What the platform's table holds, and how long it takes to answer. */
let isHostThere: boolean;
/**
 * Null until the first write. A look that finds no row makes the visit enter anew.
 */
let me: tables.Participant | null;
let writes: number;
/**
 * In milliseconds, and only for the calls wrapped in answering: the ping, the question for the
 * room and the hub's send don't wait for it.
 */
let latency: number;

const followers = new Set<Parameters<typeof follow>[0]>();
let visit: Visit;
const onEnded = vi.fn();
const room = { dispose: vi.fn(), roomTypeChanged: vi.fn(), muteMic: vi.fn() };

/**
 * Every write gives the row a new time, even one without columns. That is what makes the visit
 * read the whole row again, so write({}) stands for a change that doesn't concern it.
 */
function write(columns: Partial<tables.Participant>) {
  writes += 1;
  me = { ...KEYS, ...me, ...columns, Timestamp: String(writes) };
}

/**
 * Taking a seat wipes the key to the room, so a key has to be written after it before a room can
 * open.
 */
const takeSeat = (VisitId: string) => write({ Status: 'online', RoomToken: '', VisitId });

/**
 * The answer is worked out after the delay, so a read shows the row as it is when the answer
 * comes, and a write takes effect only then.
 */
function answering<Args extends unknown[], Answer>(answer: (...args: Args) => Answer) {
  return async (...args: Args) => {
    if (latency > 0) await delay(latency);
    return answer(...args);
  };
}

/**
 * The async variant lets promises settle between the timers, without which the chain of awaits in
 * a look would stand still.
 */
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
const told = () => vi.mocked(MessageBox.alert).mock.calls.map(([, text]) => text);
const roomTokens = () => vi.mocked(openPresentationRoom).mock.calls.map(([, { roomToken }]) => roomToken);

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  useShell(browserShell);
  const configuration = { MobileAppPreferences: { EventId: 'e' }, MobileAppComponents: [], UserDetails: { Id: 'ida' } };
  setAppConfiguration(configuration as unknown as MobileAppConfiguration);
  [isHostThere, me, writes, latency] = [false, null, 0, 0];
  vi.mocked(follow).mockImplementation((following) => {
    followers.add(following);
    return () => followers.delete(following);
  });
  vi.mocked(send).mockResolvedValue();
  vi.mocked(tables.readParticipants).mockImplementation(answering(() => []));
  vi.mocked(tables.enter).mockImplementation(answering((_, VisitId) => takeSeat(VisitId)));
  vi.mocked(tables.leave).mockImplementation(answering(() => write({ Status: 'offline', RoomToken: '' })));
  vi.mocked(tables.raiseHand).mockImplementation(answering((_, IsHandRaised) => write({ IsHandRaised })));
  vi.mocked(tables.ping).mockResolvedValue();
  vi.mocked(tables.askForRoom).mockResolvedValue();
  vi.mocked(tables.readHostAndMe).mockImplementation(
    answering(() => ({ hostId: isHostThere ? 'kenji' : undefined, me })),
  );
  vi.mocked(tables.readMe).mockImplementation(answering(() => me));
  // Opening and disposing keep getRoom in step, because the visit compares its answer with its own
  // room before it opens another one.
  vi.mocked(openPresentationRoom).mockImplementation(() => {
    vi.mocked(getRoom).mockReturnValue(room as unknown as Room);
    return room as unknown as Room;
  });
  room.dispose.mockImplementation(() => vi.mocked(getRoom).mockReturnValue(null));
});

afterEach(async () => {
  visit.end();
  // A leaving that failed is repeated for a while, and a removal is written late. A minute lets
  // these run out before the timers are counted.
  await pass(60);
  const left = [vi.getTimerCount(), followers.size];
  vi.useRealTimers();
  vi.resetAllMocks();
  followers.clear();
  // Checked last, so that a failure here doesn't hand fake timers or old mocks to the next test.
  expect(left).toEqual([0, 0]);
});

function join() {
  // Begun and not over whatever the clock says, so what ends a visit here is the host, the row or
  // the list, not the time.
  const times = { StartDateTimeUtc: '2020-01-01T00:00:00Z', EndDateTimeUtc: '2100-01-01T00:00:00Z' };
  const bench = { Id: 'bench', ExhibitionId: 'stand', Topic: 'Benches', ...times };
  presentations.value = [bench];
  visit = new Visit(bench, onEnded);
}

async function joinRoom() {
  join();
  isHostThere = true;
  // Asking for the room takes two looks: the first leads to waiting-for-presenter, the second to
  // joining. The key comes after that, and the next look opens the room.
  await pass(3);
  write({ RoomToken: 'key' });
  await pass(1);
}

it('waits for a late host, asks for the room once, and goes when the host goes', async () => {
  join();
  await pass(20);
  expect(tables.askForRoom).not.toHaveBeenCalled();
  for (const isThere of [true, false, true]) {
    isHostThere = isThere;
    await pass(5);
  }
  expect(tables.askForRoom).toHaveBeenCalledTimes(1);
  for (const RoomToken of ['key', 'another key']) {
    write({ RoomToken });
    await pass(40);
  }
  expect([roomTokens(), onEnded.mock.calls.length]).toEqual([['key', 'another key'], 0]);
  isHostThere = false;
  await pass(1);
  // Two disposals: the first room went when the second key came, the second room when the host
  // left.
  expect([onEnded.mock.calls.length, me?.Status, room.dispose.mock.calls.length]).toEqual([1, 'offline', 2]);
  expect(told()).toEqual(['This session has ended']);
});

it.each([
  ['has ended', false, ['This session has ended'], 'offline'],
  ['goes on, where the attendee is on another device', true, [], 'online'],
])('when the room is over, the presentation %s', async (_, staysThere, texts, status) => {
  await joinRoom();
  vi.mocked(openPresentationRoom).mock.lastCall?.[1].onOver?.();
  await pass(1);
  // The visit must have held on for a second with the host still there. Then either a look finds
  // the host gone and tells of the end, or the timer runs out in the same room and the visit gives
  // way without a word or a leaving.
  isHostThere = staysThere;
  await pass(3);
  expect([onEnded.mock.calls.length, told(), me?.Status]).toEqual([1, texts, status]);
});

it('gives way to the device on which the attendee has joined last, before both are let in', async () => {
  await joinRoom();
  // This wipes the key as well, which alone would send the phase back and ask for the room again.
  // That it is asked for once shows that the check for another device comes first.
  takeSeat('elsewhere');
  await pass(1);
  write({ RoomToken: 'another key' });
  await pass(5);
  expect([onEnded.mock.calls.length, told(), me?.Status, roomTokens()]).toEqual([1, [], 'online', ['key']]);
  expect(tables.askForRoom).toHaveBeenCalledTimes(1);
});

it('asks again when the question was lost', async () => {
  vi.mocked(tables.askForRoom).mockRejectedValueOnce(LOST);
  await joinRoom();
  expect(tables.askForRoom).toHaveBeenCalledTimes(2);
});

it.each<[string, () => unknown]>([
  [
    'all seats are taken',
    () => vi.mocked(tables.readParticipants).mockResolvedValue(Array(40).fill({ ...KEYS, RowKey: 'x' })),
  ],
  ['the platform doesn’t know of it', () => vi.mocked(tables.enter).mockRejectedValue(LOST)],
])('nobody waits when %s', async (_, arrange) => {
  arrange();
  join();
  await pass(5);
  expect(onEnded).toHaveBeenCalledTimes(1);
  // Looking begins only after the seat has been entered, and neither case gets that far.
  expect(tables.readHostAndMe).not.toHaveBeenCalled();
});

it('tells of the leaving until it is heard, unless the attendee has come back', async () => {
  await joinRoom();
  vi.mocked(tables.leave).mockRejectedValueOnce(LOST).mockRejectedValueOnce(LOST);
  visit.end();
  // The attendee is back at the list at once: the end doesn't wait for the leaving to be heard.
  expect([onEnded.mock.calls.length, me?.Status]).toEqual([1, 'online']);
  await pass(11);
  expect(me?.Status).toBe('offline');

  await joinRoom();
  // A repeat of this leaving after the new visit has entered would write offline over its seat.
  vi.mocked(tables.leave).mockRejectedValueOnce(LOST);
  visit.end();
  join();
  await pass(11);
  expect(me?.Status).toBe('online');
});

// With two seconds for a table's answer, these moments fall into different awaits, from counting
// the seats to the later looks.
it.each([1, 3, 5, 7, 9])('on a slow network no room opens for somebody who left after %i seconds', async (seconds) => {
  latency = 2000;
  isHostThere = true;
  join();
  await pass(seconds);
  visit.end();
  // Host and key are now both there, so only the visit's checks after its awaits keep the room
  // shut.
  write({ Status: 'online', RoomToken: 'key' });
  await pass(20);
  expect([roomTokens(), onEnded.mock.calls.length]).toEqual([[], 1]);
});

it('keeps the seat when the attendee leaves on another device', async () => {
  isHostThere = true;
  join();
  await pass(3);
  write({ Status: 'offline' });
  // Three looks fit in: one enters again and starts over at not-started, one leads to waiting, one
  // asks for the new key.
  await pass(4);
  expect(me?.Status).toBe('online');
  expect(tables.askForRoom).toHaveBeenCalledTimes(2);
});

it('nobody waits on for a presentation that has been deleted', async () => {
  join();
  await pass(5);
  expect(onEnded).not.toHaveBeenCalled();
  presentations.value = [];
  await pass(1);
  expect([onEnded.mock.calls.length, me?.Status]).toEqual([1, 'offline']);
});

it('leaves the attendee in another call, and comes after it', async () => {
  vi.mocked(getRoom).mockReturnValue({} as Room);
  await joinRoom();
  await pass(5);
  // The phase is in-room already, but the key isn't noted as used, so each look tries again until
  // the other room is gone.
  expect(roomTokens()).toEqual([]);
  vi.mocked(getRoom).mockReturnValue(null);
  await pass(1);
  expect(roomTokens()).toEqual(['key']);
});

it('the one presentation ends when the attendee joins another', async () => {
  join();
  await pass(3);
  join();
  // Both visits share onEnded, so one call means that the second visit goes on.
  expect(onEnded).toHaveBeenCalledTimes(1);
  await pass(3);
  expect([onEnded.mock.calls.length, me?.Status]).toEqual([1, 'online']);
});

it('each device of somebody who was sent out can read it', async () => {
  join();
  await pass(3);
  write({ Status: 'removed' });
  await pass(60);
  // The row keeps "removed" for at least this minute, as offline would make another device enter
  // again instead of telling the attendee.
  expect([onEnded.mock.calls.length, me?.Status]).toEqual([1, 'removed']);
  expect(told()).toEqual([expect.stringContaining('taken you out')]);
  await pass(20);
  expect(me?.Status).toBe('offline');
});

it('a hand is up only while somebody can know of it', async () => {
  await joinRoom();
  const { isUp } = visit.hand;
  // The hub fails throughout, the table just once: with both lost the hand comes down again, with
  // the table alone it stays up.
  vi.mocked(send).mockRejectedValue(new Error('Not connected'));
  vi.mocked(tables.raiseHand).mockRejectedValueOnce(LOST);
  await visit.hand.toggle();
  expect(isUp.value).toBe(false);
  await visit.hand.toggle();
  await pass(5);
  expect(isUp.value).toBe(true);
  write({ IsHandRaised: false });
  await pass(1);
  expect(isUp.value).toBe(false);
});

it('a hand is as the presenting side sees it, however slowly it hears', async () => {
  await joinRoom();
  const { isUp } = visit.hand;
  const written = () => vi.mocked(tables.raiseHand).mock.calls.map(([, isHandRaised]) => isHandRaised);
  latency = 3000;
  visit.hand.toggle();
  write({}); // such as a ping: the row is read before it has the hand
  await pass(2);
  expect(isUp.value).toBe(true);
  visit.hand.toggle();
  // The hand is down at once, but the second write waits for the first to be answered. Out of
  // order, they could leave the row with the hand up.
  expect([isUp.value, written()]).toEqual([false, [true]]);
  await pass(20);
  expect([isUp.value, me?.IsHandRaised, written()]).toEqual([false, false, [true, false]]);

  // The hub has heard of this hand, while the row still says false and gets a new time. Reading
  // that old value must not lower the hand.
  vi.mocked(tables.raiseHand).mockRejectedValueOnce(LOST);
  await visit.hand.toggle();
  write({});
  await pass(20);
  expect(isUp.value).toBe(true);
});
