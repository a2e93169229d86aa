import type { ComponentChildren } from 'preact';
import { getMessage } from '../../core/app';
import type { MobileAppComponent } from '../../core/records';
import { shorten } from '../../core/shorten';
import type { Agenda } from '../../data/records/agenda';
import { Icon } from '../../ui/Icon';
import { plainText } from '../../ui/Markup';
import type { Starrable } from '../stars/FavoriteItemsHelper';
import { Star } from '../stars/Star';
import { KeywordChips, TrackChips } from '../tracks/TrackChips';
import './ItemLines.css';

/** How much of a longer text a row shows. */
const ROW_TEXT_LENGTH = 40;

declare module '../../core/records' {
  interface MobileAppComponent {
    IncludeKeywords?: boolean;
  }
}

type Item = Starrable & Pick<Agenda, 'Name' | 'Track' | 'TrackName' | 'TrackHeadings' | 'Keywords'>;

interface Props {
  item: Item;
  /** Whose list it is: some show keywords. */
  component?: MobileAppComponent;
  hasStar?: boolean;
  /** For a row that has no column of its own for them. */
  times?: string | false;
  place?: string | null;
  /** The empty text for a place that is no room. */
  placeIcon?: string;
  /** Markup, of which a row shows the first words. */
  overviews?: readonly (string | null | undefined)[];
  /** The attendee's own. */
  notes?: string;
  /** Says before each line what it tells. */
  hasLabels?: boolean;
  /** Further lines under the place. */
  children?: ComponentChildren;
}

/**
 * An item of the programme in a row: the same lines with the same signs in every list, in the order in which they are
 * read and heard. They flow on a phone; in a wide window a list can put its parts side by side.
 */
export function ItemLines({ item, component, hasStar = true, hasLabels, children, ...lines }: Props) {
  const { times, place, placeIcon = 'fas fa-map-marker-alt', overviews = [], notes } = lines;
  const { Name, Track, Keywords } = item;
  const label = (key: string) => hasLabels && <span class="agendaWhereWhatWhen">{getMessage(key)}</span>;
  const trackLabel = label('Track') || <span class="itemLines__label">{getMessage('Track')}:</span>;
  return (
    <>
      <h3 class="agendaHeading" aria-level={2}>
        {Name} {hasStar && <Star item={item} colour="var(--accent)" />}
      </h3>
      <div class="itemLines__facts">
        <div class="itemLines__occasion">
          {times && (
            <Line icon="far fa-clock" label={label('When')}>
              {times}
            </Line>
          )}
          {place && (
            <Line icon={placeIcon} label={label('Where')}>
              {place}
            </Line>
          )}
          {children}
        </div>
        <div class="itemLines__labels">
          {Boolean(Track) && (
            <Line icon="fas fa-random" label={trackLabel}>
              <TrackChips item={item} />
            </Line>
          )}
          {component?.IncludeKeywords && Keywords && Keywords.length > 0 && (
            <p>
              <KeywordChips keywords={Keywords} />
            </p>
          )}
        </div>
      </div>
      <div class="itemLines__words">
        {firstWords(overviews).map((words) => (
          <Line key={words} icon="fas fa-info-circle" label={label('What')}>
            {words}
          </Line>
        ))}
        {notes && <Line icon="fas fa-edit">{shorten(notes, ROW_TEXT_LENGTH)}</Line>}
      </div>
    </>
  );
}

const firstWords = (overviews: NonNullable<Props['overviews']>) =>
  [...new Set(overviews.map((overview) => shorten(plainText(overview ?? ''), ROW_TEXT_LENGTH)))].filter(Boolean);

interface LineProps {
  icon: string;
  label?: ComponentChildren;
  children: ComponentChildren;
}

const Line = ({ icon, label, children }: LineProps) => (
  <p class="horizontalGrid">
    {icon && <Icon css={`${icon} bodyIcon`} />}
    {label}
    <span>{children}</span>
  </p>
);
