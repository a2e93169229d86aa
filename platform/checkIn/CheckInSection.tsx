/** @jsxRuntime automatic @jsxImportSource preact */
import type { AgendaItem } from '../event/programme/agenda';
import { programmeOf } from '../programme/programmeOf';
import type { RunningEvent } from '../RunningEvent';
import { ENTRANCE_ANSWERS } from './Entrance';

/** The doors of the event: who has come through, what they answer, and the codes that hang there. */
export function CheckInSection({ event }: { event: RunningEvent }) {
  // Worked out once and handed to the passages, the scanner and the door codes, so all three speak
  // of the same sessions.
  const items = programmeOf(event.content);
  return (
    <section>
      <h2>Check-in</h2>
      <Passages event={event} items={items} />
      <EntranceForm event={event} />
      <BadgeScanner event={event} items={items} />
      <DoorCodes doors={[{ door: 'The entrance', code: event.entrance.code }, ...items.flatMap(doorsOf)]} />
    </section>
  );
}

interface Props {
  event: RunningEvent;
  items: AgendaItem[];
}

/**
 * The `Id` in these details is what the forms below post, and what a passage carries as its
 * `ContactId`.
 */
const peopleOf = ({ content }: RunningEvent) => content.accounts.map(({ details }) => details);

/**
 * Newest first, by the order in which passages were recorded and not by their `Date`, which can be
 * much older. `toReversed` makes a copy: reversing in place would turn round the list that the
 * event goes on appending to. The position serves as key because a passage has no id, and one
 * person may pass the same door repeatedly.
 */
function Passages({ event, items }: Props) {
  const { passages } = event.checkIns;
  if (passages.length === 0) return <p>Nobody has checked in to a session yet.</p>;
  return (
    <table>
      {passages.toReversed().map(({ ContactId, AgendaId, Date: date, Action }, position) => (
        <tr key={position}>
          <td>{date}</td>
          <td>{peopleOf(event).find(({ Id }) => Id === ContactId)?.FirstName}</td>
          <td>{Action.endsWith('CheckIn') ? 'came to' : 'left'}</td>
          <td>{items.find(({ AgendaItemId }) => AgendaItemId === AgendaId)?.Name}</td>
        </tr>
      ))}
    </table>
  );
}

/**
 * Each select is named after an attendee's `Id`, so the form posts one pair of id and answer for
 * everybody at once. For somebody without an entry in `answers` no option is marked, and the
 * browser shows the first one, `admitted`. That is also what the entrance falls back on, so
 * `admitted` has to stay first in `ENTRANCE_ANSWERS`.
 */
function EntranceForm({ event }: { event: RunningEvent }) {
  return (
    <form class="row" method="post" action="/organiser/entranceAnswers">
      {peopleOf(event).map(({ Id, FirstName }) => (
        <label key={Id}>
          {`The entrance, to ${FirstName}`}
          <select name={Id}>
            {Object.entries(ENTRANCE_ANSWERS).map(([answer, meaning]) => (
              <option key={answer} value={answer} selected={answer === event.entrance.answers.get(Id)}>
                {meaning}
              </option>
            ))}
          </select>
        </label>
      ))}
      <button type="submit">Set</button>
    </form>
  );
}

function BadgeScanner({ event, items }: Props) {
  // Joining both methods into one text lets a session through when either way is scanned, and a
  // missing method merely becomes the word "undefined", which doesn't match.
  const scanning = items.filter(({ CheckInMethod, CheckOutMethod }) =>
    `${CheckInMethod} ${CheckOutMethod}`.includes('ScanViaApp'),
  );
  // The fields bear the names of a `Passage`. The values of `Action` must keep their endings,
  // since a passage counts as coming in only if its action ends with "CheckIn".
  return (
    <form class="row" method="post" action="/organiser/scanAttendee">
      <label>
        Scan the code of
        <select name="ContactId">
          {peopleOf(event).map(({ Id, FirstName, LastName }) => (
            <option key={Id} value={Id}>{`${FirstName} ${LastName}`}</option>
          ))}
        </select>
      </label>
      <label>
        at
        <select name="AgendaId">
          {scanning.map(({ AgendaItemId, Name }) => (
            <option key={AgendaItemId} value={AgendaItemId}>
              {Name}
            </option>
          ))}
        </select>
      </label>
      <label>
        who
        <select name="Action">
          <option value="AgendaItemAttendanceCheckIn">comes</option>
          <option value="AgendaItemAttendanceCheckOut">leaves</option>
        </select>
      </label>
      <button type="submit">Scan</button>
    </form>
  );
}

interface Door {
  door: string;
  code: string;
}

/**
 * Makes up to two doors of a session. With event `E1` and item `7`, the way in has the code
 * `E1_7_AgendaItemAttendanceCheckIn`, and the way out ends with `CheckOut` instead.
 */
function doorsOf({ EventId, AgendaItemId, Name, CheckInMethod, CheckOutMethod }: AgendaItem): Door[] {
  const code = (way: string) => `${EventId}_${AgendaItemId}_AgendaItemAttendance${way}`;
  const doors = [
    { door: `${Name}, in`, code: code('CheckIn'), methods: CheckInMethod },
    { door: `${Name}, out`, code: code('CheckOut'), methods: CheckOutMethod },
  ];
  // A session without methods gives an empty list, which `flatMap` in the section above then
  // leaves out.
  return doors.filter(({ methods }) => methods?.includes('QRCode'));
}

/** To copy, or to choose where a phone is about to scan. */
function DoorCodes({ doors }: { doors: Door[] }) {
  return (
    <details>
      <summary>Codes at the doors</summary>
      <table>
        {doors.map(({ door, code }) => (
          <tr key={code}>
            <td>{door}</td>
            <td>
              <code>{code}</code>
            </td>
          </tr>
        ))}
      </table>
      <datalist id="doorCodes">
        {doors.map(({ door, code }) => (
          <option key={code} value={code}>
            {door}
          </option>
        ))}
      </datalist>
    </details>
  );
}
