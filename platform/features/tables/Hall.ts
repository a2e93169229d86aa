/** A function at which everybody has a seat at a table. All of it is data: it outlasts a change of the sources. */
export interface Hall {
  /** The function's agenda item. */
  id: string;
  tables: HallTable[];
  parties: Party[];
  invitations: Invitation[];
  /** Whether attendees choose their seats themselves, and when: milliseconds since 1970, 0 for no bound. */
  choice: { isAllowed: boolean; from: number; to: number };
  /** The guests are contacts of the event, whose names nobody changes here. */
  hasNamesOfContacts: boolean;
}

export interface HallTable {
  id: string;
  number: number;
  name: string | null;
  seats: number;
}

/** An attendee's registration with those whom they bring. The first guest is the attendee. */
export interface Party {
  id: string;
  contactId: string;
  guests: HallGuest[];
}

export interface HallGuest {
  id: string;
  /** Of somebody whom the event knows. */
  contactId: string | null;
  /** As the attendee wrote them. Null where those of the event's directory hold. */
  names: GuestNames | null;
  order: number;
  tableId: string | null;
}

export interface GuestNames {
  Title: string;
  FirstName: string;
  LastName: string;
  Position: string;
  Organization: string;
}

export interface Invitation {
  id: string;
  tableId: string;
  /** Parties. */
  from: string;
  to: string;
  notes: string;
  answer: string;
  status: 'Pending' | 'Accepted' | 'Declined' | 'Canceled';
}

export const guestsOf = ({ parties }: Hall) => parties.flatMap(({ guests }) => guests);

/** Asked for each table of a list, in a hall of thousands. */
export function seatedAt({ parties }: Hall, tableId: string) {
  const seated: HallGuest[] = [];
  for (const { guests } of parties) for (const guest of guests) if (guest.tableId === tableId) seated.push(guest);
  return seated;
}

export const freeSeatsAt = (hall: Hall, { id, seats }: HallTable) => seats - seatedAt(hall, id).length;

/** Those at which the guests sit, in the order of the hall. */
export const tablesOf = ({ tables }: Hall, guests: readonly HallGuest[]) =>
  tables.filter(({ id }) => guests.some(({ tableId }) => tableId === id));
