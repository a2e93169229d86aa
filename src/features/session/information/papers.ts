import type { MobileAppComponent } from '../../../core/records';
import { attendeeTimesOf } from '../../../core/time/EventDates';
import { moveSlots } from '../../../data/programme/speakerSlots';
import type { Agenda, SessionSpeaker } from '../../../data/records/agenda';

/** A session's speakers, with their slots by the clock on which this attendee reads the session's own times. */
export const speakersOf = (item: Agenda) =>
  moveSlots(item.SessionSpeakers, item.StartTime, attendeeTimesOf(item).StartTime) ?? [];

type AuthorFlags = Pick<MobileAppComponent, 'IncludePresentingAuthors' | 'IncludeNonPresentingAuthors'>;

/** Who is named beside a paper's speaker, and the affiliations that their numbers point to. */
export function authorsOf(paper: SessionSpeaker, flags: AuthorFlags = {}) {
  const presenting = (flags.IncludePresentingAuthors && paper.CoAuthors) || [];
  const others = (flags.IncludeNonPresentingAuthors && paper.CoAuthorsNonPresenting) || [];
  const numbers = [...presenting, ...others].flatMap(
    ({ Affiliations }) => Affiliations?.replaceAll(' ', '').split(',') ?? [],
  );
  const affiliations = (paper.AuthorAffiliations ?? []).filter((entry) => numbers.includes(String(entry.Number)));
  return { presenting, others, affiliations };
}

const MOST_LOGOS = 4;

/** The logos that take turns. The platform may send a single one as plain text. */
export const logosOf = (uris: string | string[] | null | undefined) =>
  [uris ?? []].flat().filter(Boolean).slice(0, MOST_LOGOS);
