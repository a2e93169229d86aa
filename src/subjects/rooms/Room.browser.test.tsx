/*
 * Opens rooms through `openRoom` in a real browser page and checks them by their DOM, the tracks
 * they send and the calls their owners get. The video service and the camera and microphone are
 * played by `service` and `device`, which `beforeEach` renews and tests change, mostly before they
 * open a room. From then on a test acts as the service by writing its signals, or as the attendee
 * by clicking. Drawing and media follow asynchronously, so most expectations poll, while what a
 * room does within the same call is checked directly. `afterEach` also checks each test for tracks
 * left running.
 */
import { signal } from '@preact/signals';
import { render } from 'preact';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import { setAppConfiguration } from '../../core/app';
import { QuenvoCollector } from '../../data/collectors/QuenvoCollector';
import { browserShell } from '../../shell/browserShell';
import { useShell } from '../../shell/shell';
import { LayersView } from '../../ui/layers/LayersView';
import { goBack } from '../../ui/layers/layers';
import { connect } from '../video/connect';
import type { ConnectionState, Participant, TrackName } from '../video/VideoRoom';
import type { Room } from './Room';
import { RoomButton } from './RoomButton';
import type { RoomSettings } from './RoomSettings';
import { getRoom, openRoom, removeRoom } from './TwilioRoomHelper';

// Vitest hoists this above the imports, so `Room` gets the mocked `connect`. It has no behaviour
// until `beforeEach` gives it one.
vi.mock('../video/connect', () => ({ connect: vi.fn() }));

const ID = '00000000-0000-0000-0000-000000000000';
const media = () => ({ attach: vi.fn(), detach: vi.fn() });

/**
 * A leading `~` makes a presenter. It stays in the identity but is cut from the sid, which the
 * tiles use as their element id: `person('~Bo')` is found as `Bo`.
 */
const person = (name: string, more?: Partial<Participant>): Participant => ({
  sid: name.replace('~', ''),
  identity: `${name} (${ID})`,
  audio: [media()],
  camera: null,
  screen: null,
  isMuted: false,
  isReconnecting: false,
  ...more,
});

/**
 * The connected side of a room. Its signals are written by the tests, and the room reacts to them
 * as to news from the service.
 */
class Service {
  readonly sid = 'RM1';
  readonly localParticipant = { sid: 'Me', identity: `Me (${ID})` };
  readonly participants = signal<Participant[]>([]);
  readonly dominantSpeaker = signal(null);
  readonly state = signal<ConnectionState>('connected');
  readonly disconnect = vi.fn();
  private readonly tracks = new Map<TrackName, MediaStreamTrack>();

  /**
   * A later track of the same name takes the place of the earlier one. Nothing is removed on
   * `stop`, so `sent` has to look at the state of the track itself.
   */
  publish(name: TrackName, track: MediaStreamTrack) {
    this.tracks.set(name, track);
    const enable = (enabled: boolean) => Object.assign(track, { enabled });
    return { published: Promise.resolve(), enable, stop: () => track.stop() };
  }

  /**
   * What others could really hear or see: a muted track is not enabled, and a stopped one is no
   * longer live.
   */
  get sent() {
    return [...this.tracks].filter(([, track]) => track.enabled && track.readyState === 'live').map(([name]) => name);
  }
}

let service: Service;
/**
 * `allowed` stands for the permission prompt and holds requests back until it resolves. `opened`
 * gathers each track handed out, so that tests can end one and `afterEach` can see whether all
 * were stopped.
 */
let device: { audio: boolean; video: boolean; allowed: Promise<void>; opened: MediaStreamTrack[] };
const sound = new AudioContext();

/**
 * One missing kind fails the whole request, as in a browser. Within a request the audio track is
 * listed before the video track. The tracks come from an audio node and a canvas, so no hardware
 * is needed.
 */
async function getUserMedia({ audio, video }: MediaStreamConstraints = {}) {
  await device.allowed;
  if ((audio && !device.audio) || (video && !device.video)) throw new Error('No such device');
  const tracks = [
    ...(audio ? sound.createMediaStreamDestination().stream.getTracks() : []),
    ...(video ? document.createElement('canvas').captureStream().getTracks() : []),
  ];
  device.opened.push(...tracks);
  return new MediaStream(tracks);
}

