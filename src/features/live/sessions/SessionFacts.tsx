import { getMessage } from '../../../core/app';
import { getAgendaTimes, getFormattedTime } from '../../../core/time/EventDates';
import type { LiveQuestion, SessionSurvey } from '../../../data/records/live';
import { Icon } from '../../../ui/Icon';
import { Markup } from '../../../ui/Markup';
import './sessions.css';

/** A session as the lists of surveys, polls and questions have it. */
export type ListedSession = LiveQuestion & Pick<SessionSurvey, 'StartDateTimeUtc' | 'EndDateTimeUtc'>;

export const isHeading = ({ AgendaType }: ListedSession) => AgendaType === 'Heading';

export function SessionRow({ item }: { item: ListedSession }) {
  return (
    <div class="listedSession">
      <div>
        <Markup as="h3" class={isHeading(item) ? 'listedSession__heading' : 'agendaHeading'} html={item.Name} />
        <Facts session={item} />
      </div>
      {!isHeading(item) && <Icon css="fas fa-angle-right rightArrow" />}
    </div>
  );
}

export function SessionHeader({ session }: { session: ListedSession }) {
  return (
    <header class="listedSessionHeader">
      <Markup as="h2" html={session.Name} />
      <Facts session={session} />
    </header>
  );
}

function Facts({ session }: { session: ListedSession }) {
  const { Details, Track, TrackName } = session;
  return (
    <>
      {!isHeading(session) && <Fact icon="far fa-clock" html={timesOf(session)} />}
      {Details && <Fact icon="fas fa-map-marker-alt" html={Details} />}
      {(Track ?? null) !== null && <Fact icon="fas fa-tag" html={`${getMessage('Track')}: ${TrackName ?? ''}`} />}
    </>
  );
}

const Fact = ({ icon, html }: { icon: string; html: string }) => (
  <div class="horizontalGrid greyFont font14">
    <Icon css={`${icon} bodyIcon`} />
    <Markup as="span" html={html} />
  </div>
);

/** Without its instants a session can be shown on the event's clock only. */
const timesOf = (session: ListedSession) =>
  session.StartDateTimeUtc
    ? getAgendaTimes(session)
    : `${getFormattedTime(session.StartTime)} - ${getFormattedTime(session.EndTime)}`;
