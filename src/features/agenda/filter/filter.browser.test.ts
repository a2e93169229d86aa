/*
 * Checks the agenda filter against four small items: which of them a set of values lets through,
 * which options they yield, and what becomes of a choice that is not on offer. Both groups of
 * tests share the items, so a change to one item can shift what either group expects.
 */
import { describe, expect, it } from 'vitest';
import type { Agenda } from '../../../data/records/agenda';
import { type AgendaFilter, keepOffered, NO_FILTER, optionsOf } from './filterOptions';
import { matches } from './matches';

const track = (Track: number, Name: string) => ({ Track, Name });

/**
 * The odd values are there on purpose. 'roots' has a TrackName that its TrackHeadings must
 * override, and starts at '0000', which has to count as morning and not as a missing time. Track
 * 123 of 'walk' must not answer to '#12#'. 'note' has no day, time or track, so filters on these
 * must drop it.
 */
const items: Agenda[] = [
  {
    Id: 'roots',
    AgendaType: 'Session',
    AgendaTypeName: 'Talk',
    Name: 'Roots (and pipes)',
    Track: 12,
    TrackName: 'not offered',
    TrackHeadings: [track(12, 'Soil'), track(3, 'Rain')],
    Keywords: [{ Id: 'k1', Name: 'Data' }],
    Date: '2026-05-14',
    DateString: 'Thursday',
    StartTime: '0000',
  },
  {
    Id: 'lunch',
    AgendaType: 'BreakActivity',
    AgendaTypeName: 'Break',
    Name: 'Lunch',
    Overview: 'After the first session',
    Details: '<p><a href="/menu">Soup</a> &amp; bread</p><p>and tea</p>',
    Date: '2026-05-14',
    DateString: 'Thursday',
    StartTime: '1200',
  },
  {
    Id: 'walk',
    AgendaType: 'Function',
    AgendaTypeName: 'Outing',
    Name: 'Walk',
    Track: 123,
    TrackName: 'Rain',
    Date: '2026-05-15',
    DateString: 'Friday',
    StartTime: '1800',
    SessionRoles: [{ Id: 'r', SessionSpeakers: [{ Id: 's', FirstName: 'Cormac', LastName: 'Byrne' }] }],
  },
  { Id: 'note', AgendaType: 'Information', Name: 'Doors' },
];

describe('a filter', () => {
  // Each row holds the fields that differ from NO_FILTER and the ids expected, in the order of the
  // items; the empty text means that nothing is found. 'href', 'k1', '12' and 'null' must find
  // nothing, since markup, ids, track numbers, times and missing values are no visible text.
  it.each<[Partial<AgendaFilter>, string]>([
    [{}, 'roots lunch walk note'],
    [{ search: '(' }, 'roots'],
    [{ search: 'SESS' }, 'lunch'],
    [{ search: 'href' }, ''],
    [{ search: 'k1' }, ''],
    [{ search: '12' }, ''],
    [{ search: 'soup & bread' }, 'lunch'],
    [{ search: 'bread and' }, 'lunch'],
    [{ search: 'data' }, 'roots'],
    [{ search: 'rain' }, 'roots walk'],
    [{ search: 'byrne' }, 'walk'],
    [{ search: 'null' }, ''],
    [{ type: 'Session' }, 'roots'],
    [{ track: '#12#' }, 'roots'],
    [{ track: '#3#' }, 'roots'],
    [{ type: 'Function', track: '#3#' }, ''],
    [{ keyword: 'k1' }, 'roots'],
    [{ searchDate: '#Thursday#', time: '#afternoon#' }, 'lunch'],
    [{ time: '#morning#' }, 'roots'],
    [{ time: '#evening#' }, 'walk'],
  ])('%j lets through: %s', (values, expected) => {
    const found = items.filter((item) => matches(item, { ...NO_FILTER, ...values }));
    expect(found.map(({ Id }) => Id).join(' ')).toBe(expected);
  });
});

describe('the fields', () => {
  // The items go in backwards, so the days only come out as Thursday, Friday if optionsOf sorts
  // them itself.
  const options = optionsOf(items.toReversed());

  it('offer what the items have, each once and in order', () => {
    const texts = (name: 'type' | 'track' | 'searchDate') => options[name].map(({ text }) => text).join(' ');
    // Breaks and information give no type to choose, so neither 'Break' nor an empty name appears.
    expect(texts('type')).toBe('Outing Talk');
    expect(texts('track')).toBe('Rain Rain Soil'); // two tracks of one name
    expect(texts('searchDate')).toBe('Thursday Friday');
  });

  it('take a value that is no longer offered for "All"', () => {
    const values = { ...NO_FILTER, search: 'walk', track: '#99#', time: '#evening#' };
    // Only the track is emptied. The search has no options to be checked against, and the three
    // times of day are on offer whatever the items are.
    expect(keepOffered(values, options)).toEqual({ ...values, track: '' });
  });
});
