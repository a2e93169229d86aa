import type { MobileAppComponent } from '../../core/records';
import { getHeldComponentData } from '../../data/ComponentDataHelper';
import type { Gamification } from '../../data/records/gamification';
import { listIn } from '../../data/stores/componentList';

/** The goals of a game, and when they count. `now` is the device's clock, as the organiser's platform expects. */

export async function getGoals({ Id }: MobileAppComponent) {
  return listIn<Gamification>(await getHeldComponentData(`Gamifications-${Id}`), 'Goals');
}

export const isDisplayed = (goal: Gamification, now: number) =>
  !goal.RestrictDisplayTime || isWithin(now, goal.EventTimeZoneDisplayFrom, goal.EventTimeZoneDisplayTo);

const isActive = (goal: Gamification, now: number) =>
  !goal.RestrictActiveTime || isWithin(now, goal.EventTimeZoneActiveFrom, goal.EventTimeZoneActiveTo);

export const checkRulesAreOk = (goal: Gamification, now: number) => isDisplayed(goal, now) && isActive(goal, now);

/** Both bounds belong to the window; 0 leaves its side open. */
const isWithin = (now: number, from?: number | null, to?: number | null) =>
  (!from || now >= from) && (!to || now <= to);

export const isScanned = ({ GoalType }: Gamification) =>
  GoalType === 'LocationQrCode' || GoalType === 'ExhibitorStandVisit';

/** A printed code is a goal's id, a comma, and what was found: a place or a stand. */
export function readCode(code: string, goals: readonly Gamification[]) {
  const [goalId = '', itemId] = code.split(',');
  const goal = goals.find((one) => isScanned(one) && one.Id.toLowerCase() === goalId.toLowerCase());
  return goal && { goal, itemId };
}
