/*
 * Tests the helper together with the real panel, on a fake clock and with the hub, the table and
 * the player replaced. `stored` is what the table answers, `hear` delivers a hub message, and
 * `signIn` connects and lets the first reading finish. The helper keeps its state in its module,
 * which outlasts a test, so each test ends by switching the feed off and checking that neither a
 * panel nor a timer remains.
 */
import { render } from 'preact';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import { follow } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { platformAnswered, platformIsSilent } from '../../core/offline/connection';
import { CloudTable } from '../../data/cloud/CloudTable';
import { QuenvoCollector } from '../../data/collectors/QuenvoCollector';
import { LayersView } from '../../ui/layers/LayersView';
import { Player } from '../streams/Player';
import { connectSignalR, onPause, onResume, onSessionJoined, onSessionLeft } from './LiveFeedHelper';
import './panel/LiveFeedPanel';

// Nothing connects: the tests take the handlers from the recorded call and invoke them themselves.
vi.mock('../../core/hub/VirtualAttendeeConnectionHelper', () => ({ follow: vi.fn() }));
// An automatic mock would still run the constructor, which fetches a provider's script.
vi.mock('../streams/Player', () => {
  const Player = vi.fn();
  Object.assign(Player.prototype, { play: vi.fn(), mute: vi.fn(), destroy: vi.fn() });
  return { Player };
});

let stored: object;

/**
 * The async variant also lets promises settle between timers, which the readings and the panel's
 * import need.
 */
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
const panel = () => document.querySelector('#liveFeed');
/**
 * Gives false for a panel that is there but unseen, and undefined when there is none.
 */
const isShown = () => panel()?.checkVisibility({ visibilityProperty: true });
const played = () => vi.mocked(Player).mock.calls.map(([, source]) => source);
const isMuted = () => vi.mocked(Player.prototype.mute).mock.lastCall?.[0];
/**
 * The helper follows only once in the life of its module, so the first call serves all tests.
 * Clearing this mock between them would lose the handlers.
 */
const { mock: following } = vi.mocked(follow);
const hear = (message: object) =>
  following.calls[0]?.[0].on?.liveFeedChanged?.({ LiveFeedOn: true, LiveFeedOption: 'allAttendees', ...message });

function signIn({ EnableQuenvo = false } = {}) {
  const event = { EventId: 'e', ApplicationName: '', EnableLiveHostFeed: true, EnableQuenvo };
  setAppConfiguration({
    MobileAppPreferences: { ...event, NavigationOption: 'List' },
    MobileAppComponents: [],
    UserDetails: { Id: 'ida', SessionId: 's', TableStorageUri: 'https://tables', LiveFeedSasToken: 't' },
    WebApiUri: '',
    TenantAlias: '',
  });
  connectSignalR();
  return pass(1);
}

beforeEach(() => {
  vi.useFakeTimers();
  stored = { liveFeedOn: false };
  vi.mocked(Player).mockClear();
  // Built anew at each reading, so that a test can change `stored` midway.
  const row = () => ({ PartitionKey: '', RowKey: '', Message: JSON.stringify(stored) });
  vi.spyOn(CloudTable.prototype, 'get').mockImplementation(async () => row());
  vi.spyOn(QuenvoCollector.prototype, 'startBilling').mockClear().mockReturnValue();
  render(<LayersView />, document.body);
});

afterEach(async () => {
  await hear({ LiveFeedOn: false });
  await pass(1);
  expect([panel(), vi.getTimerCount()]).toEqual([null, 0]);
  vi.useRealTimers();
});

// The seconds match the panel's two delays. At 4.5 or 15.5 seconds the feed must still be hidden
// and muted, and one second later seen and heard.
it.each([
  ['youTube', 5, { VideoType: 'YouTube' }, false],
  ['videoApi', 5, { VideoType: 'Camera' }, false],
  ['realTime', 16, { VideoType: 'YouTube' }, true],
])('a %s feed is seen and heard after %i seconds', async (kind, seconds, message, EnableQuenvo) => {
  await signIn({ EnableQuenvo });
  await hear(message);
  await expect.poll(panel).not.toBeNull();
  await pass(seconds - 0.5);
  // A new video named during the wait must neither restart the delay nor create a second player,
  // which the single entry in `played` confirms.
  await hear({ ...message, VideoId: 'another' });
  expect([isShown(), isMuted()]).toEqual([false, true]);
  await pass(1);
  expect([isShown(), isMuted(), played()]).toMatchObject([true, false, [{ kind }]]);
  expect(QuenvoCollector.prototype.startBilling).toHaveBeenCalledTimes(EnableQuenvo ? 1 : 0);
  expect(document.querySelector('#liveFeedMuteButton') === null).toBe(EnableQuenvo);
});

it('bills nothing for a feed that is stopped before it shows', async () => {
  await signIn({ EnableQuenvo: true });
  await hear({});
  // One second short of the real-time delay. The five seconds after the stop go past it, so a
  // timer left running would bill.
  await pass(15);
  await hear({ LiveFeedOn: false });
  await pass(5);
  expect(QuenvoCollector.prototype.startBilling).not.toHaveBeenCalled();
});

it.each([
  ['offline', platformIsSilent, platformAnswered],
  ['the phone shows something else', onPause, onResume],
])('goes while %s, and comes back as the table says', async (_, leave, comeBack) => {
  stored = { liveFeedOn: true, liveFeedOption: 'allAttendees' };
  await signIn();
  await expect.poll(panel).not.toBeNull();
  leave();
  // The host speaks while the attendee is away: that is taken in, but must not bring the panel
  // back.
  await hear({});
  await pass(1);
  expect(panel()).toBeNull();
  comeBack();
  await expect.poll(panel).not.toBeNull();
  leave();
  // The feed ends in the table alone, without a message, so only a new reading on return can find
  // out.
  stored = { liveFeedOn: false };
  comeBack();
  await pass(1);
  expect(panel()).toBeNull();
});

it('is there in the sessions that it names, and only there', async () => {
  stored = { liveFeedOn: true, liveFeedOption: 'sessions', sessionIds: ['a'] };
  await signIn();
  // Leaving 'b' while 'a' is joined changes nothing, because the helper only forgets the session
  // that it holds.
  for (const [step, id, isThere] of [
    [onSessionJoined, 'a', true],
    [onSessionJoined, 'b', false],
    [onSessionJoined, 'a', true],
    [onSessionLeft, 'b', true],
    [onSessionLeft, 'a', false],
  ] as const) {
    step(id);
    await pass(1);
    await expect.poll(() => panel() !== null).toBe(isThere);
  }
});

it('stays closed through a reconnection, but not when the host speaks anew', async () => {
  stored = { liveFeedOn: true, liveFeedOption: 'allAttendees' };
  await signIn();
  await expect.poll(isShown).toBe(false);
  await pass(5);
  panel()?.querySelector<HTMLElement>('[aria-label=Close]')?.click();
  const yes = () => [...document.querySelectorAll('button')].find(({ textContent }) => textContent === 'Yes');
  await expect.poll(yes).toBeDefined();
  yes()?.click();
  await expect.poll(panel).toBeNull();
  // The reading yields the same state that was noted at closing, so the panel stays away. The
  // message afterwards has the same content but clears that note.
  await following.calls[0]?.[0].catchUp?.();
  await pass(1);
  expect(panel()).toBeNull();
  await hear({});
  await expect.poll(panel).not.toBeNull();
});
