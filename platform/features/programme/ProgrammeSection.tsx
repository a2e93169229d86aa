/*
 * Shows the organiser a form for changing one item of the programme. The list offers the event's
 * items in order of their start. The form posts to the action that carries the name of the form
 * handler in programmeFeature, and changeAgendaItem reads the fields by the names given here.
 */
import type { EventContent } from '../../EventContent';
import { programmeOf } from './programmeOf';

/** Changes to single items, which signed-in attendees see at once. */
export function ProgrammeSection({ event }: { event: EventContent }) {
  // toSorted sorts a copy, so the array from programmeOf keeps its own order.
  const items = programmeOf(event).toSorted((a, b) => a.EventTimeZoneStartDate - b.EventTimeZoneStartDate);
  return (
    <section>
      <h2>Change the programme while people look at it</h2>
      <form class="row" method="post" action="/organiser/changeAgendaItem">
        <label>
          Session
          <select name="item">
            {items.map(({ Id, Name, DateString, StartTime }) => (
              <option key={Id} value={Id}>{`${DateString.split(',', 1)[0]} ${StartTime} ${Name}`}</option>
            ))}
          </select>
        </label>
        <label>
          Minutes later
          <input name="minutes" type="number" value="0" />
        </label>
        <label>
          New name
          <input name="name" />
        </label>
        <label>
          New place
          <input name="place" />
        </label>
        <button type="submit">Change</button>
        <button type="submit" name="callOff">
          Call it off
        </button>
      </form>
    </section>
  );
}