beforeEach(() => {
  setAppConfiguration({
    MobileAppPreferences: { EventId: 'e', ApplicationName: '', NavigationOption: 'List' },
    MobileAppComponents: [],
    UserDetails: { Id: ID, SessionId: 's' },
    WebApiUri: '',
    TenantAlias: '',
  });
  useShell(browserShell);
  service = new Service();
  device = { audio: true, video: true, allowed: Promise.resolve(), opened: [] };
  // The function reads `service` when it is called, so a test can assign a new one between two
  // rooms and the second room connects to that.
  vi.mocked(connect)
    .mockReset()
    .mockImplementation(async () => service);
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockImplementation(getUserMedia);
  vi.spyOn(console, 'error').mockImplementation(() => {});
  render(<LayersView />, document.body);
});

// Closes whatever room or message box a failed or finished test has left, and waits until both are
// out of the page, or the next test would find them. The spies are restored last, after the check
// that no opened track is still live.
afterEach(async () => {
  vi.useRealTimers();
  removeRoom(getRoom());
  find('.messageBox__button')?.click();
  await expect.poll(() => find('.messageBox__button, .twilioContainer')).toBeNull();
  await expect.poll(() => device.opened.filter(({ readyState }) => readyState === 'live')).toEqual([]);
  vi.restoreAllMocks();
});

/**
 * A `context` of null keeps the room from billing. Tests about billing pass their own.
 */
const open = (settings?: Partial<RoomSettings>) =>
  openRoom({ roomToken: 'token', roomTitle: 'Hedges', roomType: 'call', context: null, ...settings });

const find = (selector: string) => document.querySelector<HTMLElement>(selector);
const idsOf = (selector: string) => Array.from(document.querySelectorAll(selector), ({ id }) => id);
const NAMES: Record<string, string> = { muteMic: 'audio', muteCamera: 'camera' };

/**
 * Compares the pressed buttons with the tracks sent, in one poll, so both must agree at the same
 * moment. Names must be given in alphabetical order, since `sent` is sorted. Without `isSettled`,
 * an empty list would match before the room had even asked for a device.
 */
async function expectSent(...names: TrackName[]) {
  const shown = () => idsOf('.roomButton[aria-pressed="true"]').map((id) => NAMES[id]);
  const isSettled = () => Boolean(find('.participants') && !find('[aria-busy="true"]'));
  await expect.poll(() => [isSettled(), shown(), service.sent.sort()]).toEqual([true, names, names]);
}

it.each<[has: string, Partial<RoomSettings>, sent: TrackName[], hasCameraButton: boolean]>([
  ['audio video', {}, ['audio', 'camera'], true],
  ['audio', {}, ['audio'], true],
  ['video', {}, ['camera'], true],
  ['nothing', {}, [], true],
  ['audio video', { audioOnly: true }, ['audio'], false],
  ['audio video', { roomType: 'webinar' }, ['audio'], false],
  ['audio video', { muteMicOnRoomStart: true, muteCameraOnRoomStart: true }, [], true],
])('a device with %s, in a room with %o, sends and shows %o', async (has, settings, sent, hasCameraButton) => {
  // "nothing" contains neither word, so that row has no device at all.
  Object.assign(device, { audio: has.includes('audio'), video: has.includes('video') });
  open(settings);
  await expectSent(...sent);
  expect(find('#muteCamera') !== null).toBe(hasCameraButton);
});

// Of three calls to unmute, the first finds no microphone and the third changes nothing, so the
// owner hears of one. The two calls to mute likewise count once.
it('unmutes only when there is a microphone, and tells the owner of real changes only', async () => {
  const [onMuteMic, onUnmuteMic] = [vi.fn(), vi.fn()];
  device.audio = false;
  const room = open({ audioOnly: true, onMuteMic, onUnmuteMic });
  await expectSent();
  await room.unmuteMic();
  await expectSent();
  expect(find('.roomMessage:last-child')?.textContent).toBe('The microphone is not available');

  device.audio = true;
  await room.unmuteMic();
  await room.unmuteMic();
  await expectSent('audio');
  // This blocks only the attendee's button. The owner's `muteMic` after it must still work.
  room.disableMic();
  room.muteMic();
  room.muteMic();
  await expectSent();
  expect(find('.roomMessage:last-child')?.textContent).toBe('You have been muted');
  expect([onMuteMic.mock.calls.length, onUnmuteMic.mock.calls.length, find('#muteMic:enabled')]).toEqual([1, 1, null]);
});

