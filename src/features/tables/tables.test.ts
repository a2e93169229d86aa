/*
 * Checks the names of tables and what follows from an allocation: when seats may be chosen, who
 * sits where, and whether two registrants can invite or join each other. The naming cases run one
 * table through four functions, since each place has its own rule. The seating cases share one
 * allocation with five guests and four chairs.
 */
import { expect, it } from 'vitest';
import type { Table, TableAllocation } from '../../data/records/tables';
import { guestsAt, isChoiceOpen, neighboursAt, seatRowsOf, togetherWith } from './seats';
import { choiceLabel, guestRowLabel, placeLabel, rowLabel, tableTitle } from './tableNames';

const named = (Name: string | null, number: number): Table => ({ Id: `${number}`, Name, Number: number });

// A name of "12" on table 3 shows the difference: rows compare the name with the number and keep
// "12", while the title puts the word before any numeric name.
it.each<[table: Table, row: string, guestRow: string, title: string, choice: string]>([
  [named('7', 7), 'Table 7', '7', 'Table 7', '7'],
  [named(null, 12), 'Table 12', 'Table 12', 'Table 12', 'Table 12'],
  [named('12', 3), '12', '12', 'Table 12', '12'],
  [named('Riverside', 1), 'Riverside', 'Riverside', 'Riverside', 'Riverside'],
  [
    named('Grand Ballroom Table One', 1),
    'Grand Ballroom...',
    'Grand Ballroom...',
    'Grand Ballroom Table One',
    'Grand Ballroom Table One',
  ],
])('%j has its name in each place', (table, ...names) => {
  expect([rowLabel, guestRowLabel, tableTitle, choiceLabel].map((nameOf) => nameOf(table))).toEqual(names);
});

it('knows a name that is only the number again, also when it is sent as a number', () => {
  expect(rowLabel(JSON.parse('{ "Name": 7, "Number": 7 }'))).toBe('Table 7');
});

// The empty name stays empty, although Number('') is 0, because blank names are not taken as
// numeric.
it('says "Table" before the number of a person’s table only', () => {
  expect(['12', 'Top table', ''].map(placeLabel)).toEqual(['Table 12', 'Top table', '']);
});

// Both bounds belong to the period, so 100 to 100 is open at 100. A bound of 0 means none, and a
// selection of null counts as closed.
it.each([
  [true, 0, 0, true],
  [true, 100, 100, true],
  [true, 101, 0, false],
  [true, 0, 99, false],
  [null, 0, 0, false],
])('with selection %s from %s to %s, seats are chosen at 100: %s', (AllowTableSelection, from, to, expected) => {
  const bounds = { EventTimeZoneAllowTableSelectionFromDate: from, EventTimeZoneAllowTableSelectionToDate: to };
  expect(isChoiceOpen({ Id: '', AllowTableSelection, ...bounds }, 100)).toBe(expected);
});

/** Four of five sit: three at A, where Zoe sits too, and one at B. */
const allocation: TableAllocation = {
  Id: 'dinner',
  Guests: ['1', '2', '3', '4', '5'].map((Id) => ({ Id })),
  ChairAllocations: ['A', 'A', 'B', 'A'].map((TableId, index) => ({
    Id: `${index}`,
    TableId,
    GuestId: `${index + 1}`,
  })),
  Tables: [
    { Id: 'A', Name: '7', Guests: [{ Id: '1' }, { Id: 'Zoe' }] },
    { Id: 'B', Name: null, Number: 2 },
  ],
};

it('knows who of a registration sits where', () => {
  // Guest 5 has no chair and is therefore found under null.
  const idsAt = (tableId: string | null) => guestsAt(allocation, tableId).map(({ Id }) => Id);
  expect([idsAt('A'), idsAt('B'), idsAt(null)]).toEqual([['1', '2', '4'], ['3'], ['5']]);
  expect(neighboursAt(allocation, 'A')).toEqual([{ Id: 'Zoe' }]);
  expect(seatRowsOf(allocation).map(({ Name, Seats }) => [Name, Seats])).toEqual([
    ['Table 7', 3],
    ['Table 2', 1],
  ]);
});

// Having tables of one's own decides first: then an unseated registrant can be invited and a
// seated one is left alone. Without any, a seated one can be joined if a table has a free chair.
it.each([
  ['invites who has no seat', allocation, {}, 'invite'],
  [
    'leaves those alone who sit elsewhere',
    allocation,
    { TableId: 'C', Tables: [{ Id: 'C', Available: 2 }] },
    undefined,
  ],
  ['joins who has a free chair beside them', { Id: '' }, { TableId: 'C', Tables: [{ Id: 'C', Available: 2 }] }, 'join'],
  ['joins nobody at a full table', { Id: '' }, { TableId: 'C', Tables: [{ Id: 'C', Available: 0 }] }, undefined],
])('%s', (_, own, registrant, way) => {
  expect(togetherWith(own, { Id: 'other', ...registrant })?.way).toBe(way);
});
