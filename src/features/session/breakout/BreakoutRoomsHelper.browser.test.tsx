/*
 * Tests the breakout rooms in a real browser with fake timers, while the hub, the video connection
 * and the tables are replaced. A test changes what the tables will answer, plays a hub event or a
 * reconnection to the collected followers, lets time pass, and then looks at the page's text, the
 * open room and the tokens given to connect. The setup builds a fresh helper for each test, and
 * the teardown demands that no timer, follower or room is left.
 */
import { signal } from '@preact/signals';
import { render } from 'preact';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { setAppConfiguration } from '../../../core/app';
import { follow, send } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import { browserShell } from '../../../shell/browserShell';
import { useShell } from '../../../shell/shell';
import { getRoom } from '../../../subjects/rooms/TwilioRoomHelper';
import { connect } from '../../../subjects/video/connect';
import { BreakoutRoomsHelper } from './BreakoutRoomsHelper';
import { BreakoutTables } from './BreakoutTables';
import './room/Visit';
import { TopicList } from './TopicList';

vi.mock('../../../core/hub/VirtualAttendeeConnectionHelper', () => ({ follow: vi.fn(), send: vi.fn() }));
vi.mock('../../../subjects/video/connect', () => ({ connect: vi.fn() }));

/**
 * The mocked follow adds to this set and the function it returns removes again, so an empty set at
 * the end proves that the following has ended.
 */
const followers = new Set<Parameters<typeof follow>[0]>();
const isInFront = signal(true);
/**
 * What the tables answer: topics for the list, and the whole object as part of the attendee's own
 * row. Setting RoomToken is how a test hands out a room.
 */
let platform: { topics: string[]; Topic?: string; RoomToken?: string; IsMuted?: boolean };
let stateOfRoom: Awaited<ReturnType<BreakoutTables['stateOfRoom']>>;
let tables: BreakoutTables;
let rooms: BreakoutRoomsHelper;
let deactivate: () => void;

const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
const text = () => [...document.querySelectorAll('h2, button, p')].map(({ textContent }) => textContent).join(' ');
const tokensUsed = () => vi.mocked(connect).mock.calls.flat();

/**
 * Waits only for what catchUp returns, which is the catching up of the room. The topics are read
 * on the side, so tests of them have to poll afterwards.
 */
const reconnect = () => Promise.all([...followers].map(({ catchUp }) => catchUp?.()));

/**
 * The spelling "Particpant" is the helper's too. Handlers are found by this exact string, and an
 * unknown one is passed over in silence.
 */
type Heard =
  | 'muteBreakoutRoomParticpantUpdate'
  | 'startBreakoutRooms'
  | 'stopBreakoutRooms'
  | 'lowerBreakoutRoomParticipantHandUpdate';
function hear(event: Heard, message = {}) {
  for (const { on } of followers) on?.[event]?.(message);
}

/**
 * The event carries no topics. The helper reads them from the tables and may have to load Visit
 * first, hence the polling.
 */
async function openRooms(...topics: string[]) {
  platform.topics = topics;
  hear('startBreakoutRooms');
  await expect.poll(() => rooms.topics.value).toEqual(topics);
}

/**
 * Takes the first button whose text contains the words, so 'Join' means the topic listed first. If
 * none matches, nothing is tapped and no error is raised.
 */
async function tap(button: string) {
  await pass(0.2);
  [...document.querySelectorAll('button')].find(({ textContent }) => textContent.includes(button))?.click();
  await pass(0.2);
}

/**
 * The token is set after the tap because choosing a topic empties it in the mocked table.
 */
async function enterRoom() {
  await openRooms('Trees');
  await tap('Trees');
  platform.RoomToken = 'key';
  await pass(1);
}