it('says at once that nobody hears the attendee, and of the camera when it is tapped', async () => {
  Object.assign(device, { audio: false, video: false });
  const notices = () =>
    Array.from(document.querySelectorAll('.roomMessage'), ({ textContent }) => textContent).slice(1);
  open();
  // Both devices are missing, but only the microphone is mentioned before the camera button is
  // tapped.
  await expect.poll(notices).toEqual(['The microphone is not available']);
  await expectSent();
  find('#muteCamera')?.click();
  await expect.poll(notices).toEqual(['The microphone is not available', 'The camera is not available']);
});

it('tells whoever is alone in a function that others are awaited, and who has left', async () => {
  open({ roomType: 'interactive' });
  const told = () => find('.roomMessage')?.textContent;
  await expect.poll(told).toBe('Waiting for others to join');
  service.participants.value = [person('Ann')];
  await expect.poll(told).toBeUndefined();
  service.participants.value = [];
  await expect.poll(told).toBe('Ann has left');
});

it('tells the audience of a webinar that its presenter is awaited, however many others are there', async () => {
  service.participants.value = [person('Ann')];
  open({ roomType: 'webinar' });
  const told = () => find('.roomMessage')?.textContent;
  await expect.poll(told).toBe('Waiting for Presenter');
  service.participants.value = [person('Ann'), person('~Bo')];
  await expect.poll(told).toBeUndefined();
});

// Ann stays in `participants` and merely loses her tile, so "Ann has left" would be wrong here.
it('takes nobody for gone whom only a change of the room’s type hides', async () => {
  service.participants.value = [person('Ann')];
  const room = open({ roomType: 'interactive' });
  await expect.poll(() => idsOf('.smallParticipant')).toEqual(['Me', 'Ann']);
  room.roomTypeChanged('webinar');
  await expect.poll(() => find('.roomMessage')?.textContent).toBe('Waiting for Presenter');
});

it('finds whom to add while their name is typed, and says when there is nobody', async () => {
  // Both names come back whatever is typed, so it is the list that narrows them: "b" leaves Bo,
  // and "by" leaves nobody.
  const contactsSource = async () => ['Ann', 'Bo'].map((FirstName) => ({ Id: FirstName, FirstName }));
  open({ roomInvitation: { contactsSource, invitedAttendeeRoomId: '', type: 'MeetingHubCall', itemId: '' } });
  await expect.poll(() => find('#roomInvitationButton')).not.toBeNull();
  find('#roomInvitationButton')?.click();
  const list = page.getByRole('dialog');
  await expect.element(list.getByText('Ann')).toBeVisible();
  await list.getByRole('searchbox').fill('b');
  await expect.element(list.getByText('Ann')).not.toBeInTheDocument();
  await list.getByRole('searchbox').fill('by');
  await expect.element(list.getByText('No matching records found')).toBeVisible();
});

// `told` holds the arguments that `onOver` gets: none when the room has ended, `true` when it was
// replaced.
it.each<[ConnectionState, unknown[]]>([
  ['ended', []],
  ['replaced', [true]],
])('tells its owner what the service has %s', async (state, told) => {
  const [onOver, onHangupButtonTap] = [vi.fn(), vi.fn()];
  open({ onOver, onHangupButtonTap });
  await expectSent('audio', 'camera');
  service.state.value = state;
  // No poll is needed: the room's effect runs as soon as the signal is written, and the owner is
  // called before that assignment returns.
  expect([getRoom(), onOver.mock.calls, onHangupButtonTap.mock.calls]).toEqual([null, [told], []]);

  // The second room gets the same service, and would end on entering if the state were still the
  // old one. Having no `onOver`, it falls back to `onHangupButtonTap`.
  service.state.value = 'connected';
  open({ onHangupButtonTap });
  await expectSent('audio', 'camera');
  service.state.value = state;
  expect([getRoom(), onHangupButtonTap.mock.calls.length]).toEqual([null, 1]);
});

