/*
 * Tests which reports of a beacon are taken for a given pause, and which goals name a beacon to
 * look for.
 */
import { beforeEach, expect, it } from 'vitest';
import { beaconsOf, takeReport } from './beacons';

// The time of the last report is kept under the goal's id, so a leftover from one case would
// change the next.
beforeEach(() => localStorage.removeItem('bench'));

it.each([
  [60, [true, false, true, false]],
  [0, [true, false, false, false]],
  [undefined, [true, true, true, true]],
])('takes reports with a pause of %s seconds', (RescanBeaconAfterSeconds, taken) => {
  // With a pause of 60, second 1 is taken, 31 comes 30 later and is refused, 62 comes 61 later and
  // is taken, and 100 comes 38 after that and is refused.
  const goal = { Id: 'bench', RescanBeaconAfterSeconds };
  expect([1, 31, 62, 100].map((second) => takeReport(goal, second * 1000))).toEqual(taken);
});

it('looks only for beacons that are named in full', () => {
  // The minor "0" counts as named because it is a text that isn't empty; a missing or empty part
  // rules the beacon out.
  const goals = ['u,30,0', 'u,30', 'u,,1', null].map((BeaconId) => ({ Id: 'a', GoalType: 'LocationBeacon', BeaconId }));
  expect(goals.flatMap(beaconsOf)).toEqual([{ identifier: 'a', uuid: 'u', major: 30, minor: 0 }]);
});
