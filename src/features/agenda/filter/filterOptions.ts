import { getMessage } from '../../../core/app';
import { readsDeviceTime } from '../../../core/time/DateHelper';
import { getFormattedDateString } from '../../../core/time/EventDates';
import type { Agenda } from '../../../data/records/agenda';
import type { FilterOption, FilterValues } from '../../../subjects/filters/fields';
import { dayLabel, dayOf } from '../../../subjects/selectors/days';

/** In the order in which the platform's own tools list them. */
export const FILTERS = ['search', 'type', 'track', 'searchDate', 'time', 'keyword'] as const;
export type FilterName = (typeof FILTERS)[number];

/** What each field of the filter holds; the empty text for "All". */
export type AgendaFilter = Required<FilterValues<FilterName>>;
export const NO_FILTER: AgendaFilter = { search: '', type: '', track: '', searchDate: '', time: '', keyword: '' };

export type FilterOptions = Readonly<Record<Exclude<FilterName, 'search'>, FilterOption[]>>;

/** What these items can be filtered by. */
export function optionsOf(items: readonly Agenda[]): FilterOptions {
  const typed = items.filter(({ AgendaType }) => AgendaType === 'Session' || AgendaType === 'Function');
  return {
    type: sorted(typed.map((item) => ({ text: item.AgendaTypeName ?? '', value: item.AgendaType ?? '' }))),
    track: sorted(items.flatMap(tracksOf)),
    keyword: sorted(items.flatMap(({ Keywords }) => Keywords ?? []).map(({ Name, Id }) => ({ text: Name, value: Id }))),
    searchDate: daysIn(items).map(dayOption),
    time: [
      { text: getMessage('Morning', 'Morning'), value: '#morning#' },
      { text: getMessage('Afternoon', 'Afternoon'), value: '#afternoon#' },
      { text: getMessage('Evening', 'Evening'), value: '#evening#' },
    ],
  };
}

function tracksOf({ Track, TrackName, TrackHeadings }: Agenda): FilterOption[] {
  if (!Track) return [];
  const tracks = TrackHeadings ?? [{ Name: TrackName ?? '', Track }];
  return tracks.map((track) => ({ text: track.Name, value: marked(track.Track) }));
}

/** One item of each day, in the order of the days. */
function daysIn(items: readonly Agenda[]) {
  const days = new Map(items.map((item) => [item.DateString, item]));
  return [...days.values()].filter(({ DateString }) => DateString).sort((a, b) => dayOf(a).localeCompare(dayOf(b)));
}

function dayOption(item: Agenda): FilterOption {
  const text = readsDeviceTime() ? dayLabel(dayOf(item)) : getFormattedDateString(item.DateString ?? '');
  return { text, value: marked(item.DateString) };
}

/** The marks on both sides keep track 12 apart from track 123. */
export const marked = (value: unknown) => `#${value}#`;

const keyOf = ({ text, value }: FilterOption) => `${text}|${value}`;

function sorted(options: FilterOption[]) {
  const distinct = new Map(options.filter(({ text }) => text?.trim()).map((option) => [keyOf(option), option]));
  return [...distinct.values()].sort((a, b) => (keyOf(a) < keyOf(b) ? -1 : 1));
}

/** A chosen value that is no longer offered counts as "All". */
export function keepOffered(values: AgendaFilter, options: FilterOptions) {
  const isOffered = (name: FilterName) =>
    name === 'search' || options[name].some(({ value }) => value === values[name]);
  return Object.fromEntries(FILTERS.map((name) => [name, isOffered(name) ? values[name] : ''])) as AgendaFilter;
}
