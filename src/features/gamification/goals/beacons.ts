import { rangeBeacons } from '../../../core/device/BeaconHelper';
import type { MobileAppComponent } from '../../../core/records';
import { remember } from '../../../core/remember';
import type { Gamification } from '../../../data/records/gamification';
import type { Beacon } from '../../../shell/Device';
import { processAutoReward } from '../../../subjects/rewards/engine';

/** Rewards the goals whose beacons come near. Returns the function that stops looking. */
export function followBeacons(game: MobileAppComponent, goals: readonly Gamification[]) {
  return rangeBeacons(goals.flatMap(beaconsOf), (identifier) => {
    const goal = goals.find(({ Id }) => Id === identifier);
    if (goal && takeReport(goal, Date.now())) processAutoReward({ game, goal });
  });
}

export function beaconsOf({ Id, GoalType, BeaconId }: Gamification): Beacon[] {
  const [uuid, major, minor] = BeaconId?.split(',') ?? [];
  if (GoalType !== 'LocationBeacon' || !uuid || !major || !minor) return [];
  return [{ identifier: Id, uuid, major: Number(major), minor: Number(minor) }];
}

/** A beacon is reported many times while it is near. With a pause of 0 only the first report on a device counts. */
export function takeReport({ Id, RescanBeaconAfterSeconds: pause }: Gamification, now: number) {
  if (typeof pause !== 'number') return true;
  const last = localStorage.getItem(Id);
  if (last !== null && (pause === 0 || now - Number(last) < pause * 1000)) return false;
  remember(Id, String(now));
  return true;
}
