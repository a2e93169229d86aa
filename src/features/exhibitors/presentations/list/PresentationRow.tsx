/*
 * Puts a presentation's description beside its door, which tells when it starts, how many seats
 * are left and whether one can join. What the door shows depends on the time to the start: seats
 * from 12 hours before, the countdown within the last hour, the button from half an hour before
 * and on after the start.
 */
import { useMemo } from 'preact/hooks';
import { getMessage } from '../../../../core/app';
import { secondsUntil } from '../../../../core/time/now';
import { instantOf } from '../../../../core/time/wallClock';
import { computedAlike } from '../../../../core/waiting/duties';
import type { Card } from '../../../../navigation/cards/Card';
import type { ListedPresentation } from '../ListedPresentation';
import { isFull, seatsLeft } from '../seats';
import { PresentationInfo } from './PresentationInfo';
import './PresentationRow.css';
import { standingOf } from './standing';

interface Props {
  item: ListedPresentation;
  card: Card;
  onJoin(): void;
}

export const PresentationRow = ({ item, card, onJoin }: Props) => (
  <div class="presentationRow">
    <PresentationInfo item={item} card={card} />
    <Door start={item.StartDateTimeUtc} presentationId={item.Id} onJoin={onJoin} />
  </div>
);

/** A component of its own: it follows the clock and the seats. */
function Door({ start, presentationId, onJoin }: { start: string; presentationId: string; onJoin(): void }) {
  // Kept between renders, since a computed made anew each time would have nothing to compare with.
  const standing = useMemo(() => computedAlike(() => standingOf(secondsUntil(instantOf(start)))), [start]);
  const { startsIn, isSoon, showsSeats } = standing.value;
  // This number counts the attendee's own seat as taken, while isFull leaves it out. With 39
  // others and their own row it says 0 seats left, yet the button stays open to them.
  const seats = seatsLeft(presentationId);
  const isClosed = isFull(presentationId);
  return (
    <div class="presentationDoor">
      {startsIn && (
        <span class={`presentationDoor__startsIn ${isSoon ? 'soon' : 'notsoon'}`}>
          {getMessage('StartsInCaps', 'STARTS IN')} {startsIn}
        </span>
      )}
      {showsSeats && seats !== undefined && (
        <span class="presentationDoor__seats">
          {seats} {seats === 1 ? getMessage('SeatLeft', 'seat left') : getMessage('SeatsLeft', 'seats left')}
        </span>
      )}
      {isSoon && (
        <button
          type="button"
          class={isClosed ? 'nicButtonMinor full' : 'nicButtonMajor'}
          disabled={isClosed}
          onClick={onJoin}
        >
          {isClosed ? getMessage('FullCaps', 'FULL') : getMessage('Join', 'Join')}
        </button>
      )}
    </div>
  );
}
