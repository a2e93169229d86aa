import { expect, it } from 'vitest';
import { type Phase, phaseAfter, type Sight } from './phaseAfter';

const sights = {
  'too early': { hasBegun: false, isHostThere: false, me: {} },
  'too early, host there': { hasBegun: false, isHostThere: true, me: {} },
  nobody: { hasBegun: true, isHostThere: false, me: {} },
  host: { hasBegun: true, isHostThere: true, me: {} },
  'host, key': { hasBegun: true, isHostThere: true, me: { RoomToken: 'key' } },
  'key, no host': { hasBegun: true, isHostThere: false, me: { RoomToken: 'key' } },
  'host, removed': { hasBegun: true, isHostThere: true, me: { Status: 'removed' } },
} satisfies Record<string, Sight>;

type Step = [keyof typeof sights, Phase];

it.each<[string, Step[]]>([
  [
    'comes early, waits for a late host, is let in and sees the end',
    [
      ['too early', 'not-started'],
      ['nobody', 'waiting-for-presenter'],
      ['host', 'joining'],
      ['host', 'joining'],
      ['host, key', 'in-room'],
      ['host, key', 'in-room'],
      ['key, no host', 'ended'],
      ['host, key', 'ended'],
    ],
  ],
  [
    'asks for the room only after the start',
    [
      ['too early, host there', 'not-started'],
      ['host', 'waiting-for-presenter'],
      ['host', 'joining'],
    ],
  ],
  [
    'asks once, although the host goes and comes back',
    [
      ['nobody', 'waiting-for-presenter'],
      ['host', 'joining'],
      ['nobody', 'joining'],
      ['host', 'joining'],
      ['host, key', 'in-room'],
    ],
  ],
  [
    'asks again when the key is taken away',
    [
      ['host, key', 'in-room'],
      ['host', 'waiting-for-presenter'],
      ['host', 'joining'],
    ],
  ],
  [
    'is sent out while waiting',
    [
      ['host', 'waiting-for-presenter'],
      ['host, removed', 'ended'],
    ],
  ],
  [
    'learns that the start has been put off',
    [
      ['nobody', 'waiting-for-presenter'],
      ['too early', 'not-started'],
    ],
  ],
])('an attendee %s', (_, steps) => {
  let phase: Phase = 'not-started';
  const phases = steps.map(([sight]) => {
    phase = phaseAfter(phase, sights[sight]);
    return phase;
  });
  expect(phases).toEqual(steps.map(([, expected]) => expected));
});
