/*
 * Turns a hall, its agenda item and two directories into the records that the app receives. An
 * allocation describes an attendee's own registration, a registrant describes another party, and
 * an invitation is the registrant of the other side with a few fields replaced. They share table
 * and guest, so seats and names are worked out in one way. Nothing is stored or changed: each call
 * reads the hall as it is at that moment.
 */
import type {
  Guest,
  Table,
  TableAllocation,
  TableAllocationAttendee,
  TableInvitation,
} from '../../../src/data/records/tables';
import type { DirectoryEntry } from '../../EventContent';
import type { AgendaItem } from '../../event/programme/agenda';
import {
  freeSeatsAt,
  type Hall,
  type HallGuest,
  type HallTable,
  type Invitation,
  type Party,
  seatedAt,
  tablesOf,
} from './Hall';

interface Context {
  hall: Hall;
  item: AgendaItem;
  /** The event's directory by contact id: as the organiser knows people, and as they want to be seen. */
  people: { known: ReadonlyMap<string, DirectoryEntry>; shown: ReadonlyMap<string, DirectoryEntry> };
}

const labelOf = ({ name, number }: HallTable) => name ?? String(number);

/** What the app is told of a hall. Every record is written from the hall itself, so they agree with each other. */
export class HallRecords {
  constructor(private readonly context: Context) {}

  /** The whole registration to the attendee who made it; to somebody whom they bring, no more than their own seat. */
  allocation(party: Party, contactId: string): TableAllocation {
    const { hall, item } = this.context;
    // Decides the Id too: the host gets the party's id, a brought guest that id with their contact
    // id added, so the two records differ. FunctionRegistrationId is the party's id in either
    // case.
    const isHost = party.contactId === contactId;
    // Tables, chairs and guests of the record all come from this list, so narrowing it here
    // narrows the three together.
    const guests = isHost ? party.guests : party.guests.filter((guest) => guest.contactId === contactId);
    const { Name, Date: day, DateString, StartTime, EndTime, Location, Overview, Details } = item;
    const { EventTimeZoneStartDate, EventTimeZoneEndDate } = item;
    return {
      Id: isHost ? party.id : `${party.id}-${contactId}`,
      FunctionRegistrationId: party.id,
      AgendaItemId: hall.id,
      Name,
      Date: day,
      DateString,
      StartTime,
      EndTime,
      EventTimeZoneStartDate,
      EventTimeZoneEndDate,
      Details: Location,
      Overview,
      AdditionalInformation: Details,
      ShowInAttendeeApp: true,
      AllowTableSelection: hall.choice.isAllowed,
      EventTimeZoneAllowTableSelectionFromDate: hall.choice.from,
      EventTimeZoneAllowTableSelectionToDate: hall.choice.to,
      GuestOf: !isHost,
      FunctionGuestNamesMethod: hall.hasNamesOfContacts ? 'MapToContact' : 'Manual',
      Tables: tablesOf(hall, guests).map((table) => this.table(table)),
      ChairAllocations: guests.flatMap((guest) => this.chair(guest)),
      Guests: guests.map((guest) => this.guest(guest, 'known')),
      TableInvitations: isHost ? this.invitations(party) : [],
    };
  }

  /**
   * Names at a table are taken as shown, even for the reader's own party, whereas allocation lists
   * its Guests as known.
   */
  table(table: HallTable): Table {
    const { hall } = this.context;
    return {
      Id: table.id,
      Name: table.name,
      Number: table.number,
      Available: freeSeatsAt(hall, table),
      Guests: seatedAt(hall, table.id).map((guest) => this.guest(guest)),
      Status: null,
    };
  }

  /** Another party, as the attendee finds it in the search. */
  registrant({ id, guests }: Party): TableAllocationAttendee {
    const { hall } = this.context;
    // The first table names the party's place, but Available is the highest figure among its
    // tables: with 1 and 3 free it is 3. The 0 in Math.max covers a party without a table, which
    // would otherwise give -Infinity.
    const tables = tablesOf(hall, guests);
    const [first, ...others] = guests.map((guest) => this.guest(guest));
    return {
      ...first,
      Id: first?.Id ?? id,
      FunctionRegistrationId: id,
      TableId: tables[0]?.id ?? null,
      TableName: tables[0] ? labelOf(tables[0]) : null,
      Available: Math.max(0, ...tables.map((table) => freeSeatsAt(hall, table))),
      Tables: tables.map((table) => this.table(table)),
      Guests: others,
    };
  }

  /** What the search looks into, and what the list is sorted by. */
  textOf({ guests }: Party) {
    const texts = guests.slice(0, 1).flatMap((guest) => {
      const { FirstName, LastName, Organization } = this.guest(guest);
      return [FirstName, LastName, Organization];
    });
    return texts.join(' ');
  }

  private invitations(party: Party): TableInvitation[] {
    const { hall } = this.context;
    const own = hall.invitations.filter(({ from, to }) => from === party.id || to === party.id);
    // An invitation whose other side or table is not found yields undefined, which turns into an
    // empty list and drops out.
    return own.flatMap((invitation) => this.invitation(invitation, party) ?? []);
  }

  /** Under the name of the other side. */
  private invitation({ id, from, to, tableId, notes, status }: Invitation, party: Party): TableInvitation | undefined {
    const { parties, tables } = this.context.hall;
    const other = parties.find(({ id }) => id === (from === party.id ? to : from));
    const table = tables.find(({ id }) => id === tableId);
    if (!other || !table) return;
    // Order matters: registrant brings the other party's own Id and TableName, which the
    // invitation's id and the table offered must replace.
    const person = { ...this.registrant(other), Id: id, TableName: labelOf(table) };
    return { ...person, FunctionRegistrationInvitedId: to, Notes: notes, Status: status };
  }

  /**
   * Gives a list so that flatMap drops guests without a seat. The Id follows the guest, not the
   * table, and stays the same after a move.
   */
  private chair({ id, tableId }: HallGuest) {
    const table = this.context.hall.tables.find((table) => table.id === tableId);
    if (!table) return [];
    const { number: TableNumber, name: TableName } = table;
    return [
      { Id: `chair-${id}`, TableId: table.id, TableNumber, TableName, ChairId: null, IsBlocked: false, GuestId: id },
    ];
  }

  /** Those whom the event knows are shown to others as they wish. */
  private guest({ id, names, contactId, order, tableId }: HallGuest, as: 'known' | 'shown' = 'shown') {
    const person = this.context.people[as].get(contactId ?? '');
    // Somebody missing from the chosen directory gets empty texts instead of undefined. A guest
    // with names of their own keeps those, whatever the directory says.
    const { FirstName = '', LastName = '', Position = '', Organization = '' } = person ?? {};
    const table = this.context.hall.tables.find((table) => table.id === tableId);
    return {
      Id: id,
      ContactId: contactId,
      ...(names ?? { Title: '', FirstName, LastName, Position, Organization }),
      Order: order,
      TableName: table ? labelOf(table) : null,
      Photo: person?.PhotoUri ?? null,
      RegistrationTypeGroups: person?.RegistrationTypeGroups ?? [],
    } satisfies Guest & Record<string, unknown>;
  }
}