it('takes a bouncing finger for one tap, and shows an unplugged camera as off', async () => {
  open();
  await expectSent('audio', 'camera');
  // With the clock standing still, the second click comes 0 ms after the first, within the guard
  // of 200 ms. If it counted, the microphone would be on again.
  vi.spyOn(performance, 'now').mockReturnValue(1e6);
  find('#muteMic')?.click();
  find('#muteMic')?.click();
  await expectSent('camera');
  // Browsers fire this event when a device goes away, but not after `stop()`, so it is sent by
  // hand. The track itself is still live, and the room has to switch it off.
  device.opened[1]?.dispatchEvent(new Event('ended'));
  await expectSent();
});

it.each(['leaving', 'a change of type'])('sends nothing that is allowed only after %s', async (meanwhile) => {
  const { promise, resolve: allow } = Promise.withResolvers<void>();
  device.allowed = promise;
  const room = open();
  await expect.poll(() => room.phase.value).toBe('connected');
  if (meanwhile === 'leaving') room.hangUp();
  else room.roomTypeChanged('webinar');
  // The tracks are handed out only now, when the room no longer wants them, so it has to stop them
  // rather than publish them.
  allow();
  await expect.poll(() => device.opened[1]?.readyState).toBe('ended');
  expect(service.sent).toEqual([]);
});

it.each<[string, Partial<RoomSettings>, (() => unknown) | null]>([
  ['an empty token', { roomToken: '' }, null],
  ['a refused token', { roomToken: () => Promise.reject(new Error('No')) }, null],
  ['a token that never comes', { roomToken: () => new Promise(() => {}) }, () => vi.advanceTimersByTime(30_000)],
  ['a lost connection', {}, () => Object.assign(service.state, { value: 'lost' })],
])('ends with %s, and tells the attendee and, once, the owner', async (_case, settings, then) => {
  // Only timeouts are faked, and they also advance with real time, so that what waits on them
  // still proceeds.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true });
  const onHangupButtonTap = vi.fn();
  const room = open({ ...settings, onHangupButtonTap });
  // Lets the room start, which it does in a microtask. Its 30-second limit must be set before
  // `then` skips over it.
  await vi.advanceTimersByTimeAsync(1);
  then?.();
  await expect.poll(() => find('.messageBox__message')?.textContent).toBe('Unable to make Connection');
  // The room has already ended by itself, so this call must not tell the owner again.
  room.hangUp();
  expect([getRoom(), onHangupButtonTap.mock.calls.length]).toEqual([null, 1]);
});

it('can be left while it connects, and then neither bills nor opens a camera', async () => {
  const billing = vi.spyOn(QuenvoCollector.prototype, 'startBilling');
  const { promise, resolve: answer } = Promise.withResolvers<Service>();
  vi.mocked(connect).mockReturnValue(promise);
  open({ context: 'Function' });
  await expect.poll(() => find('.connectingSpinner')).not.toBeNull();
  find('#hangupButton')?.click();
  // The connection arrives after the attendee has left. The room must drop it at once, without
  // entering it.
  answer(service);
  await expect.poll(() => service.disconnect.mock.calls.length).toBe(1);
  expect([billing.mock.calls, device.opened, find('.messageBox__message')]).toEqual([[], [], null]);
});

it('ends the open room for another, whose end is not the first owner’s business', async () => {
  const [endBilling, first, second] = [vi.spyOn(QuenvoCollector.prototype, 'endBilling'), vi.fn(), vi.fn()];
  // Keeps the first service at hand, since the variable is about to point to another.
  const earlier = { room: open({ onHangupButtonTap: first, context: 'Function' }), service };
  await expectSent('audio', 'camera');
  service = new Service();
  const room = open({ onHangupButtonTap: second });
  expect(earlier.service.sent).toEqual([]);
  for (const once of [earlier.service.disconnect, endBilling, first]) expect(once).toHaveBeenCalledOnce();

  // Removing a room that is already over must leave the one now open alone.
  removeRoom(earlier.room);
  await expectSent('audio', 'camera');
  expect(getRoom()).toBe(room);
  await goBack('browser');
  expect([getRoom(), second.mock.calls.length]).toEqual([null, 1]);
});

