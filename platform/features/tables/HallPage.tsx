/*
 * Draws the organiser's view of the halls: a section with one row per hall, and a page for a
 * single hall with its tables and invitations. The figures are worked out from the hall while
 * drawing, and nothing is stored or changed here. Actions are Do buttons inside a HallForm, which
 * gives DeskForm the hall's id and the page to go with them. Buttons to answer, take back or free
 * a seat appear only where the steward plays the party concerned, that is, where it has no
 * account.
 */
import type { ComponentChildren } from 'preact';
import type { AgendaItem } from '../../event/programme/agenda';
import { Desk, DeskForm, Do } from '../host/Desk';
import {
  freeSeatsAt,
  guestsOf,
  type Hall,
  type HallTable,
  type Invitation,
  type Party,
  seatedAt,
  tablesOf,
} from './Hall';
import type { Steward } from './Steward';
import { isOpen } from './seats';

export interface HallView {
  hall: Hall;
  item: AgendaItem;
  nameOf: (party: Party) => string;
  steward: Steward;
}

const takenSeats = (hall: Hall) => guestsOf(hall).filter(({ tableId }) => tableId !== null).length;
const allSeats = ({ tables }: Hall) => tables.reduce((sum, { seats }) => sum + seats, 0);
/**
 * A name made of digits alone is read as a number: '6' becomes "Table 6", 'Linden' stays as it is,
 * and a table with number 4 and a null name becomes "Table 4".
 */
const labelOf = ({ name, number }: HallTable) => (name && !/^\d+$/.test(name) ? name : `Table ${name ?? number}`);

/** On the organiser's first page: how full the functions are. */
export const TablesSection = ({ halls }: { halls: HallView[] }) => (
  <section id="tables">
    <h2>Seats at tables</h2>
    <p>Play the others: take the last chair, get up again, invite somebody or answer them.</p>
    <table>
      {halls.map(({ hall, item }) => (
        <tr key={hall.id}>
          <td>
            <a href={`/organiser/hall/${hall.id}`}>{item.Name}</a>
          </td>
          <td>{`${takenSeats(hall)} of ${allSeats(hall)} seats taken`}</td>
          <td>{isOpen(hall) ? 'Attendees choose' : 'Closed'}</td>
        </tr>
      ))}
    </table>
  </section>
);

/** One function: every table, and every invitation that waits. */
export function HallPage(view: HallView) {
  const { hall, item } = view;
  return (
    <Desk title={item.Name}>
      <div>
        <section id="seats" data-live>
          <h2>{`${takenSeats(hall)} of ${allSeats(hall)} seats are taken`}</h2>
          <HallForm hall={hall}>
            {isOpen(hall) ? <Do what="close">Close the choice of seats</Do> : <Do what="open">Let attendees choose</Do>}
          </HallForm>
        </section>
        <Invitations {...view} />
      </div>
      <section id="tables" data-live>
        <h2>Tables</h2>
        {hall.tables.map((table) => (
          <Table key={table.id} {...view} table={table} />
        ))}
      </section>
    </Desk>
  );
}

function Invitations({ hall, nameOf, steward }: HallView) {
  const party = (id: string) => hall.parties.find((party) => party.id === id);
  function draw({ id, from, to, tableId, notes, answer, status }: Invitation) {
    // An invitation is drawn only when both parties and the table are found in the hall, since the
    // heading names all three.
    const [host, invited, table] = [party(from), party(to), hall.tables.find((table) => table.id === tableId)];
    if (!host || !invited || !table) return null;
    return (
      <article key={id}>
        <h3>{`${nameOf(host)} invited ${nameOf(invited)} to ${labelOf(table)}: ${status}`}</h3>
        <p>{[notes, answer].filter(Boolean).join(' · ')}</p>
        {status === 'Pending' && (
          <HallForm hall={hall} fields={{ invitation: id }}>
            {steward.isPlayed(invited) && <Do what="Accepted">Accept</Do>}
            {steward.isPlayed(invited) && <Do what="Declined">Decline</Do>}
            {steward.isPlayed(host) && <Do what="Canceled">Take back</Do>}
          </HallForm>
        )}
      </article>
    );
  }
  // The last invitation in the list comes first. toReversed makes a copy, so drawing leaves the
  // hall's own order alone.
  return (
    <section id="invitations" data-live>
      <h2>Invitations</h2>
      {hall.invitations.toReversed().map(draw)}
      <InvitationForm hall={hall} nameOf={nameOf} steward={steward} />
    </section>
  );
}

/** From somebody who sits at a table to an attendee who has none. */
function InvitationForm({ hall, nameOf, steward }: Omit<HallView, 'item'>) {
  // One seated guest is enough to leave a party out, even when its others have no seat yet. Played
  // parties are left out too, and with nobody to ask there is no form.
  const attendees = hall.parties.filter(
    (party) => !steward.isPlayed(party) && tablesOf(hall, party.guests).length === 0,
  );
  const tables = hall.tables.filter((table) => steward.hostAt(hall, table));
  if (attendees.length === 0) return null;
  return (
    <HallForm hall={hall}>
      <label>
        Invite
        <select name="attendee">
          {attendees.map((party) => (
            <option key={party.id} value={party.id}>
              {nameOf(party)}
            </option>
          ))}
        </select>
      </label>
      <label>
        to
        <select name="table">
          {tables.map((table) => (
            <option key={table.id} value={table.id}>
              {`${labelOf(table)}, ${freeSeatsAt(hall, table)} free`}
            </option>
          ))}
        </select>
      </label>
      <Do what="invite">Invite</Do>
    </HallForm>
  );
}

function Table({ hall, nameOf, steward, table }: HallView & { table: HallTable }) {
  const seated = seatedAt(hall, table.id);
  // Guests are compared by identity, so this relies on seatedAt returning the hall's own guest
  // objects. A party spread over two tables is listed at both.
  const parties = hall.parties.filter(({ guests }) => guests.some((guest) => seated.includes(guest)));
  // Counts this table alone: a party of three with two guests here is shown with (2), and one with
  // a single guest here gets no number.
  const seatsOf = ({ guests }: Party) => guests.filter((guest) => seated.includes(guest)).length;
  const names = parties.map((party) => (seatsOf(party) > 1 ? `${nameOf(party)} (${seatsOf(party)})` : nameOf(party)));
  const free = freeSeatsAt(hall, table);
  return (
    <article id={table.id}>
      <h3>{`${labelOf(table)}: ${free > 0 ? `${free} of ${table.seats} free` : 'full'}`}</h3>
      <p>{names.join(', ')}</p>
      <HallForm hall={hall} fields={{ table: table.id, page: `hall/${hall.id}#${table.id}` }}>
        {free > 0 && <Do what="fill">Fill</Do>}
        {steward.hostAt(hall, table) && <Do what="free">Free a seat</Do>}
      </HallForm>
    </article>
  );
}

interface FormProps {
  hall: Hall;
  fields?: Record<string, string>;
  children: ComponentChildren;
}

/**
 * The caller's fields are spread last and win: Table replaces the page with one that ends in # and
 * the table's id, while the other forms keep the plain page of the hall.
 */
const HallForm = ({ hall, fields, children }: FormProps) => (
  <DeskForm action="seats" fields={{ page: `hall/${hall.id}`, hall: hall.id, ...fields }}>
    {children}
  </DeskForm>
);
