import type { ComponentChildren } from 'preact';
import type { AgendaItem } from '../../event/programme/agenda';
import { Do } from '../host/HostForm';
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
    <>
      <section>
        <h1>{item.Name}</h1>
        <p>{`${takenSeats(hall)} of ${allSeats(hall)} seats are taken.`}</p>
        <HallForm hall={hall}>
          {isOpen(hall) ? <Do what="close">Close the choice of seats</Do> : <Do what="open">Let attendees choose</Do>}
        </HallForm>
      </section>
      <Invitations {...view} />
      <section>
        <h2>Tables</h2>
        <table>
          {hall.tables.map((table) => (
            <TableRow key={table.id} {...view} table={table} />
          ))}
        </table>
      </section>
    </>
  );
}

function Invitations({ hall, nameOf, steward }: HallView) {
  const party = (id: string) => hall.parties.find((party) => party.id === id);
  function rowOf({ id, from, to, tableId, notes, answer, status }: Invitation) {
    const [host, invited, table] = [party(from), party(to), hall.tables.find((table) => table.id === tableId)];
    if (!host || !invited || !table) return null;
    return (
      <tr key={id}>
        <td>
          {`${nameOf(host)} invited ${nameOf(invited)} to ${labelOf(table)}`}
          <small style="display: block; color: #52606d">{[notes, answer].filter(Boolean).join(' · ')}</small>
        </td>
        <td>{status}</td>
        <td>
          {status === 'Pending' && (
            <HallForm hall={hall} fields={{ invitation: id }}>
              {steward.isPlayed(invited) && <Do what="Accepted">Accept</Do>}
              {steward.isPlayed(invited) && <Do what="Declined">Decline</Do>}
              {steward.isPlayed(host) && <Do what="Canceled">Take back</Do>}
            </HallForm>
          )}
        </td>
      </tr>
    );
  }
  return (
    <section>
      <h2>Invitations</h2>
      <table>{hall.invitations.toReversed().map(rowOf)}</table>
      <InvitationForm hall={hall} nameOf={nameOf} steward={steward} />
    </section>
  );
}

/** From somebody who sits at a table to an attendee who has none. */
function InvitationForm({ hall, nameOf, steward }: Omit<HallView, 'item'>) {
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

function TableRow({ hall, nameOf, steward, table }: HallView & { table: HallTable }) {
  const seated = seatedAt(hall, table.id);
  const parties = hall.parties.filter(({ guests }) => guests.some((guest) => seated.includes(guest)));
  const seatsOf = ({ guests }: Party) => guests.filter((guest) => seated.includes(guest)).length;
  const names = parties.map((party) => (seatsOf(party) > 1 ? `${nameOf(party)} (${seatsOf(party)})` : nameOf(party)));
  const free = freeSeatsAt(hall, table);
  return (
    <tr id={table.id}>
      <td>
        <strong>{labelOf(table)}</strong>
        <small style="display: block; color: #52606d">{names.join(', ')}</small>
      </td>
      <td style="white-space: nowrap">{free > 0 ? `${free} of ${table.seats} free` : 'full'}</td>
      <td style="min-width: 12rem">
        <HallForm hall={hall} fields={{ table: table.id, page: `hall/${hall.id}#${table.id}` }}>
          {free > 0 && <Do what="fill">Fill</Do>}
          {steward.hostAt(hall, table) && <Do what="free">Free a seat</Do>}
        </HallForm>
      </td>
    </tr>
  );
}

interface FormProps {
  hall: Hall;
  fields?: Record<string, string>;
  children: ComponentChildren;
}

const HallForm = ({ hall, fields, children }: FormProps) => (
  <form class="row" method="post" action="/organiser/seats">
    {Object.entries({ page: `hall/${hall.id}`, hall: hall.id, ...fields }).map(([name, value]) => (
      <input key={name} type="hidden" name={name} value={value} />
    ))}
    {children}
  </form>
);
