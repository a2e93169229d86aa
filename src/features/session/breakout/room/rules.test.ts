/*
 * Checks what a host's mute message does to one attendee, and what a broadcast does to the overlay
 * over twenty seconds of fake time. In the second part, steps are keyed by the second in which
 * they happen, and the expected list names only the seconds in which something changed.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { HostOverlay } from './HostOverlay';
import { hostMuteOf } from './hostMute';

const MY_ROOM = { RoomTopic: 'Trees', RoomNumber: 2 };

// A message with a ContactId concerns that person alone and leaves the button out. Without one,
// topic and room number must both match.
it.each([
  ['me, wherever I am', { ContactId: 'ida', RoomTopic: 'Benches', IsMuted: true }, { mutes: true }],
  ['me, to unmute', { ContactId: 'ida', ...MY_ROOM, IsMuted: false }, { mutes: false }],
  ['my neighbour', { ContactId: 'bo', ...MY_ROOM, IsMuted: true }, { mutes: false }],
  ['my room', { ContactId: null, ...MY_ROOM, IsMuted: true }, { mutes: true, button: 'disabled' }],
  ['my room, to unmute', { ...MY_ROOM, IsMuted: false }, { mutes: false, button: 'enabled' }],
  ['another room of my topic', { ...MY_ROOM, RoomNumber: 1, IsMuted: true }, { mutes: false }],
  ['another topic', { ...MY_ROOM, RoomTopic: 'Benches', IsMuted: true }, { mutes: false }],
])('a host’s mute for %s', (_, message, effect) => {
  expect(hostMuteOf(message, { contactId: 'ida', topic: 'Trees', roomNumber: 2 })).toEqual(effect);
});

// The overlay's delays and the closing time both depend on the clock, so both follow the fake one.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

type Step = (overlay: HostOverlay) => unknown;
const start =
  (mutesAll: boolean): Step =>
  (overlay) =>
    overlay.startBroadcast({ mutesAll });
const stop: Step = (overlay) => overlay.stopBroadcast();
const find =
  (running: { mutesAll: boolean } | null): Step =>
  (overlay) =>
    overlay.catchUp(Promise.resolve(running));
const closeIn =
  (seconds: number): Step =>
  (overlay) =>
    overlay.countDownTo(Date.now() + seconds * 1000);
/**
 * The stop comes before the lookup has its answer, and must win although the answer says that a
 * broadcast is running.
 */
const overtaken: Step = (overlay) => [find({ mutesAll: true })(overlay), stop(overlay)];

// A start plans the picture for 11 s later, and each start or stop drops earlier plans: begun
// again at 2, it shows at 13. Finding the same broadcast at 3 restarts nothing, so it still shows
// at 11. A stop takes effect after 2 s, and removes a mute warning but not the countdown to the
// closing.
it.each<[string, Record<number, Step>, string[]]>([
  ['with muting', { 0: start(true) }, ['0 hidden', '5 hidden cover', '11 shown muted']],
  ['without', { 0: start(false), 15: stop }, ['0 hidden', '11 shown', '17 none']],
  ['stopped early', { 0: start(true), 8: stop }, ['0 hidden', '5 hidden cover', '10 none']],
  ['stopped and begun again', { 0: start(false), 1: stop, 2: start(false) }, ['0 hidden', '13 shown']],
  ['found running', { 0: find({ mutesAll: true }), 3: find({ mutesAll: true }) }, ['0 hidden', '11 shown muted']],
  ['found begun anew', { 0: start(false), 2: find({ mutesAll: true }) }, ['0 hidden', '13 shown muted']],
  ['found stopped', { 0: start(false), 12: find(null) }, ['0 hidden', '11 shown', '14 none']],
  ['stopped while it was looked for', { 0: overtaken }, ['0 none']],
  [
    'stopped as the rooms close',
    { 0: start(false), 1: stop, 2: closeIn(60) },
    ['0 hidden', '2 hidden cover', '3 none cover'],
  ],
  ['stopped in the last seconds', { 0: start(false), 1: stop, 2: closeIn(10) }, ['0 hidden', '3 none']],
  ['in a room that was left', { 0: start(true), 1: (overlay) => overlay.dispose() }, ['0 hidden']],
])('a broadcast %s', async (_, steps, expected) => {
  const muteMic = vi.fn();
  const overlay = new HostOverlay(muteMic);
  const seen: string[] = [];
  for (let second = 0; second < 20; second++) {
    // The step runs first, then the state is read, then the clock moves on. A timer due at 11 s
    // fires while second 10 passes and is seen in second 11.
    await steps[second]?.(overlay);
    const state = [overlay.picture.value, overlay.countdown.value && 'cover', muteMic.mock.calls.length && 'muted'];
    const text = state.filter(Boolean).join(' ');
    // The leading number is cut off before comparing, so "5 hidden cover" isn't followed by the
    // same state at second 6.
    if (seen.at(-1)?.replace(/^\d+ /, '') !== text) seen.push(`${second} ${text}`);
    await vi.advanceTimersByTimeAsync(1000);
  }
  expect(seen).toEqual(expected);
});