it('shows only the presenters of a webinar, but lets everybody be heard', async () => {
  const participantsChange = vi.fn();
  const [viewer, presenter] = [person('Ann'), person('~Bo')];
  service.participants.value = [viewer, presenter];
  const room = open({ roomType: 'webinar', showParticipantsAsTitle: true, listeners: { participantsChange } });
  await expect.poll(() => idsOf('.smallParticipant')).toEqual(['Bo']);
  await expect.poll(() => viewer.audio[0]?.attach).toHaveBeenCalledOnce();
  expect(find('.roomTitle h1')?.textContent).toBe('Ann & Bo');

  room.roomTypeChanged('interactive');
  // Only Ann's `isMuted` differs, in a new object. The list of people is the same, so the owner
  // isn't told a second time.
  service.participants.value = [{ ...viewer, isMuted: true }, presenter];
  await expect.poll(() => idsOf('.smallParticipant')).toEqual(['Me', 'Ann', 'Bo']);
  await expectSent();
  expect(participantsChange).toHaveBeenCalledOnce();
});

it('counts its last ten seconds down over everybody, and over nobody who still connects', async () => {
  const { promise, resolve: answer } = Promise.withResolvers<string>();
  const left = signal<number | undefined>(10);
  const shown = () => find('.countdownCover [role="timer"]')?.textContent;
  open({ roomToken: () => promise, secondsLeft: () => left.value });
  await expect.poll(() => find('.connectingSpinner')).not.toBeNull();
  expect(shown()).toBeUndefined();
  answer('token');
  await expect.poll(shown).toBe('10');
  // Shown from 10 down to 0, both included. Entries without a text expect no countdown: 11 is too
  // early, -1 is past the end, and undefined means there is no limit.
  for (const [seconds, text] of [[3, '3'], [11], [0, '0'], [-1], [undefined]] as const) {
    left.value = seconds;
    await expect.poll(shown).toBe(text);
  }
});

it('offers its owner’s tools while signals say so, and shows one at a time, until it ends', async () => {
  const tools = signal<string[]>([]);
  const draw = (room: Room, name: string) => (
    <RoomButton key={name} name={name} itemId={name} icon="" onTap={() => room.showTool(name, () => null)} />
  );
  const room = open({ parentButtons: (room) => tools.value.map((name) => draw(room, name)) });
  await expectSent('audio', 'camera');
  const shown = () => Array.from(document.querySelectorAll('.toolHead'), ({ textContent }) => textContent);
  // In the second round the poll is still open when the forum is tapped, and has to give way to
  // it.
  for (const name of ['poll', 'forum']) {
    tools.value = [name];
    await expect.poll(() => idsOf('.parentButtons button')).toEqual([name]);
    find(`#${name}`)?.click();
    await expect.poll(shown).toEqual([name]);
  }
  room.hangUp();
  await expect.poll(shown).toEqual([]);
});

it('shows the first shared screen, also one that comes late, and none of somebody who has left', async () => {
  const [first, second] = [media(), media()];
  service.participants.value = [person('Ann'), person('Bo', { screen: second })];
  open();
  await expect.poll(() => second.attach).toHaveBeenCalled();
  // Ann shares later than Bo but stands before him in the list, so her screen takes over.
  service.participants.value = [person('Ann', { screen: first }), person('Bo', { screen: second })];
  await expect.poll(() => first.attach).toHaveBeenCalled();
  service.participants.value = [];
  await expect.poll(() => find('.screenShareContainer')).toBeNull();
  await expect.poll(() => first.detach).toHaveBeenCalled();
});

it('starts on an Android phone’s loudspeaker', async () => {
  const use = vi.fn();
  useShell({ ...browserShell, isNative: true, platform: 'Android', audioOutput: { use } });
  open();
  await expect.poll(() => find('#speakerButton.speakerButtonOff')).not.toBeNull();
  find('#speakerButton')?.click();
  expect(use.mock.calls.flat()).toEqual(['speaker', 'earpiece']);
});
