/*
 * Draws the badges as buttons, each of which opens a page about its badge. Button and page share
 * the picture and the progress. The count of rewards comes with the badges from the model, so a
 * newly read standing changes both places.
 */
import { getMessage } from '../../../core/app';
import type { GamificationBadge } from '../../../data/records/gamification';
import { Portrait } from '../../../subjects/people/Portrait';
import { Icon } from '../../../ui/Icon';
import { Description, GameFrame, type GameProps, PulledTab } from '../GameFrame';
import { ProgressBar } from '../progress/ProgressBar';
import './BadgesTab.css';

type Props = { badge: GamificationBadge };

export function BadgesTab({ model }: GameProps) {
  // The progress in each button is keyed with the model's count for this tab, so a raised count
  // builds it anew and its bar grows again.
  const badges = model.badges.value;
  return (
    <PulledTab model={model}>
      <div class="gamificationBadge">
        {badges.map((badge) => (
          <button
            key={badge.Id}
            type="button"
            class={badge.Rewarded ? 'gamificationBadgeItem' : 'gamificationBadgeItem gamificationBadgeItem--open'}
            onClick={() => model.card.stack.push(() => <BadgePage model={model} badge={badge} />)}
          >
            <BadgePicture badge={badge} />
            <b dir="auto">{badge.Name}</b>
            <BadgeProgress key={model.redraws.value.Badges} badge={badge} />
          </button>
        ))}
      </div>
      {badges.length === 0 && <p class="list__empty">{getMessage('NoBadges')}</p>}
    </PulledTab>
  );
}

/** A code can be scanned from here, so the page follows its badge. */
function BadgePage({ model, badge: tapped }: GameProps & Props) {
  // The tapped badge is as old as the tap, so the current one with its Id is looked up at each
  // drawing. The tapped one serves when the list no longer has it.
  const badge = model.badges.value.find(({ Id }) => Id === tapped.Id) ?? tapped;
  return (
    <GameFrame model={model}>
      <article class="badgeInfo gameDetail">
        <BadgePicture badge={badge} />
        <h2 class="gameDetail__name defaultColor" dir="auto">
          {badge.Name}
        </h2>
        <BadgeProgress badge={badge} idPrefix="i" />
        <Description text={badge.Description} />
      </article>
    </GameFrame>
  );
}

function BadgePicture({ badge }: Props) {
  // The icon class decides: without one the picture is a photo, with one it is an icon on the
  // badge's own background colour.
  if (!badge.IconCss) return <Portrait class="iconBadgeItem" photo={badge.CustomIconCdnUri} size={100} />;
  return (
    <span class="iconBadgeItem" style={{ backgroundColor: badge.BadgeBackGroundColor }}>
      <Icon css={badge.IconCss} color={badge.IconColor ?? undefined} />
    </span>
  );
}

/**
 * The page passes the prefix "i", so that its ids differ from those in the tab: for a badge 7,
 * ibadgeProgress_7 beside badgeProgress_7.
 */
function BadgeProgress({ badge, idPrefix = '' }: Props & { idPrefix?: string }) {
  const count = badge.RewardCount ?? 0;
  const required = badge.RequiredGoalCompletions;
  // Rewarded alone decides that a badge is complete. The count isn't compared with the required
  // number.
  if (badge.Rewarded) {
    const label = getMessage('Completed', 'Completed');
    return (
      <span id={`${idPrefix}badgeComplete_${badge.Id}`} class="badgeComplete" role="img" aria-label={label}>
        <Icon css="far fa-check-circle greenColor" />
      </span>
    );
  }
  // With 2 of 5 the text is "2/5" and the bar is filled to 0.4. A required number that is missing
  // or 0 gives an empty bar instead of a division by it, and a missing one leaves the text at
  // "2/".
  return (
    <span class="badgeProgress">
      {`${count}/${required ?? ''}`}
      <ProgressBar
        id={`${idPrefix}badgeProgress_${badge.Id}`}
        class="badgeProgress__bar"
        fraction={required ? count / required : 0}
      />
    </span>
  );
}