const List = () => (rooms.areOpen.value ? <TopicList rooms={rooms} isInFront={isInFront.value} /> : null);

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'error').mockImplementation(() => {});
  useShell(browserShell);
  setAppConfiguration({
    MobileAppPreferences: { EventId: 'e', ApplicationName: '', NavigationOption: 'List' },
    MobileAppComponents: [],
    UserDetails: { Id: 'ida', SessionId: 's' },
    WebApiUri: '',
    TenantAlias: '',
  });
  // Repeated before each test, since resetAllMocks takes the implementations away.
  vi.mocked(follow).mockImplementation((following) => {
    followers.add(following);
    return () => followers.delete(following);
  });
  // The connection never comes about; the tests only need to see which token was used.
  vi.mocked(connect).mockReturnValue(new Promise(() => {}));

  platform = { topics: [] };
  tables = new BreakoutTables('s', async () => null);
  // Reads platform at the time of the call, so a test can change the answer midway.
  vi.spyOn(tables, 'topics').mockImplementation(async () => platform.topics);
  stateOfRoom = { isLocked: undefined, closesAt: undefined };
  vi.spyOn(tables, 'stateOfRoom').mockImplementation(async () => stateOfRoom);
  vi.spyOn(tables, 'merge').mockResolvedValue();
  vi.spyOn(tables, 'ownRow').mockImplementation(async () => ({ PartitionKey: 's', RowKey: 'ida', ...platform }));
  vi.spyOn(tables, 'updateParticipantEntry').mockImplementation(async (Topic) => {
    Object.assign(platform, { Topic, RoomToken: '' });
  });
  rooms = new BreakoutRoomsHelper(signal({ Id: 's', AgendaItemId: 's' }), tables, signal(false));
  deactivate = rooms.activate();
  isInFront.value = true;
  render(<List />, document.body);
});

afterEach(async () => {
  // One test has already called this itself, so deactivating twice must do no harm.
  deactivate();
  render(null, document.body);
  await pass(2);
  // The browser's database opens in real time, and a timer watches it until then.
  await expect.poll(() => [vi.getTimerCount(), followers.size, getRoom()]).toEqual([0, 0, null]);
  // Only now, because the timer count above is that of the fake timers.
  vi.useRealTimers();
  vi.resetAllMocks();
});

// 'auto' leaves the choice to the host only when it stands alone; beside another topic it is an
// ordinary name and becomes the room's subtitle. The tags must appear as text and not be read as
// markup.
it.each([
  [['auto'], 'Breakout Room Active Join Breakout Room', undefined],
  [['auto', '<b>Trees</b>'], 'Breakout Room Topics Join auto Join <b>Trees</b>', 'auto'],
])('lists the topics %s', async (topics, listed, roomSubTitle) => {
  await openRooms(...topics);
  await expect.poll(text).toBe(listed);
  await tap('Join');
  expect([platform.Topic, getRoom()?.roomSettings.roomSubTitle]).toEqual(['auto', roomSubTitle]);
  getRoom()?.hangUp();
  expect([platform.Topic, text()]).toEqual(['', listed]);
});

it('the rooms that open are one key away, whatever had the focus', async () => {
  await openRooms('Trees');
  await expect.poll(() => document.activeElement?.ariaLabel).toBe('Breakout Room Topics');
  await userEvent.keyboard('{Tab}');
  expect(document.activeElement?.textContent).toBe('Join Trees');
});

it('a room that comes after 40 seconds opens, but not over another page', async () => {
  await openRooms('Trees');
  await tap('Trees');
  await pass(40);
  // The room that opened with the tap has gone by now, but the wait for a token goes on in the
  // list.
  expect([getRoom(), text()]).toEqual([null, expect.stringContaining('Waiting for a room')]);
  isInFront.value = false;
  platform.RoomToken = 'key';
  await pass(5);
  expect([getRoom(), text()]).toEqual([null, expect.stringContaining('Your room is ready')]);
  isInFront.value = true;
  await expect.poll(tokensUsed).toEqual(['key']);
});

// Cancel needs 31 seconds first, as its button belongs to the waiting that follows the room. The
// token comes after each ending, and a minute is left for a forgotten wait to pick it up.
it.each<[string, () => unknown]>([
  ['End', () => getRoom()?.hangUp()],
  ['Cancel', () => pass(31).then(() => tap('Cancel'))],
  ['the host’s stop', () => hear('stopBreakoutRooms')],
  ['leaving the session', () => deactivate()],
])('no room opens after %s', async (_, end) => {
  await openRooms('Trees');
  await tap('Trees');
  await end();
  platform.RoomToken = 'key';
  await pass(60);
  expect([getRoom(), tokensUsed()]).toEqual([null, []]);
});

it('more taps make no more rooms, and the last topic counts', async () => {
  await openRooms('Benches', 'Trees');
  for (const topic of ['Trees', 'Trees', 'Benches', 'Benches']) await tap(topic);
  platform.RoomToken = 'key';
  await pass(3);
  // Four taps make two entries: a repeated topic keeps its visit, and moving to Benches writes no
  // empty topic in between.
  expect(vi.mocked(tables.updateParticipantEntry).mock.calls.flat()).toEqual(['Trees', 'Benches']);
  expect([tokensUsed(), getRoom()?.roomSettings.roomSubTitle]).toEqual([['key'], 'Benches']);
});

