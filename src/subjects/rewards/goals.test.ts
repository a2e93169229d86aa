/*
 * Checks the rules that decide about a goal without any network: its display and active windows,
 * the reading of a scanned code, and the id that closes a key range. Times are small plain
 * numbers, and each window is judged at the moment 50.
 */
import { expect, it } from 'vitest';
import type { Gamification } from '../../data/records/gamification';
import { readCode } from './goals';
import { nextGuid } from './tables';
import { checkRulesAreOk, isDisplayed, nextChange } from './windows';

/**
 * A bound of 0 stands for no bound on that side. `RestrictDisplayTime` set to false turns both
 * bounds off.
 */
const shown = (from: number, to: number, RestrictDisplayTime = true): Gamification => ({
  Id: '',
  RestrictDisplayTime,
  EventTimeZoneDisplayFrom: from,
  EventTimeZoneDisplayTo: to,
});
const active = (from: number, to: number, RestrictActiveTime = true): Gamification => ({
  Id: '',
  RestrictActiveTime,
  EventTimeZoneActiveFrom: from,
  EventTimeZoneActiveTo: to,
});

// Columns: the goal, whether it is displayed, whether it counts, and the word for its next change.
// Bounds are inclusive, so 50 to 50 is still open at 50. A goal outside its display window doesn't
// count either, though no active time is set.
it.each([
  ['without bounds', shown(0, 0), true, true, undefined],
  ['on both bounds', shown(50, 50), true, true, undefined],
  ['not yet shown', shown(51, 0), false, false, undefined],
  ['no longer shown', shown(0, 49), false, false, undefined],
  ['with bounds that are switched off', { ...shown(60, 70, false), ...active(60, 70, false) }, true, true, undefined],
  ['before its start', active(60, 70), true, false, 'Starts'],
  ['at its very start', active(50, 70), true, true, undefined],
  ['while it runs', active(40, 70), true, true, 'Ends'],
  ['after its end', active(30, 40), true, false, undefined],
  ['before a start without an end', active(60, 0), true, false, undefined],
])('a goal %s', (_, goal, isShown, counts, word) => {
  expect([isDisplayed(goal, 50), checkRulesAreOk(goal, 50), nextChange(goal, 50)?.word]).toEqual([
    isShown,
    counts,
    word,
  ]);
});

/**
 * `bench` is there to be refused: its type isn't one that is scanned, so even its right id finds
 * nothing.
 */
const GOALS = [
  { Id: 'leaf', GoalType: 'LocationQrCode' },
  { Id: 'stand', GoalType: 'ExhibitorStandVisit' },
  { Id: 'bench', GoalType: 'LocationBeacon' },
];

// The id is matched without regard to case but isn't trimmed. Of "stand, a2,more" the second part
// is kept with its space, and the third is dropped.
it.each([
  ['LEAF,Oak', 'leaf', 'Oak'],
  ['stand, a2,more', 'stand', ' a2'],
  ['leaf', 'leaf', undefined],
  ['bench,1', undefined, undefined],
  [' leaf,oak', undefined, undefined],
])('reads the code "%s"', (code, goalId, itemId) => {
  const found = readCode(code, GOALS);
  expect([found?.goal.Id, found?.itemId]).toEqual([goalId, itemId]);
});

// The last digit that isn't `f` goes up by one and each `f` after it becomes 0, so a final `0ff`
// turns into `100`. After 9 comes `a`, dashes stay in place, and an id of nothing but `f` wraps
// round to zeros.
it.each([
  ['7b1e0000-0000-0000-0000-000000000009', '7b1e0000-0000-0000-0000-00000000000a'],
  ['7b1e0000-0000-0000-0000-0000000000ff', '7b1e0000-0000-0000-0000-000000000100'],
  ['0000000f-ffff-ffff-ffff-ffffffffffff', '00000010-0000-0000-0000-000000000000'],
  ['ffffffff-ffff-ffff-ffff-ffffffffffff', '00000000-0000-0000-0000-000000000000'],
])('%s is followed by %s', (id, next) => {
  expect(nextGuid(id)).toBe(next);
});
