/*
 * Draws the form with which the host's feed is started, changed or stopped, filled in from the
 * feed's current state. It keeps nothing itself: the form posts to the `hostFeed` action, whose
 * `do` value comes from the pressed button. The keys of the option tables are the values that get
 * posted, and their texts are only for reading.
 */
import type { LiveFeedState } from '../../../src/subjects/hostFeed/LiveFeedState';
import type { AgendaItem } from '../../event/programme/agenda';
import { Do } from '../host/Desk';

/**
 * The keys are compared with `liveFeedOption` to preselect one, and come back as `audience`. A key
 * changed here must change wherever that state is read.
 */
const AUDIENCES = {
  allAttendees: 'Everybody',
  availableAttendees: 'Those who are in no session',
  sessions: 'Those in the chosen sessions',
};
const VIDEO_TYPES = { Camera: 'The host’s camera', YouTube: 'A YouTube video' };

interface Props {
  state: LiveFeedState;
  sessions: AgendaItem[];
  /** Such an event has no choice of video. */
  hasOwnStream: boolean;
}

/**
 * With `hasOwnStream` the form has no `videoType` field at all, so the action that receives it has
 * to supply a value.
 */
export function HostFeedSection({ state, sessions, hasOwnStream }: Props) {
  const now = Date.now();
  // Only sessions that are on now are offered, start included and end excluded: one from 10:00 to
  // 11:00 is listed at 10:00 but not at 11:00. A chosen session that has ended is missing from the
  // list, so the next submission leaves it out.
  const running = sessions.filter((item) => item.EventTimeZoneStartDate <= now && now < item.EventTimeZoneEndDate);
  return (
    <section id="hostFeed">
      <h2>The host’s feed</h2>
      <p>
        {state.liveFeedOn && <strong>On air. </strong>}It floats above the app of those who are signed in,{' '}
        {hasOwnStream ? 16 : 5} seconds after you start it.
      </p>
      <form class="row" method="post" action="/organiser/hostFeed">
        <input type="hidden" name="page" value="#hostFeed" />
        <Choice label="For" name="audience" options={AUDIENCES} chosen={state.liveFeedOption} />
        {!hasOwnStream && <Choice label="Picture" name="videoType" options={VIDEO_TYPES} chosen={state.videoType} />}
        <label>
          Sessions
          <select name="session" multiple size={3}>
            {running.map(({ Id, Name }) => (
              <option key={Id} value={Id} selected={state.sessionIds.includes(Id)}>
                {Name}
              </option>
            ))}
          </select>
        </label>
        <Do what="start">{state.liveFeedOn ? 'Change the feed' : 'Start the feed'}</Do>
        {state.liveFeedOn && <Do what="stop">Stop the feed</Do>}
      </form>
    </section>
  );
}

/**
 * An option is preselected when its key equals `chosen`. If none does, the browser falls back to
 * the first one.
 */
function Choice(props: { label: string; name: string; options: Record<string, string>; chosen: string }) {
  return (
    <label>
      {props.label}
      <select name={props.name}>
        {Object.entries(props.options).map(([value, text]) => (
          <option key={value} value={value} selected={value === props.chosen}>
            {text}
          </option>
        ))}
      </select>
    </label>
  );
}
