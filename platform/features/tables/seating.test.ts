/*
 * Checks the seating rules by running moves, invitations and releases on a small hall and
 * comparing who sits where afterwards. The functions change the hall in place and answer null or a
 * refusal, so the tests look at both the answer and the resulting seats. `seated` and `move` keep
 * those checks short.
 */
import { beforeEach, expect, it } from 'vitest';
import { freeSeatsAt, type Hall, type Party, seatedAt } from './Hall';
import { allocate, answer, invite, release, unallocate } from './seats';

let hall: Hall;
let ida: Party;
let mateo: Party;

/**
 * One guest is made for each table given, null meaning no seat, and ids count from 0: ida0, ida1,
 * ida2.
 */
const party = (id: string, ...tables: (string | null)[]): Party => ({
  id,
  contactId: id,
  guests: tables.map((tableId, order) => ({ id: `${id}${order}`, contactId: null, names: null, order, tableId })),
});

/** Linden has one seat left, and Rowan three. */
beforeEach(() => {
  // Tests alter these objects, so each test starts from new ones.
  ida = party('ida', 'linden', 'linden', null);
  mateo = party('mateo', null);
  hall = {
    id: 'dinner',
    tables: [
      { id: 'linden', number: 1, name: 'Linden', seats: 3 },
      { id: 'rowan', number: 2, name: 'Rowan', seats: 3 },
    ],
    parties: [ida, mateo],
    invitations: [],
    choice: { isAllowed: true, from: 0, to: 0 },
    hasNamesOfContacts: false,
  };
});

const seated = () => hall.tables.map(({ id }) => seatedAt(hall, id).map((guest) => guest.id));
/**
 * An empty existingTableId matches guests without a seat, since `allocate` compares it with
 * `tableId ?? ''`.
 */
const move = (party: Party, tableId: string, guestIds: string[], existingTableId = '') =>
  allocate(hall, party, { tableId, guestIds, existingTableId });

it('gives the last chair to one of two', () => {
  // No ids are needed here, as Mateo's party has a single guest.
  expect(move(mateo, 'linden', [])).toBeNull();
  expect(move(ida, 'linden', ['ida2'])).toContain('not enough');
  expect(seated()).toEqual([['ida0', 'ida1', 'mateo0'], []]);
});

// Each row holds a title, the guests, the table they are said to leave and the expected seats;
// null expects a refusal.
it.each([
  ['takes guests along from their table', ['ida0', 'ida1'], 'linden', [[], ['ida0', 'ida1']]],
  ['seats all or nobody', ['ida0', 'ida2'], 'linden', null],
  ['doesn’t move those who have left their table meanwhile', ['ida0'], '', null],
  ['doesn’t guess which of several guests is meant', [], '', null],
  ['moves nobody else’s guests', ['mateo0'], '', null],
])('%s', (_, guestIds, existingTableId, expected) => {
  const before = seated();
  expect(move(ida, 'rowan', guestIds, existingTableId) === null).toBe(expected !== null);
  // After a refusal the seats must equal those from before, which shows that nobody was moved
  // halfway.
  expect(seated()).toEqual(expected ?? before);
});

it('brings an invited party to the table while it has room, and keeps the invitation when it has none', () => {
  expect(invite(hall, ida, mateo, { tableId: 'linden', notes: '' })).toBeNull();
  expect(invite(hall, ida, mateo, { tableId: 'linden', notes: '' })).toContain('invited');
  const [invitation] = hall.invitations;
  if (!invitation) throw new Error('No invitation');
  // Ida's third guest takes the last chair, so the pending invitation can't be accepted until that
  // guest stands up again.
  move(ida, 'linden', ['ida2']);
  expect(answer(hall, ida, invitation, 'Accepted', '')).toContain('other side');
  expect(answer(hall, mateo, invitation, 'Accepted', '')).toContain('not enough');
  // Seating is tried before the status changes, so a refusal leaves the invitation open for the
  // second attempt below.
  expect(invitation.status).toBe('Pending');
  unallocate(hall, ida, { tableId: 'linden', guestIds: ['ida2'] });
  expect(answer(hall, mateo, invitation, 'Accepted', 'Gladly')).toBeNull();
  expect([invitation.status, ...seated()]).toEqual(['Accepted', ['ida0', 'ida1', 'mateo0'], []]);
});

it('calls invitations off when their host leaves the table', () => {
  invite(hall, ida, mateo, { tableId: 'linden', notes: '' });
  release(hall, ida);
  expect(hall.invitations).toMatchObject([{ status: 'Canceled' }]);
  // Mateo never sat down, so releasing Ida's party empties both tables.
  expect(hall.tables.map((table) => freeSeatsAt(hall, table))).toEqual([3, 3]);
});
