import type { EventContent } from '../../../EventContent';
import { GUEST } from '../../../event/people/guest';

/** Leads to the page on which the organiser plays an attendee. */
export const PlayedSection = ({ attendees }: EventContent) => (
  <section id="anotherAttendee">
    <h2>Another attendee</h2>
    <p>Call those who use the app, answer them or let it ring, connect with them and write to them.</p>
    <form class="row" method="post" action="/organiser/playAttendee">
      <label>
        Play
        <select name="page">
          {attendees.map(({ ContactId, DisplayName }) => (
            <option key={ContactId} value={`attendee/${ContactId}`} selected={DisplayName === GUEST}>
              {DisplayName}
            </option>
          ))}
        </select>
      </label>
      <button type="submit">Begin</button>
    </form>
  </section>
);
