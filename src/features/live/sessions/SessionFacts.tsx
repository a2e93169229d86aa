/*
 * Draws a session as a list row and as a page header, and fills in what the programme knows of it.
 * Sessions are matched with the programme by `Id` through one computed map, so whatever reads it
 * follows a newer programme. `asPlanned` replaces times and place, while `completed` adds what the
 * star and the track colours need. Without a match the session's own data stands.
 */
import { computed } from '@preact/signals';
import { getAgendaTimes } from '../../../core/time/EventDates';
import { programme } from '../../../data/programme/programme';
import type { LiveQuestion, SessionSurvey } from '../../../data/records/live';
import { Fact, TrackAndSponsors } from '../../../subjects/items/detailPieces';
import { ItemLines } from '../../../subjects/items/ItemLines';
import { Icon } from '../../../ui/Icon';
import { escapeHtml, Markup, plainText } from '../../../ui/Markup';
import './sessions.css';

/** A session as the lists of surveys, polls and questions have it: its name and place are markup. */
export type ListedSession = LiveQuestion & Pick<SessionSurvey, 'StartDateTimeUtc' | 'EndDateTimeUtc'>;

export const isHeading = ({ AgendaType }: ListedSession) => AgendaType === 'Heading';

export function SessionRow({ item: session }: { item: ListedSession }) {
  // Undefined while the programme doesn't have the session. The row then shows the session's own
  // fields and no star.
  const item = completed(session);
  return (
    <div class={isHeading(session) ? 'listedSession listedSession--heading' : 'listedSession'}>
      <div class="itemLines">
        <ItemLines
          item={{ ...(item ?? session), Name: plainText(session.Name ?? '') }}
          hasStar={item !== undefined}
          times={timesOf(session)}
          place={plainText(session.Details ?? '')}
        />
      </div>
      {!isHeading(session) && <Icon css="fas fa-angle-right rightArrow" />}
    </div>
  );
}

export function SessionHeader({ session: opened }: { session: ListedSession }) {
  // The page holds the session as it was when it was opened, so the header looks it up again at
  // each drawing.
  const session = asPlanned(opened);
  return (
    <header class="listedSessionHeader">
      <Markup as="h2" html={session.Name} />
      {timesOf(session) && <Fact icon="far fa-clock">{timesOf(session)}</Fact>}
      {session.Details && <Fact icon="fas fa-map-marker-alt">{plainText(session.Details)}</Fact>}
      <TrackAndSponsors item={completed(session) ?? session} />
    </header>
  );
}

/**
 * Built once for each value of the programme, not once for each row. If an `Id` occurs twice, the
 * later item wins.
 */
const items = computed(() => new Map(programme.value.map(({ item }) => [item.Id, item])));
const itemOf = ({ Id }: ListedSession) => items.value.get(Id);

/** The lists have the sessions' times and places from when they were published. The programme is newer. */
export function asPlanned<Session extends ListedSession>(session: Session): Session {
  const item = itemOf(session);
  if (!item) return session;
  return {
    ...session,
    Date: item.Date,
    DateString: item.DateString,
    StartTime: item.StartTime,
    EndTime: item.EndTime,
    StartDateTimeUtc: item.StartDateTimeUtc,
    EndDateTimeUtc: item.EndDateTimeUtc,
    EventTimeZoneStartDate: item.EventTimeZoneStartDate,
    EventTimeZoneEndDate: item.EventTimeZoneEndDate,
    Details: escapeHtml(item.Location ?? ''),
  };
}

/** These lists know the names of tracks, but not their colours, and nothing by which a session is starred. */
function completed(session: ListedSession) {
  const item = itemOf(session);
  return item && { ...session, AgendaItemId: item.AgendaItemId, TrackHeadings: item.TrackHeadings };
}

/**
 * False for a heading, which makes the header leave out its clock line.
 */
const timesOf = (session: ListedSession) => !isHeading(session) && getAgendaTimes(session);
