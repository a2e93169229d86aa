/*
 * Checks the generated event as a whole. One event, fixed at a moment in May, serves the checks of
 * ids, pictures, documents, icons and texts; others are made for awkward times and for a large
 * number of attendees. Some checks search the event's JSON text, which also reaches addresses and
 * icons in deeply nested records. Paths to sources and the icon font are relative, so the tests
 * have to run from the project's root.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { describe, expect, test } from 'vitest';
import { programmeOf } from '../features/programme/programmeOf';
import { demoEvent } from './demoEvent';
import type { AgendaItem } from './programme/agenda';

const ORIGIN = 'http://event.test';
const MINUTE = 60_000;
const NOON = Date.parse('2025-05-14T10:00:00Z');

const event = demoEvent({ origin: ORIGIN, now: NOON });
const publishedText = JSON.stringify([event.configuration, event.componentData, event.attendees, event.accounts]);

describe('at any moment', () => {
  // The time is in UTC, followed by the offset in hours expected at that moment. On 30 March,
  // 00:30 UTC is half an hour before the change, so the offset is still 1.
  test.each([
    ['in the middle of a day', '2025-05-14T10:00:00Z', 2],
    ['deep in the night', '2025-01-20T02:12:34Z', 1],
    ['a minute before midnight', '2025-12-31T22:59:00Z', 1],
    ['on the day on which summer time begins', '2025-03-30T00:30:00Z', 1],
  ])('%s somebody is on stage and the next pair begins within minutes', (_name, time, offsetInHours) => {
    const now = Date.parse(time);
    const content = demoEvent({ origin: ORIGIN, now });
    const agenda = programmeOf(content);
    // The start counts and the end doesn't, so of two items back to back only the later one is on
    // at the moment between them.
    const isOn = (item: AgendaItem) => item.EventTimeZoneStartDate <= now && now < item.EventTimeZoneEndDate;
    const beginsSoon = ({ EventTimeZoneStartDate: start }: AgendaItem) => now < start && start <= now + 10 * MINUTE;
    expect(agenda.filter((item) => item.AgendaType === 'Session' && isOn(item))).not.toHaveLength(0);
    expect(agenda.filter(beginsSoon)).not.toHaveLength(0);
    expect(new Set(agenda.map((item) => item.Date)).size).toBe(3);
    expect(content.configuration.MobileAppPreferences.EventTimeZoneMilliseconds).toBe(offsetInHours * 60 * MINUTE);
  });
});

test('no list holds an id twice, and sessions have one id for both their names', () => {
  for (const records of [...Object.values(event.componentData), event.configuration.MobileAppComponents]) {
    if (!Array.isArray(records)) continue;
    const ids = records.map((record) => record.Id);
    expect(new Set(ids).size).toBe(records.length);
  }
  for (const { Id, AgendaItemId } of programmeOf(event)) {
    expect(Id).toBe(AgendaItemId);
    expect(Id).toBe(Id.toLowerCase());
  }
});

test('every picture and document that the event names can be had', () => {
  // Without a match, match() returns null and the set is empty. The minimum below then fails,
  // where the search for missing files alone would pass.
  const named = new Set(publishedText.match(/(?<=event\.test\/)(pictures|documents)\/[\w./-]+/g));
  expect(named.size).toBeGreaterThan(100);
  const missing = [...named].filter((address) => {
    const path = address.slice(address.indexOf('/') + 1);
    return !(address.startsWith('pictures/') ? event.picture(path) : event.document?.(path));
  });
  expect(missing).toEqual([]);
});

test('every icon exists in the icon font', () => {
  const font = readFileSync('node_modules/@fortawesome/fontawesome-free/css/all.css', 'utf8');
  const icons = new Set(publishedText.match(/(?<=")fa[sbr]? fa-[\w-]+(?=")/g));
  expect([...icons].filter((icon) => !font.includes(`.${icon.split(' ')[1]}:before`))).toEqual([]);
});

test('the event has each text that the app asks for without one of its own', () => {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter((file) => /\.tsx?$/.test(file));
  const sources = files.map((file) => readFileSync(`src/${file}`, 'utf8'));
  // Only calls whose single argument is a quoted key match. A second argument puts a comma where
  // the pattern wants the bracket.
  const keys = sources.flatMap((text) => text.match(/(?<=getMessage\(')\w+(?='\))/g) ?? []);
  const texts = event.configuration.Messages ?? {};
  expect(keys.filter((key) => !texts[key])).toEqual([]);
});

test('five thousand attendees are made in less than a second', () => {
  const start = process.cpuUsage(); // not the clock: other tests keep the processor busy
  expect(demoEvent({ origin: ORIGIN, now: NOON, attendees: 5000 }).attendees).toHaveLength(5000);
  const { user, system } = process.cpuUsage(start);
  // cpuUsage() counts microseconds, so dividing by 1000 gives milliseconds: 400,000 becomes 400.
  expect((user + system) / 1000).toBeLessThan(1000);
});
