/*
 * Lets the organiser join a video room as one of the event's guests. The form has no method, so
 * the browser puts its fields into the query of the guest's page; answerGuest reads its own query
 * by the same names. An empty room there means the guest's own room, and an unticked box is not
 * sent at all.
 */
import type { EventContent } from '../../EventContent';
import { GUEST } from '../../event/people/guest';
import { SPEAKERS } from '../../event/people/speakers';
import type { Rooms } from './Rooms';
import { nameIn } from './roomTokens';

export function RoomsSection({ content, rooms }: { content: EventContent; rooms: Rooms }) {
  // People stand in for the room's name in the list, as nameIn strips the presenter's mark and the
  // contact id from each identity.
  const running = rooms.switchboard.rooms.map(({ roomName, members }) => ({
    roomName,
    people: members.map(({ identity }) => nameIn(identity)).join(' & '),
  }));
  const guests = content.attendees.filter(({ DisplayName }) => DisplayName in SPEAKERS);
  return (
    <section>
      <h2>Play a guest in a video room</h2>
      <p>The guest opens in a window of its own, and can talk, share a screen and invite attendees from there.</p>
      <form class="row" action="/guest.html" target="_blank" rel="noopener">
        <label>
          Who
          <select name="as">
            {guests.map(({ DisplayName }) => (
              <option key={DisplayName} selected={DisplayName === GUEST}>
                {DisplayName}
              </option>
            ))}
          </select>
        </label>
        <label>
          Where
          <select name="room">
            <option value="">In a room of their own</option>
            {running.map(({ roomName, people }) => (
              <option key={roomName} value={roomName}>{`With ${people}`}</option>
            ))}
          </select>
        </label>
        <label>
          As presenter
          <input type="checkbox" name="presenter" />
        </label>
        <button type="submit">Join</button>
      </form>
    </section>
  );
}
