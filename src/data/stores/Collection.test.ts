/*
 * Checks the order, paging, search and filters of a collection on five people whose ids, joined
 * into one string, tell what shows. Each collection test starts with a new collection in groups by
 * the name's first letter, three records to a page. `shown` writes each group as its heading, a
 * colon and its ids.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { arrange } from './arrange';
import { Collection } from './Collection';

interface Person {
  Id: string;
  Name: string | null;
  Company?: string;
  Rank?: number;
}

const people: Person[] = [
  { Id: '1', Name: 'Bea', Company: 'Lumen (North)', Rank: 10 },
  { Id: '2', Name: 'Ann Lee', Company: 'Harbour', Rank: 9 },
  { Id: '3', Name: null, Company: 'Lumen', Rank: 9 },
  { Id: '4', Name: 'bo', Rank: 2 },
  { Id: '5', Name: 'Al', Company: 'a.b' },
];
const ids = (records: readonly Person[]) => records.map(({ Id }) => Id).join('');

describe('sorting', () => {
  // Ranks 2, 9, 9 and 10 would begin with 10 if they were compared as texts. Records 2 and 3 share
  // rank 9 and keep their order in both directions, until the name decides and puts 3, which has
  // none, first.
  it.each([
    ['numbers by value, what has none first', ['Rank'], '54231'],
    ['from the highest down, equals as they came', ['-Rank'], '12345'],
    ['texts by character code', ['Name'], '35214'],
    ['by the second member where the first is equal', ['Rank', 'Name'], '54321'],
  ] as const)('%s', (_, sort, order) => {
    expect(arrange(people, { sort }).map(({ items }) => ids(items))).toEqual([order]);
  });
});

describe('a collection', () => {
  let collection: Collection<Person>;
  const shown = () => collection.groups.value.map(({ heading, items }) => `${heading}:${ids(items)}`).join(' ');

  beforeEach(() => {
    collection = new Collection<Person>({
      sort: ['Name'],
      group: { heading: ({ Name }) => Name?.[0] ?? '', by: 'Name' },
      searched: ['Name', 'Company'],
      pageSize: 3,
    });
    collection.replace(people);
  });

  // By name the order is 3, 5, 2, 1, 4, with capitals before small letters, so B and b are
  // separate groups. The third page would begin after six records, and there are five.
  it('cuts pages in the order in which they show, so that a later one only adds to the end', () => {
    expect(shown()).toBe(':3 A:52');
    collection.nextPage();
    expect(shown()).toBe(':3 A:52 B:1 b:4');
    collection.nextPage();
    expect(shown()).toBe(':3 A:52 B:1 b:4');
  });

  // The words of a search may lie in different members, as "LEE" in the name and "harb" in the
  // company. Signs such as the bracket and the dot stand for themselves.
  it.each([
    ['lumen', ':3 B:1'],
    ['LEE harb', 'A:2'],
    ['(', 'B:1'],
    ['a.b', 'A:5'],
    ['nobody', ''],
    [' ann  lee ', 'A:2'],
    ['', ':3 A:52'],
    [' ', ':3 A:52'],
  ])('finds %j', (text, found) => {
    collection.search(text);
    expect(shown()).toBe(found);
  });

  // Four records hold a "b", in the name or the company. With the limit still at two pages, the
  // fourth, "bo", would show as well.
  it('begins a search at the first page', () => {
    collection.nextPage();
    collection.search('b');
    expect(shown()).toBe('A:52 B:1');
  });

  it('can be arranged anew, from the first page on', () => {
    collection.search('l');
    collection.nextPage();
    // The grouping member sorts before `sort` does: 3 comes before 1, because "Lumen" precedes
    // "Lumen (North)", although 1 has the higher rank.
    collection.arrange({ sort: ['-Rank'], group: { heading: ({ Company }) => Company?.[0] ?? '', by: 'Company' } });
    expect(shown()).toBe('H:2 L:31');
    collection.search('');
    expect(shown()).toBe(':4 H:2 L:3');
  });

  it('keeps its filters when its records are replaced, each until another of the same name', () => {
    collection.filter('company', ({ Company }) => Company !== undefined);
    collection.filter('rank', ({ Rank }) => Rank === 9);
    // The new order of arrival doesn't show, as all names differ.
    collection.replace(people.toReversed());
    expect(shown()).toBe(':3 A:2');
    collection.filter('rank', ({ Rank }) => Rank === 10);
    expect(shown()).toBe('B:1');
    collection.filter('rank', null);
    expect(shown()).toBe(':3 A:52');
  });

  it('replaces a changed record and leaves the others the same', () => {
    collection.update('2', { Name: 'Zoe' });
    collection.nextPage();
    expect(shown()).toBe(':3 A:5 B:1 Z:2 b:4');
    // The same object, not merely an equal one: an update copies only the record that it changes.
    expect(collection.records[0]).toBe(people[0]);
    expect(people[1]?.Name).toBe('Ann Lee');
  });
});