it('follows starts and stops that were missed, and no answer that is older than a stop', async () => {
  platform.topics = ['Trees'];
  await reconnect();
  await expect.poll(() => rooms.hideStage.value).toBe(true);
  // A stop with an end time only starts a countdown. The empty list read after the next start does
  // not close the rooms either; it counts only after a reconnection, when a stop may have been
  // missed.
  hear('stopBreakoutRooms', { EndDateTimeUtc: new Date().toISOString() });
  platform.topics = [];
  hear('startBreakoutRooms');
  await pass(1);
  expect(rooms.hideStage.value).toBe(true);
  await reconnect();
  await expect.poll(() => rooms.hideStage.value).toBe(false);

  platform.topics = ['Trees'];
  hear('startBreakoutRooms');
  // This stop overtakes the reading that the start has just begun, so its answer with Trees must
  // be dropped. The stage stays hidden because the session has ended too.
  hear('stopBreakoutRooms', { SessionEnded: true });
  await pass(1);
  expect([rooms.areOpen.value, rooms.hideStage.value]).toEqual([false, true]);
});

it('a hand stays up if the host can know of it, until the host of this topic lowers it', async () => {
  await enterRoom();
  const stay = rooms.visit.value?.stay.value;
  vi.mocked(send).mockRejectedValue(new Error('Not connected'));
  // The first toggle fails in both the table and the hub, so the hand comes down again. The second
  // fails only in the hub, and the host can still learn of it from the table.
  vi.mocked(tables.merge).mockRejectedValueOnce(new Error('Lost'));
  await stay?.hand.toggle();
  expect(stay?.hand.isUp.value).toBe(false);
  await stay?.hand.toggle();
  hear('lowerBreakoutRoomParticipantHandUpdate', { ContactId: 'ida', RoomTopic: 'Benches' });
  hear('lowerBreakoutRoomParticipantHandUpdate', { ContactId: 'bo', RoomTopic: 'Trees' });
  expect(stay?.hand.isUp.value).toBe(true);
  hear('lowerBreakoutRoomParticipantHandUpdate', { ContactId: 'ida', RoomTopic: 'Trees' });
  expect(stay?.hand.isUp.value).toBe(false);
});

const mic = () => [
  getRoom()?.own.mic.isEnabled.value ? 'on' : 'off',
  getRoom()?.isMicDisabled.value ? 'locked' : 'free',
];

it('whoever comes late finds the room muted and closing, and learns of mutes and unlocks that they missed', async () => {
  stateOfRoom = { isLocked: true, closesAt: Date.now() + 60_000 };
  await enterRoom();
  expect(mic()).toEqual(['off', 'locked']);
  // The room closes 60 seconds after the start of the test, and entering takes about 1.4 of them,
  // so some 58 are left.
  expect(getRoom()?.roomSettings.secondsLeft?.()).toBeGreaterThan(50);
  stateOfRoom.isLocked = false;
  await reconnect();
  // Unlocking does not switch the microphone on; that is left to the attendee.
  expect(mic()).toEqual(['off', 'free']);
  await getRoom()?.unmuteMic();
  await reconnect();
  expect(mic()).toEqual(['on', 'free']);
  // A mute in the attendee's own row switches the microphone off without locking it.
  platform.IsMuted = true;
  await reconnect();
  expect(mic()).toEqual(['off', 'free']);
});

it.each([
  ['says nothing of it', undefined, 'after'],
  ['was read before the host spoke', false, 'during'],
])('a lock holds against a table that %s', async (_, isLocked, when) => {
  await enterRoom();
  stateOfRoom.isLocked = isLocked;
  // In the second case the reading starts before the host's mute and is awaited after it, so its
  // false is out of date. In the first it starts afterwards and finds undefined, which must not
  // unlock either.
  const reading = when === 'during' && reconnect();
  hear('muteBreakoutRoomParticpantUpdate', { RoomTopic: 'Trees', IsMuted: true });
  await (reading || reconnect());
  expect(mic()).toEqual(['off', 'locked']);
});

it('nobody waits in vain for rooms that were closed unheard and opened again', async () => {
  await openRooms('Trees');
  await tap('Trees');
  // The attendee's row is missing once, so the waiting visit enters Trees a second time. When only
  // Benches opens later, the visit to Trees ends.
  vi.mocked(tables.ownRow).mockResolvedValueOnce(null);
  await pass(2);
  expect(vi.mocked(tables.updateParticipantEntry).mock.calls.flat()).toEqual(['Trees', 'Trees']);
  await openRooms('Benches');
  expect([getRoom(), rooms.visit.value]).toEqual([null, null]);
});
