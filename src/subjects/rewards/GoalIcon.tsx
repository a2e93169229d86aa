/*
 * Draws a goal's glyph in the goal's colour, or leaves the place to `Portrait` when there is no
 * glyph.
 */
import type { Gamification } from '../../data/records/gamification';
import { Icon } from '../../ui/Icon';
import { Portrait } from '../people/Portrait';
import './GoalIcon.css';

const GOAL_ICON_SIZE = 45;

/** The goal's glyph, else its picture, else an empty place. */
export function GoalIcon({ goal }: { goal?: Pick<Gamification, 'IconCss' | 'IconColor' | 'CustomIconCdnUri'> }) {
  // A missing goal and an empty `IconCss` both end here, so below `goal` is certain to exist.
  if (!goal?.IconCss) return <Portrait class="avatarIcon" photo={goal?.CustomIconCdnUri} size={GOAL_ICON_SIZE} />;
  return (
    <span class="goalIcon">
      <Icon css={`${goal.IconCss} bodyIcon`} color={goal.IconColor ?? undefined} />
    </span>
  );
}
