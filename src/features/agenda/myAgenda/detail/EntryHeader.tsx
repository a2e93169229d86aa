/*
 * Builds the top of a detail page from an entry: its name, day, times, place, track and sponsors,
 * then whatever the caller passes as children, and last the star. Times is exported by itself, so
 * that pages with another header can show the same line.
 */
import type { ComponentChildren } from 'preact';
import { getAgendaDate, getAgendaTimes } from '../../../../core/time/EventDates';
import type { MyAgenda } from '../../../../data/records/myAgenda';
import { Fact, TrackAndSponsors } from '../../../../subjects/items/detailPieces';
import { StarButton } from '../../../../subjects/stars/Star';

interface Props {
  entry: MyAgenda;
  /** Further facts of the kind. */
  children?: ComponentChildren;
}

/** What an entry that stands for an item of the programme begins with. */
export function EntryHeader({ entry, children }: Props) {
  const { Name, Location } = entry;
  return (
    <header class="header">
      <h2 class="agendaHeading">{Name}</h2>
      <Fact icon="fas fa-calendar-alt">{getAgendaDate(entry)}</Fact>
      <Times entry={entry} />
      {Location && <Fact icon="fas fa-map-marker-alt">{Location}</Fact>}
      <TrackAndSponsors item={entry} />
      {children}
      <StarButton item={entry} />
    </header>
  );
}

/**
 * The start decides: without it there is no line, even if an end is known.
 */
export const Times = ({ entry }: { entry: MyAgenda }) =>
  entry.StartTime ? <Fact icon="far fa-clock">{getAgendaTimes(entry)}</Fact> : null;
