import type { Gamification } from '../../data/records/gamification';

/** When a goal is shown, and when it counts. */

export const isDisplayed = (goal: Gamification, now: number) =>
  !goal.RestrictDisplayTime || isWithin(now, goal.EventTimeZoneDisplayFrom, goal.EventTimeZoneDisplayTo);

const isActive = (goal: Gamification, now: number) =>
  !goal.RestrictActiveTime || isWithin(now, goal.EventTimeZoneActiveFrom, goal.EventTimeZoneActiveTo);

export const checkRulesAreOk = (goal: Gamification, now: number) => isDisplayed(goal, now) && isActive(goal, now);

/** Both bounds belong to the window; 0 leaves its side open. */
const isWithin = (now: number, from?: number | null, to?: number | null) =>
  (!from || now >= from) && (!to || now <= to);

/** What comes next for a goal whose active window has both bounds. */
export function nextChange(goal: Gamification, now: number) {
  const { RestrictActiveTime, EventTimeZoneActiveFrom: from, EventTimeZoneActiveTo: to } = goal;
  if (!RestrictActiveTime || !from || !to || now >= to || now === from) return null;
  return now < from ? { word: 'Starts', at: from } : { word: 'Ends', at: to };
}
