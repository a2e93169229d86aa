/*
 * Lays out one presentation with its times, topic, description and exhibitor. The logo needs both
 * the component's IncludePhoto and an address, and the star is there only for those who are logged
 * in. Following the clock is left to the live mark, a small component of its own that needs
 * nothing but the start.
 */
import { useComputed } from '@preact/signals';
import { getMessage } from '../../../../core/app';
import { loggedIn } from '../../../../core/attendee';
import { toLocalTime } from '../../../../core/time/DateHelper';
import { secondsUntil } from '../../../../core/time/now';
import { instantOf } from '../../../../core/time/wallClock';
import type { Card } from '../../../../navigation/cards/Card';
import { Portrait } from '../../../../subjects/people/Portrait';
import { isStarred, toggle } from '../../../../subjects/stars/FavoriteItemsHelper';
import { Star } from '../../../../subjects/stars/Star';
import { plainText } from '../../../../ui/Markup';
import type { ListedPresentation } from '../ListedPresentation';
import './PresentationInfo.css';
import { standingOf } from './standing';

interface Props {
  item: ListedPresentation;
  card: Card;
}

/** What a presentation is, in the list and for those who wait for it. */
export function PresentationInfo({ item, card: { component } }: Props) {
  const { CompanyLogoUri, Topic, Description, Organization, StartDateTimeUtc, EndDateTimeUtc } = item;
  // The arrow passes on the time alone; map by itself would hand over the index as well.
  const times = [StartDateTimeUtc, EndDateTimeUtc].map((time) => toLocalTime(time));
  return (
    <div class="presentationInfo">
      {component.IncludePhoto && CompanyLogoUri && <Portrait class="avatarIcon" size={45} photo={CompanyLogoUri} />}
      <div class="presentationInfo__text">
        <p class="presentationInfo__times">
          {times.join(' - ')} <LiveMark start={StartDateTimeUtc} />
        </p>
        <h3 class="agendaHeading" aria-level={2}>
          {Topic}
        </h3>
        {Description && <p class="presentationInfo__description">{plainText(Description)}</p>}
        {Organization && <p class="greyFont">{Organization}</p>}
      </div>
      {loggedIn() && <StarSwitch item={item} />}
    </div>
  );
}

function LiveMark({ start }: { start: string }) {
  // Boils the seconds down to a yes or no, so the mark changes once, when they reach 0, and not
  // with each second.
  const isLive = useComputed(() => standingOf(secondsUntil(instantOf(start))).isLive);
  return isLive.value ? <strong class="presentationInfo__live">{getMessage('LiveNowCaps', 'LIVE NOW')}</strong> : null;
}

/**
 * The label is the same in both states; aria-pressed alone tells a screen reader whether the star
 * is set.
 */
const StarSwitch = ({ item }: Pick<Props, 'item'>) => (
  <button
    type="button"
    class="presentationInfo__star"
    aria-label={getMessage('Starred', 'Starred')}
    aria-pressed={isStarred(item)}
    onClick={() => toggle(item)}
  >
    <Star item={item} colour="var(--accent)" />
  </button>
);
