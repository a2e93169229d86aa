/*
 * Draws the top of the page of an entry in the attendee's own agenda. Name and date come first,
 * then the times, place, tracks and sponsors as far as the entry has them, mostly as Fact lines.
 * What the caller passes as children follows these and stands before the star button. Times is
 * exported too, for a page that wants the line of times without the rest.
 */
import type { ComponentChildren } from 'preact';
import { getMessage } from '../../../core/app';
import { getMyAgendaDate, getMyAgendaEndTime, getMyAgendaStartTime } from '../../../core/EventDates';
import type { MyAgenda } from '../../../data/records/myAgenda';
import { StarButton } from '../../../navigation/favourites/Star';
import { TrackChips } from '../../../navigation/kit/TrackChips';
import { Fact } from '../../item/detailPieces';

interface Props {
  entry: MyAgenda;
  /** Further facts of the kind. */
  children?: ComponentChildren;
}

/** What an entry that stands for an item of the programme begins with. */
export function EntryHeader({ entry, children }: Props) {
  const { Name, Location, Track, Sponsors } = entry;
  return (
    <header class="header">
      <h2 class="agendaHeading">{Name}</h2>
      <Fact icon="fas fa-calendar-alt">{getMyAgendaDate(entry)}</Fact>
      <Times entry={entry} />
      {Location && <Fact icon="fas fa-map-marker-alt">{Location}</Fact>}
      {Boolean(Track) && (
        <Fact icon="fas fa-random">
          {getMessage('Track')}: <TrackChips item={entry} />
        </Fact>
      )}
      {Sponsors && (
        <Fact icon="far fa-star">
          {getMessage('SponsoredBy', 'Sponsored By')}: {Sponsors}
        </Fact>
      )}
      {children}
      <StarButton item={entry} />
    </header>
  );
}

export function Times({ entry }: { entry: MyAgenda }) {
  // Without a start there is no line at all, even if the entry has an end.
  if (!entry.StartTime) return null;
  const times = [getMyAgendaStartTime(entry), getMyAgendaEndTime(entry)];
  // Filtering before joining drops the dash along with an empty end: a start alone is shown as it
  // is, both as start - end.
  return <Fact icon="far fa-clock">{times.filter(Boolean).join(' - ')}</Fact>;
}
