import { getMessage } from '../../core/app';
import { Icon } from '../../ui/Icon';
import './Stars.css';

const LABELS = ['1 star', '2 stars', '3 stars', '4 stars', '5 stars'];

interface Props {
  /** From 1 to 5; without one no star is lit. */
  rating: number | null | undefined;
  onRate(stars: number): unknown;
}

/** What the attendee thinks of a meeting. */
export const Stars = ({ rating, onRate }: Props) => (
  <fieldset class="stars" aria-label={getMessage('RateMeeting', 'Rate Meeting')}>
    {LABELS.map((label, index) => {
      const stars = index + 1;
      const isLit = stars <= (rating ?? 0);
      return (
        <button
          key={label}
          type="button"
          class={isLit ? 'stars__star stars__star--lit' : 'stars__star'}
          aria-label={label}
          aria-pressed={stars === rating}
          onClick={() => onRate(stars)}
        >
          <Icon css={`${isLit ? 'fas' : 'far'} fa-star`} />
        </button>
      );
    })}
  </fieldset>
);
