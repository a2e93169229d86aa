/*
 * Tests how the service's tracks and endings are translated, with a bare object in place of its
 * room. The object's `on` stores listeners by event name, so a test plays an event by calling its
 * listener.
 */
import { expect, it, vi } from 'vitest';
import { connect } from './TwilioRoom';

/**
 * Hoisted because `vi.mock` runs before the imports.
 */
const { room, listeners } = vi.hoisted(() => {
  const listeners = new Map<string, (...details: unknown[]) => void>();
  return { listeners, room: { participants: new Map<string, object>(), on: listeners.set.bind(listeners) } };
});
vi.mock('twilio-video', () => ({ connect: async () => room }));

// The event fires before "ann" is added; that works because the list is only drawn up in a
// microtask.
it('shows only tracks called "camera" and "screen", and plays any sound', async () => {
  const { participants } = await connect('token');
  const [sound, camera, other] = ['voice', 'camera', 'board'].map((name) => ({ name, isEnabled: true }));
  const videoTracks = new Map([{ track: other }, { track: camera }, { track: null }].entries());
  listeners.get('trackSubscribed')?.();
  room.participants.set('ann', { audioTracks: new Map([[0, { track: sound, isTrackEnabled: false }]]), videoTracks });
  await expect.poll(() => participants.value).toMatchObject([{ audio: [sound], camera, screen: null, isMuted: true }]);
});

// A code without an entry of its own, here 53001, counts as "lost".
it.each([
  [undefined, 'ended'],
  [{ code: 53118 }, 'ended'],
  [{ code: 53205 }, 'replaced'],
  [{ code: 53001 }, 'lost'],
])('a room that is disconnected with %o is %s', async (error, expected) => {
  const { state } = await connect('token');
  listeners.get('disconnected')?.(room, error);
  expect(state.value).toBe(expected);
});
