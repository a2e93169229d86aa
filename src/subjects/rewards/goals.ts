import type { MobileAppComponent } from '../../core/records';
import { getHeldComponentData } from '../../data/ComponentDataHelper';
import { Gamification } from '../../data/records/gamification';
import { listIn } from '../../data/stores/componentList';

export async function getGoals({ Id }: MobileAppComponent) {
  return listIn<Gamification>(await getHeldComponentData(`Gamifications-${Id}`), {
    member: 'Goals',
    record: Gamification,
  });
}

export const isScanned = ({ GoalType }: Gamification) =>
  GoalType === 'LocationQrCode' || GoalType === 'ExhibitorStandVisit';

/** A printed code is a goal's id, a comma, and what was found: a place or a stand. */
export function readCode(code: string, goals: readonly Gamification[]) {
  const [goalId = '', itemId] = code.split(',');
  const goal = goals.find((one) => isScanned(one) && one.Id.toLowerCase() === goalId.toLowerCase());
  return goal && { goal, itemId };
}
