import { getMessage } from '../../../core/app';
import type { GamificationPrize } from '../../../data/records/gamification';

function groupFn({ PrizeType }: GamificationPrize) {
  const type = PrizeType?.toUpperCase() ?? '';
  if (type === 'PRIZES') return getMessage('Prizes', 'Prizes');
  return type === 'REDEMPTIONS' ? getMessage('Redemptions', 'Redemptions') : type;
}

/** Sorted prizes under their headings. Types that differ only in their capitals share one. */
export function prizeGroups(prizes: readonly GamificationPrize[]) {
  const headings = [...new Set(prizes.map(groupFn))];
  return headings.map((heading) => ({ heading, items: prizes.filter((prize) => groupFn(prize) === heading) }));
}
