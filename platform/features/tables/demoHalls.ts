/*
 * Builds the halls that an event starts with from three descriptions, each used only if the
 * programme has its function. For each one, hallOf creates the parties named in the description,
 * lets the other attendees fill up the tables and adds the invitations last. Guests, invitations
 * and tables refer to each other by ids made from names and numbers, so a name must be spelled the
 * same way wherever it is used.
 */
import type { DirectoryEntry, EventContent } from '../../EventContent';
import { agendaItemIdOf, contactIdOf, idOf } from '../../event/ids';
import { ACCOUNT_HOLDERS } from '../../event/people/accounts';
import { splitName } from '../../event/people/Person';
import type { AgendaItem } from '../../event/programme/agenda';
import { programmeOf } from '../programme/programmeOf';
import { freeSeatsAt, guestsOf, type Hall, type HallTable, type Invitation, type Party } from './Hall';

interface Demo {
  /** The function's name in the programme. */
  name: string;
  tables: Omit<HallTable, 'id'>[];
  /** How many seats the others leave free, table by table, and from the start again. */
  leftFree: number[];
  /** The parties of those who can sign in. */
  parties: DemoParty[];
  choice: (item: AgendaItem) => Hall['choice'];
  hasNamesOfContacts?: boolean;
  invitations?: DemoInvitation[];
}

interface DemoInvitation {
  from: string;
  to: string;
  table: number;
  notes: string;
}

interface DemoParty {
  host: string;
  /** The number of the host's table. */
  table?: number;
  brings?: { name: string; table?: number }[];
}

const { ida, mateo, greta, noor } = ACCOUNT_HOLDERS;
const SIGNING_IN = Object.values(ACCOUNT_HOLDERS).map(({ name }) => contactIdOf(name));
const NEIGHBOUR = 'Femke Postma';

const ALWAYS_OPEN = () => ({ isAllowed: true, from: 0, to: 0 });
const untilItBegins = ({ EventTimeZoneStartDate: to }: AgendaItem) => ({ isAllowed: true, from: 0, to });

const table = (number: number, seats: number, name: string | null = null) => ({ number, seats, name });

/**
 * One figure of leftFree for each of the twelve tables. Table 9 is to keep 8 of 8 seats free and
 * table 12 all 12, so the others leave both empty.
 */
const DINNER: Demo = {
  name: 'Canopy Dinner',
  tables: [
    table(1, 8, 'Linden'),
    table(2, 8, 'Rowan'),
    table(3, 8, 'Under the Oldest Palm in Denmark'),
    table(4, 6),
    table(5, 8, 'Hazel'),
    table(6, 8, '6'),
    table(7, 10, 'Beside the Fountain'),
    table(8, 4, 'Fig'),
    table(9, 8),
    table(10, 8, 'Magnolia'),
    table(11, 8),
    table(12, 12, 'The Long One'),
  ],
  leftFree: [1, 1, 0, 2, 0, 4, 0, 1, 8, 3, 5, 12],
  parties: [
    {
      host: ida.name,
      table: 1,
      brings: [{ name: 'Asger Bruun', table: 1 }, { name: 'Liv Bruun' }],
    },
    { host: mateo.name },
    { host: greta.name, brings: [{ name: noor.name }] },
    { host: NEIGHBOUR, table: 2 },
  ],
  choice: ALWAYS_OPEN,
  invitations: [{ from: NEIGHBOUR, to: mateo.name, table: 2, notes: 'Come and tell us about the oranges.' }],
};

/**
 * Seven figures for eighty tables: table 8 starts again with the first. Tables 3, 5 and 7 keep all
 * four seats free.
 */
const BREAKFAST: Demo = {
  name: 'Breakfast at Eighty Tables',
  tables: Array.from({ length: 80 }, (_, index) => table(index + 1, 4)),
  leftFree: [0, 2, 4, 1, 4, 3, 4],
  parties: [{ host: ida.name, brings: [{ name: noor.name }] }, { host: mateo.name }, { host: greta.name }],
  choice: untilItBegins,
  hasNamesOfContacts: true,
};

const SUPPER: Demo = {
  name: 'Welcome Supper on the Quay',
  tables: Array.from({ length: 10 }, (_, index) =>
    table(index + 1, 12, `Metre ${index * 12 + 1} to ${index * 12 + 12}`),
  ),
  leftFree: [2],
  parties: [{ host: ida.name, table: 3, brings: [{ name: mateo.name, table: 3 }] }],
  choice: untilItBegins,
  hasNamesOfContacts: true,
};

