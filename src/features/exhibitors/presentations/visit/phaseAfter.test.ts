/*
 * Tests the phase rules as stories: each is a list of sights with the phase expected after each
 * one. The phase reached in one step goes into the next, because the same sight can lead to
 * different phases depending on what came before.
 */
import { expect, it } from 'vitest';
import { type Phase, phaseAfter, type Sight } from './phaseAfter';

/**
 * Each sight names just what differs from the usual one. With "satisfies" the names stay literal,
 * so a step with a misspelt sight doesn't compile.
 */
const sights = {
  'too early': { hasBegun: false },
  'too early, host there': { hasBegun: false, isHostThere: true },
  nobody: {},
  host: { isHostThere: true },
  'host, key': { isHostThere: true, me: { RoomToken: 'key' } },
  'key, no host': { me: { RoomToken: 'key' } },
  'host, removed': { isHostThere: true, me: { Status: 'removed' } },
  'too late, host there': { isOver: true, isHostThere: true },
  'too late': { isOver: true },
} satisfies Record<string, Partial<Sight>>;

/**
 * Begun, not over, no host, and a row with neither key nor status.
 */
const usual: Sight = { hasBegun: true, isOver: false, isHostThere: false, me: {} };

type Step = [keyof typeof sights, Phase];

// A host seen from not-started leads only to waiting-for-presenter; the same sight once more leads
// to joining. That is why "host" often stands twice in a row.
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
    'waits for a host who never comes, or comes no more, until it is over',
    [
      ['host', 'waiting-for-presenter'],
      ['host', 'joining'],
      ['nobody', 'joining'],
      ['too late, host there', 'joining'],
      ['too late', 'ended'],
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
    // The merge is shallow: a sight with its own "me" replaces the whole row, which loses nothing
    // as the usual one is empty.
    phase = phaseAfter(phase, { ...usual, ...sights[sight] });
    return phase;
  });
  expect(phases).toEqual(steps.map(([, expected]) => expected));
});
