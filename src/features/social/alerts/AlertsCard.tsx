/*
 * Lists the event's alerts as short rows and names the page that belongs to an entry. The ALERTS
 * description tells the shared PublishedModel which store, count and page to use, and ListCard
 * draws the model with the row given here. The row shows a shortened message; AlertPage has the
 * whole.
 */
import { shorten } from '../../../core/shorten';
import { getFancyFormattedDateString } from '../../../core/time/EventDates';
import type { Alert } from '../../../data/records/social';
import { Alerts } from '../../../data/stores/stores';
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { ListCard } from '../../../subjects/lists/ListCard';
import { Icon } from '../../../ui/Icon';
import { plainText } from '../../../ui/Markup';
import { type PublishedKind, PublishedModel } from '../published/PublishedModel';
import { AlertPage } from './AlertPage';
import './AlertsCard.css';

const ALERTS: PublishedKind<Alert> = {
  entry: Alerts,
  personal: 'Alert',
  countKey: () => 'alertCount', // one for all: only the event's first alerts have a badge
  page: AlertPage,
};

/** Short notices from the organiser. */
export function AlertsCard({ card }: { card: Card }) {
  // The model is made in a callback, so useModel decides when one is needed.
  const model = useModel(card, () => new PublishedModel(card, ALERTS));
  return <ListCard model={model} row={AlertRow} class="alerts" />;
}

const LONGEST_MESSAGE = 100;

/**
 * Markup is removed before shortening, so tags don't use up the 100 characters and the cut can't
 * fall inside one.
 */
function AlertRow({ item: { HeadLine, Message, Posted } }: { item: Alert }) {
  return (
    <div class="alertRow">
      <div class="alertRow__text">
        <p class="greyFont font14">{getFancyFormattedDateString(Posted)}</p>
        <h3 aria-level={2}>{HeadLine}</h3>
        <p class="font14">{shorten(plainText(Message ?? ''), LONGEST_MESSAGE)}</p>
      </div>
      <Icon css="fas fa-angle-right rightArrow" />
    </div>
  );
}