/** Halls in which the others have sat down already. A function that the programme lacks has none. */
export function demoHalls(content: EventContent): Hall[] {
  const programme = programmeOf(content);
  return [DINNER, BREAKFAST, SUPPER].flatMap((demo) => {
    const item = programme.find(({ AgendaItemId }) => AgendaItemId === agendaItemIdOf(demo.name));
    return item ? [hallOf(demo, item, content.attendees)] : [];
  });
}

function hallOf(demo: Demo, item: AgendaItem, attendees: DirectoryEntry[]): Hall {
  const hall: Hall = {
    id: item.AgendaItemId,
    tables: demo.tables.map((table) => ({ ...table, id: tableIdOf(demo, table.number) })),
    parties: demo.parties.map((party) => partyOf(demo, party)),
    invitations: [],
    choice: demo.choice(item),
    hasNamesOfContacts: demo.hasNamesOfContacts ?? false,
  };
  // Keeps those named in the description from getting a second party. People who can sign in are
  // left out even where it does not name them, so they have no registration in that hall.
  const known = new Set([...guestsOf(hall).map(({ contactId }) => contactId), ...SIGNING_IN]);
  const others = attendees.filter(({ ContactId }) => !known.has(ContactId));
  // Must come after the named parties are in the hall, because their seats are counted before the
  // rest is filled.
  seatOthers(hall, demo, others.map(otherParty(demo)));
  hall.invitations = (demo.invitations ?? []).map((invitation) => invitationOf(demo, invitation));
  return hall;
}

/** Fills the tables one after the other. Who comes last has no seat yet. */
function seatOthers(hall: Hall, { leftFree }: Demo, parties: Party[]) {
  const waiting = [...parties];
  for (const [position, table] of hall.tables.entries()) {
    // Table 1 of the dinner has 8 seats, two of them taken by named guests, and is to leave 1
    // free: 8 - 2 - 1 = 5 to fill. Zero or less skips the loop.
    let free = freeSeatsAt(hall, table) - (leftFree[position % leftFree.length] ?? 0);
    while (free > 0) {
      // Takes the first party that still fits: with one seat left, a pair is passed over for the
      // next single guest. When nobody fits, the table keeps more seats free than planned.
      const next = waiting.findIndex(({ guests }) => guests.length <= free);
      const [party] = next < 0 ? [] : waiting.splice(next, 1);
      if (!party) break;
      for (const guest of party.guests) guest.tableId = table.id;
      free -= party.guests.length;
    }
  }
  hall.parties.push(...parties);
}

const tableIdOf = ({ name }: Demo, number: number | undefined) => idOf(`table ${number} of ${name}`);
const partyIdOf = ({ name }: Demo, host: string) => idOf(`registration of ${host} for ${name}`);

function partyOf(demo: Demo, { host, table, brings = [] }: DemoParty): Party {
  const id = partyIdOf(demo, host);
  const guests = [{ name: host, table }, ...brings].map(({ name, table }, order) => {
    // A known guest gets a contact id and null names, an unknown one the reverse. At the dinner
    // Ida's guests are unknown, while the one whom Greta brings is known, being able to sign in.
    const isKnown = order === 0 || demo.hasNamesOfContacts || SIGNING_IN.includes(contactIdOf(name));
    return {
      id: `${id}-${order}`,
      contactId: isKnown ? contactIdOf(name) : null,
      names: isKnown ? null : { Title: '', ...splitName(name), Position: '', Organization: '' },
      order,
      tableId: table ? tableIdOf(demo, table) : null,
    };
  });
  return { id, contactId: contactIdOf(host), guests };
}

const BRINGS_SOMEBODY = 4;

/**
 * Every fourth attendee from the second on, at index 1, 5, 9, brings one guest. That guest is
 * nobody's contact, so hasNamesOfContacts is switched off to keep them as a plain name.
 */
const otherParty =
  (demo: Demo) =>
  ({ DisplayName: host }: DirectoryEntry, index: number) =>
    partyOf(
      { ...demo, hasNamesOfContacts: false },
      { host, brings: index % BRINGS_SOMEBODY === 1 ? [{ name: `Guest of ${host}` }] : [] },
    );

function invitationOf(demo: Demo, { from, to, table, notes }: DemoInvitation): Invitation {
  const sides = { from: partyIdOf(demo, from), to: partyIdOf(demo, to) };
  // Made from both sides, so a demo can hold one invitation from a given party to another.
  const id = idOf(`invitation from ${sides.from} to ${sides.to}`);
  return { id, ...sides, tableId: tableIdOf(demo, table), notes, answer: '', status: 'Pending' };
}
