/*
 * Checks the pure rules of tickets and guests without a page or a store: steps between the limits,
 * the time of sale, totals by currency, the guests as they are sent, and e-mail addresses. Most
 * cases sit in tables whose last column is the expected result.
 */
import { expect, it } from 'vitest';
import { type GuestTexts, isEmail, toGuest } from './guests';
import { countAfter, formatAmounts, isOnSale, totalOf } from './tickets';

// Where the least exceeds the most, as in 5 and 2, the first step still goes to 5, because only
// the count before the step is compared with the most. A missing most counts as 0, so nothing can
// be added.
it.each<[least: number | null, most: number | null, count: number, step: 1 | -1, after: number]>([
  [3, 10, 0, 1, 3],
  [3, 10, 3, -1, 0],
  [3, 10, 4, -1, 3],
  [3, 10, 10, 1, 10],
  [3, 10, 0, -1, 0],
  [5, 2, 0, 1, 5],
  [null, 2, 0, 1, 1],
  [null, 2, 0, -1, 0],
  [2, null, 0, 1, 0],
])('from %s to %s tickets, %i and %i make %i', (MinimumTicketCount, MaximumTicketCount, count, step, after) => {
  expect(countAfter({ Id: '', MinimumTicketCount, MaximumTicketCount }, count, step)).toBe(after);
});

// Judged at time 100. Both limits belong to the sale, and a limit of 0 means none.
it.each([
  [{ EventTimeZoneVisibleFrom: 0, EventTimeZoneVisibleTo: 0 }, true],
  [{ EventTimeZoneVisibleFrom: 100, EventTimeZoneVisibleTo: 100 }, true],
  [{ EventTimeZoneVisibleFrom: 101 }, false],
  [{ EventTimeZoneVisibleTo: 99 }, false],
  [{ HasNoCurrencyEnabled: true }, false],
  [{ FunctionId: null }, false],
])('%j is on sale: %s', (members, expected) => {
  expect(isOnSale({ Id: '', FunctionId: 'dinner', ...members }, 100)).toBe(expected);
});

it('sums each currency that was chosen, and only what is to be paid', () => {
  const choice = (count: number, Amount: number, CurrencyCode: string, PaymentStatus = 1) => ({
    count,
    item: { Id: '', Amount, CurrencyCode, PaymentStatus },
  });
  // GBP comes to 2 × 617.25 = 1,234.50; the fee with status 0 adds its ticket but no money. The
  // unchosen USD row adds no currency, and the tickets are 2 + 1 + 3 = 6.
  const total = totalOf([
    choice(2, 617.25, 'GBP'),
    choice(1, 9, 'GBP', 0),
    choice(3, 0.1, 'EUR', 256),
    choice(0, 5, 'USD'),
  ]);
  expect([total.tickets, formatAmounts(total)]).toEqual([6, '1,234.50 GBP + 0.30 EUR']);
});

// An empty text counts as nothing typed, so the attendee's details step in. A single real text,
// such as "Bo", switches that off for all fields of the guest.
it.each<[GuestTexts, number, string[]]>([
  [{}, 0, ['Ida', 'Studio', '', 'ida@example.com']],
  [{ FirstName: '' }, 1, ['Ida (Guest)', 'Studio (Guest)', '', '']],
  [{ FirstName: 'Bo' }, 0, ['Bo', '', '', '']],
  [{ Organization: 'Mill', Position: 'Miller', Email: 'bo@example.com ' }, 1, ['', 'Mill', 'Miller', 'bo@example.com']],
])('the texts %j of guest %i', (texts, order, expected) => {
  const attendee = { FirstName: 'Ida', Organization: 'Studio', Position: null, Email: 'ida@example.com' };
  const { FirstName, Organization, Position, Email } = toGuest(texts, order, attendee);
  expect([FirstName, Organization, Position, Email]).toEqual(expected);
});

it.each([
  ['a_b.c-d@x.y-z.info', true],
  ['a@b.co', true],
  ["o'neil+dinner@calle.studio", true],
  ['grüße@bücher.example', true],
  ['a@b..com', false],
  ['a@b@c.com', false],
  ['a@b', false],
  ['a b@c.com', false],
  ['a@b.com\n', false],
])('%j is an e-mail address: %s', (text, answer) => {
  expect(isEmail(text)).toBe(answer);
});
