/*
 * Tests how a connection joins groups, catches up and hands out messages, with the line to the hub
 * replaced. `open` in `beforeEach` builds the mocked line, which copies the connection's callbacks
 * onto `line`; from then on a test plays the hub by calling `line.onState` and `line.onMessage`.
 * Joins go through `line.call`, and fake timers step through the pauses between retries.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../app';
import type { MobileAppConfiguration } from '../records';
import type { LineState } from './HubLine';
import { LiveConnection } from './LiveConnection';
import { withFields } from './messages';

/** The line to the hub, in the test's hands. */
const line = vi.hoisted(() => ({
  onState(_: LineState) {},
  onMessage(_event: string, _received: unknown[]) {},
  call: vi.fn<(hub: string, method: string, fields: object) => Promise<unknown>>(),
}));
vi.mock('./HubLine', () => ({
  HubLine: class {
    call = line.call;
    constructor(settings: object) {
      Object.assign(line, settings);
    }
    close() {}
  },
}));

const events = { said: withFields({ Text: 'text' }) };
let connection: LiveConnection<typeof events>;

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('location', new URL('https://app.example'));
  line.call.mockReset().mockResolvedValue(undefined);
  connection = new LiveConnection({ hub: 'chat', events });
  setAppConfiguration({ WebApiUri: '/' } as MobileAppConfiguration);
  connection.open();
});

const wait = (ms = 0) => vi.advanceTimersByTimeAsync(ms);

it('does not connect to a host that the build does not know', async () => {
  vi.spyOn(console, 'error').mockReturnValueOnce();
  setAppConfiguration({ WebApiUri: 'https://thief.example' } as MobileAppConfiguration);
  expect(await new LiveConnection({ hub: 'chat', events }).open()).toBe(false);
});

it('has a follower read what it missed once the group is joined, and not before', async () => {
  const catchUp = vi.fn();
  const stop = connection.follow({ groupId: 'room', catchUp });
  line.call.mockRejectedValueOnce(new Error('No answer'));
  line.onState('connected');
  await wait();
  expect(catchUp).toHaveBeenCalledTimes(0);
  // The first pause after a failed join is 2000 ms; the second try succeeds and calls the
  // follower.
  await wait(2000);
  expect(catchUp).toHaveBeenCalledTimes(1);

  line.onState('reconnecting');
  catchUp.mockRejectedValueOnce(new Error('Timed out'));
  line.onState('connected');
  await wait(60_000);
  // One read after the first join, one that fails after the rejoin, and its retry 2000 ms later.
  expect(catchUp).toHaveBeenCalledTimes(3);

  stop();
  line.onState('connected');
  await wait();
  expect(catchUp).toHaveBeenCalledTimes(3);
  expect(line.call.mock.calls.map(([, method]) => method).join(' ')).toBe('joinGroup joinGroup joinGroup leaveGroup');
});

it('never reads twice at once, and leaves no timer when it is closed', async () => {
  const catchUp = vi.fn(() => new Promise((resolve) => setTimeout(resolve, 100)));
  connection.follow({ catchUp });
  connection.follow({ groupId: 'room', catchUp: () => Promise.reject(new Error('Timed out')) });
  // The first starts a read; the other two come while it runs and add up to a single further one.
  for (let losses = 0; losses < 3; losses++) line.onState('connected');
  expect(catchUp).toHaveBeenCalledTimes(1);
  await wait(1000);
  expect(catchUp).toHaveBeenCalledTimes(2);
  connection.close();
  // The rejecting follower's retry was still due at about 2000 ms, so `close` had a timer to
  // clear.
  expect(vi.getTimerCount()).toBe(0);
  expect(await connection.open()).toBe(false);
});

it('gives each follower the readable messages of its own group', () => {
  const heard: string[] = [];
  connection.follow({ on: { said: () => Promise.reject(new Error('A fault')) } });
  connection.follow({ groupId: 'room', on: { said: ({ Text }) => heard.push(Text) } });
  for (const [GroupId, Text] of [
    ['ROOM', 'here'],
    ['hall', 'there'],
    ['room', 7],
  ]) {
    line.onMessage('said', [{ GroupId, Text }]);
  }
  // `ROOM` matches because case is ignored, `hall` is another group, and the number 7 makes its
  // message unreadable. The first follower's rejection stops none of this.
  expect(heard).toEqual(['here']);
});

it('fails a call that can’t be sent', async () => {
  line.onState('reconnecting');
  // The mocked `line.call` would resolve, so the rejection shows that the call never got that far.
  await expect(connection.call('say', {})).rejects.toThrow('Not connected');
});
