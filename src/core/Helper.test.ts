/*
 * Holds the id, address, e-mail, initials and agenda functions of `Helper` to tables of inputs and
 * answers. They need no configuration, so nothing is set up or cleared between cases.
 */
import { describe, expect, it } from 'vitest';
import * as Helper from './Helper';

describe('ids', () => {
  it('are random and of the form that the platform uses', () => {
    const ids = Array.from({ length: 1000 }, Helper.guid);
    expect(new Set(ids).size).toBe(ids.length);
    for (const id of ids) expect(id).toMatch(/^[\da-f]{8}-([\da-f]{4}-){3}[\da-f]{12}$/);
  });

  // Trailing f digits turn to 0 and the digit before them goes up by one, across hyphens too: in
  // "…0ff" the 0 becomes 1, giving "…100". An id of nothing but f has no digit to raise and wraps
  // round to zeros.
  it.each([
    ['7b1e0000-0000-0000-0000-000000000009', '7b1e0000-0000-0000-0000-00000000000a'],
    ['7b1e0000-0000-0000-0000-0000000000ff', '7b1e0000-0000-0000-0000-000000000100'],
    ['0000000f-ffff-ffff-ffff-ffffffffffff', '00000010-0000-0000-0000-000000000000'],
    ['ffffffff-ffff-ffff-ffff-ffffffffffff', '00000000-0000-0000-0000-000000000000'],
  ])('%s is followed by %s', (id, next) => {
    expect(Helper.nextGuid(id)).toBe(next);
  });
});

describe('addresses', () => {
  // A parameter in the middle or at the front leaves its leading separator to the one that
  // follows; the last one takes it along.
  it.each([
    ['?appCode=X', ''],
    ['?a=1&appCode=X#f', '?a=1#f'],
    ['?appCode=X&a=1', '?a=1'],
    ['?a=1&appCode=&b=2#appCode=Y', '?a=1&b=2#appCode=Y'],
    ['?myappCode=X', '?myappCode=X'],
  ])('%s without its code is %s', (url, rest) => {
    expect(Helper.removeParameterFromUrl(`https://a.example/${url}`, 'appCode')).toBe(`https://a.example/${rest}`);
  });

  // The ending has two to four letters, which rules out "museum" with six.
  it.each([
    ['a_b.c-d@x.y-z.info', true],
    ['a@b.co', true],
    ['a@b.museum', false],
    ['a@b', false],
    ['a b@c.com', false],
    ['a@b.com\n', false],
  ])('%j is an e-mail address: %s', (text, answer) => {
    expect(Helper.isEmail(text)).toBe(answer);
  });
});

it('takes initials from whole characters and from what names there are', () => {
  // The first character takes two UTF-16 units, so an index or `charAt` would cut it in half.
  const initials = [{ FirstName: '𠮷田', LastName: 'de Vries' }, { FirstName: 'Ada', LastName: null }, {}];
  expect(initials.map(Helper.getAnyContactInitials)).toEqual(['𠮷d', 'A', '']);
});

it('admits the agenda types that a my-agenda shows', () => {
  // "HotelCheckout" is looked up as "Accommodation", while "Heading" has no such entry and stands
  // for itself. An empty list admits nothing; a missing one admits everything.
  const admitted = (shown: string[] | undefined, type: string) => Helper.canShowAgendaType(shown, type);
  expect(admitted(['Accommodation'], 'HotelCheckout')).toBe(true);
  expect(admitted(['Travel'], 'HotelCheckout')).toBe(false);
  expect(admitted(['Heading'], 'Heading')).toBe(true);
  expect(admitted([], 'Heading')).toBe(false);
  expect(admitted(undefined, 'Heading')).toBe(true);
});
