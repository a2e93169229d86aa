/*
 * Puts a session's name, speakers, date, time, place, tracks and overview together, all taken from
 * the session's current item. The rows for speakers, location, keywords and overview drop out when
 * they have nothing to show, while name, date and time always stand. `SessionName` is the short
 * form, with the same heading class and nothing but the name.
 */
import { getMessage } from '../../../core/app';
import { getAgendaDate, getAgendaTimes } from '../../../core/time/EventDates';
import { Fact, TrackAndSponsors } from '../../../subjects/items/detailPieces';
import { nameOf } from '../../../subjects/people/appearance';
import { StarButton } from '../../../subjects/stars/Star';
import { KeywordChips } from '../../../subjects/tracks/TrackChips';
import { Markup } from '../../../ui/Markup';
import type { SessionContext } from '../SessionContext';
import './SessionHeader.css';

/** What the session is, who speaks, when and where. */
export function SessionHeader({ session }: { session: SessionContext }) {
  const item = session.item.value;
  // Names are compared after `nameOf`, so two entries that read alike are told once. Without
  // speakers the text is empty, and their row below is left out.
  const speakers = [...new Set(item.SessionSpeakers?.map((speaker) => nameOf(speaker)))].join(', ');
  // `Boolean` matters at the keywords: a bare length of 0 would be rendered as a digit.
  return (
    <div id="sessionInfoContainer" class="sessionHeader">
      <h2 class="agendaHeading" dir="auto">
        {item.Name}
      </h2>
      {speakers && <Fact icon="fas fa-microphone">{speakers}</Fact>}
      <Fact icon="fas fa-calendar-alt">{getAgendaDate(item)}</Fact>
      <Fact icon="far fa-clock">{getAgendaTimes(item)}</Fact>
      {item.Location && <Fact icon="fas fa-map-marker-alt">{item.Location}</Fact>}
      <TrackAndSponsors item={item} />
      {session.component?.IncludeKeywords && Boolean(item.Keywords?.length) && (
        <p>
          <KeywordChips keywords={item.Keywords ?? []} />
        </p>
      )}
      <StarButton item={item} />
      {item.Overview && (
        <section>
          <h3 id="agendaSessionOverviewHeading" class="sectionTitle">
            {getMessage('SessionOverview', 'Session Overview')}
          </h3>
          <div id="agendaSessionOverview">
            <Markup class="font14 infoContent infoContent--ofGuests" html={item.Overview} />
          </div>
        </section>
      )}
    </div>
  );
}

/** All that is left of the header while the attendee watches. */
export const SessionName = ({ session }: { session: SessionContext }) => (
  <h2 class="agendaHeading sessionName" dir="auto">
    {session.item.value.Name}
  </h2>
);
