/*
 * Decides whether an agenda item passes the filter. Each field that is filled in has its own test
 * in HAS, and an item has to pass them all. The search looks through one lower-case text for each
 * item, which is built when first needed and then kept with the item object. prepareSearch fills
 * the same store ahead of time, so that the first search finds the texts ready.
 */
import { whenIdle } from '../../../core/waiting/whenIdle';
import type { Agenda, SessionSpeaker } from '../../../data/records/agenda';
import { withoutIdleBlanks } from '../../../data/stores/search';
import { searchableText } from '../../../ui/Markup';
import { type AgendaFilter, FILTERS, type FilterName, marked } from './filterOptions';

/** Whether an item has everything that the attendee filters by. */
export function matches(item: Agenda, values: AgendaFilter) {
  // An empty field stands for "All" and is skipped, so NO_FILTER lets everything through.
  return FILTERS.every((name) => !values[name] || HAS[name](item, values[name]));
}

const HAS: Record<FilterName, (item: Agenda, value: string) => boolean> = {
  search: (item, typed) => visibleTextOf(item).includes(typed.toLowerCase()),
  type: ({ AgendaType }, type) => AgendaType === type,
  // An item counts under its own track and under those of its headings: with Track 12 and headings
  // 12 and 3, both '#12#' and '#3#' find it.
  track: (item, track) => [item, ...(item.TrackHeadings ?? [])].some(({ Track }) => marked(Track) === track),
  searchDate: ({ DateString }, day) => marked(DateString) === day,
  time: (item, time) => marked(timeOfDay(item)) === time,
  keyword: ({ Keywords }, id) => Keywords?.some(({ Id }) => Id === id) ?? false,
};

/** Reading hundreds takes time, and records are replaced, never changed. */
const visibleTexts = new WeakMap<Agenda, string>();

function visibleTextOf(item: Agenda) {
  // The line breaks between the texts keep a typed phrase from matching the end of one field
  // together with the start of the next.
  const text = visibleTexts.get(item) ?? textsOf(item).map(withoutIdleBlanks).join('\n').toLowerCase();
  visibleTexts.set(item, text);
  return text;
}

const AT_ONCE = 50;

/** For who is about to search: reads all texts while they type, between the keys. */
export async function prepareSearch(items: readonly Agenda[]) {
  // With 120 items this makes portions of 50, 50 and 20, each after a wait of its own. Texts that
  // a search has already built are taken from the store.
  for (let index = 0; index < items.length; index += AT_ONCE) {
    await whenIdle();
    items.slice(index, index + AT_ONCE).forEach(visibleTextOf);
  }
}

function textsOf({ SessionSpeakers, SessionRoles, TrackHeadings, Keywords, ...item }: Agenda) {
  // As in the options, the names of the headings replace TrackName where there are headings.
  // Without a Track, neither is searched.
  const tracks = TrackHeadings?.map(({ Name }) => Name) ?? [item.TrackName];
  return [
    item.Name,
    item.Location,
    searchableText(item.Overview),
    searchableText(item.Details),
    ...(SessionSpeakers ?? []).flatMap((speaker) => [speaker.PaperTitle, nameOf(speaker)]),
    ...(SessionRoles ?? []).flatMap((role) => role.SessionSpeakers ?? []).map(nameOf),
    item.AgendaTypeName,
    item.DateString,
    ...(item.Track ? tracks : []),
    ...(Keywords ?? []).map(({ Name }) => Name),
  ];
}

const nameOf = ({ FirstName, LastName }: SessionSpeaker) => [FirstName, LastName].join(' ');

const NOON = 1200;
const EVENING = 1800;

function timeOfDay({ StartTime }: Agenda) {
  // Without a start the time becomes '#null#' once marked, which equals none of the offered times.
  // '0000' is not an empty text and goes on to count as morning.
  if (!StartTime) return null;
  // The times are compared as plain numbers: '1159' is morning, '1200' already afternoon, '1800'
  // already evening.
  const start = Number(StartTime);
  if (start < NOON) return 'morning';
  return start < EVENING ? 'afternoon' : 'evening';
}
