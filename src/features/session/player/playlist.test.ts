/*
 * Plays five rounds of a playlist after a session and compares the ids, one letter for each round.
 */
import { expect, test } from 'vitest';
import { AFTER_SESSION, positionAfter, postSessionOf } from './playlist';

test.each([
  [' a , b,,c ', 'abcab'],
  ['a,b,a,c', 'ababa'],
  ['a', 'aaaaa'],
])('the playlist "%s" plays %s', (PostClosingVideoIds, played) => {
  const { ids } = postSessionOf({ Id: 's', PostClosingDisplayType: 'YouTube', PostClosingVideoIds });
  // Whole rounds of three steps: 0, 3, 6 and so on. An id is found at its first place, so in
  // "a,b,a,c" b follows either a.
  const rounds = [...played].map((_, round) => positionAfter(round * AFTER_SESSION.length, AFTER_SESSION, ids).id);
  expect(rounds.join('')).toBe(played);
});
