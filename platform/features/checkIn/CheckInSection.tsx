/*
 * Draws the organiser's check-in panel from the event's content and the live state of Doors and
 * Entrance. Nothing is kept here: the two forms post to /organiser/entranceAnswers and
 * /organiser/scanAttendee, whose handlers in checkInFeature change that state, and the next
 * rendering reads it again. The codes are put together here from the content, apart from the
 * entrance's own, which Entrance supplies so that the text shown is the one its checkIn compares
 * with.
 */
import type { EventContent } from '../../EventContent';
import type { AgendaItem } from '../../event/programme/agenda';
import { programmeOf } from '../programme/programmeOf';
import type { Doors } from './Doors';
import { ENTRANCE_ANSWERS, type Entrance } from './Entrance';

/**
 * The first badges in the order of the attendees get an option, so of 45 attendees the last 15
 * have none.
 */
const BADGES_OFFERED = 30;

interface Props {
  content: EventContent;
  doors: Doors;
  entrance: Entrance;
}

/** The doors of the event: who has come through, what they answer, and the codes that hang there. */
export function CheckInSection(props: Props) {
  const { content, entrance } = props;
  return (
    <section>
      <h2>Check-in</h2>
      <Passages {...props} />
      <EntranceForm {...props} />
      <BadgeScanner {...props} />
      <DoorCodes
        doors={[{ door: 'The entrance', code: entrance.code }, ...programmeOf(content).flatMap(doorsOf)]}
        badges={badgesOf(content)}
      />
    </section>
  );
}

/**
 * Accounts rather than attendees, because Doors.record drops a passage whose contact id belongs to
 * no account.
 */
const peopleOf = ({ accounts }: EventContent) => accounts.map(({ details }) => details);

/**
 * The latest passage comes first. toReversed makes a copy, which matters because Doors replays the
 * same array in order to work out who is in. The position serves as key since one person can pass
 * the same door repeatedly. An id that is not found leaves its cell empty.
 */
function Passages({ content, doors: { passages } }: Props) {
  const items = programmeOf(content);
  if (passages.length === 0) return <p>Nobody has checked in to a session yet.</p>;
  return (
    <table>
      {passages.toReversed().map(({ ContactId, AgendaId, Date: date, Action }, position) => (
        <tr key={position}>
          <td>{date}</td>
          <td>{peopleOf(content).find(({ Id }) => Id === ContactId)?.FirstName}</td>
          <td>{Action.endsWith('CheckIn') ? 'came to' : 'left'}</td>
          <td>{items.find(({ AgendaItemId }) => AgendaItemId === AgendaId)?.Name}</td>
        </tr>
      ))}
    </table>
  );
}

/**
 * Each select is named by a contact id, so the form posts pairs of id and answer, for everybody at
 * once. Somebody without a stored answer has no option marked, and the browser then shows the
 * first, 'admitted', which is also what Entrance.checkIn assumes. The first key of
 * ENTRANCE_ANSWERS therefore has to stay that default.
 */
function EntranceForm({ content, entrance }: Props) {
  return (
    <form class="row" method="post" action="/organiser/entranceAnswers">
      {peopleOf(content).map(({ Id, FirstName }) => (
        <label key={Id}>
          {`The entrance, to ${FirstName}`}
          <select name={Id}>
            {Object.entries(ENTRANCE_ANSWERS).map(([answer, meaning]) => (
              <option key={answer} value={answer} selected={answer === entrance.answers.get(Id)}>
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

function BadgeScanner({ content }: Props) {
  // Joining the two methods lets either one qualify the session: 'QRCode' for coming and
  // 'ScanViaApp' for leaving give 'QRCode ScanViaApp', which is kept. A missing method turns into
  // the word 'undefined' and does no harm.
  const scanning = programmeOf(content).filter(({ CheckInMethod, CheckOutMethod }) =>
    `${CheckInMethod} ${CheckOutMethod}`.includes('ScanViaApp'),
  );
  return (
    <form class="row" method="post" action="/organiser/scanAttendee">
      <label>
        Scan the code of
        <select name="ContactId">
          {peopleOf(content).map(({ Id, FirstName, LastName }) => (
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
 * Session 'talk' of event '7' gets '7_talk_AgendaItemAttendanceCheckIn' for the way in and the
 * same with 'CheckOut' for the way out.
 */
function doorsOf({ EventId, AgendaItemId, Name, CheckInMethod, CheckOutMethod }: AgendaItem): Door[] {
  const code = (way: string) => `${EventId}_${AgendaItemId}_AgendaItemAttendance${way}`;
  const doors = [
    { door: `${Name}, in`, code: code('CheckIn'), methods: CheckInMethod },
    { door: `${Name}, out`, code: code('CheckOut'), methods: CheckOutMethod },
  ];
  // Each way is judged by its own method, so a session yields two doors, one or none; a missing
  // method counts as no code.
  return doors.filter(({ methods }) => methods?.includes('QRCode'));
}

/** At a stand, a phone scans people. */
const badgesOf = ({ attendees }: EventContent): Door[] =>
  attendees.slice(0, BADGES_OFFERED).map(({ DisplayName, ContactId, ContactIdentifier }) => ({
    door: `Badge of ${DisplayName}`,
    code: `${ContactIdentifier},${ContactId}`,
  }));

/** To copy, or to choose where a phone is about to scan. */
function DoorCodes({ doors, badges }: { doors: Door[]; badges: Door[] }) {
  // The table shows the doors alone, while the datalist holds the badges too. A datalist is
  // invisible until an input on the page refers to its id.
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
        {badges.map(({ door, code }) => (
          <option key={code} value={code}>
            {door}
          </option>
        ))}
      </datalist>
    </details>
  );
}
