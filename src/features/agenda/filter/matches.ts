import type { Agenda, SessionSpeaker } from '../../../data/records/agenda';
import { FILTERS, type FilterName, type FilterValues } from './filterOptions';

/** Whether an item has everything that the attendee filters by. */
export function matches(item: Agenda, values: FilterValues) {
  return FILTERS.every((name) => !values[name] || matchesValue(item, name, values[name]));
}

/** But for the type, a value may stand anywhere in the item: a typed text finds days as well as names. */
function matchesValue(item: Agenda, name: FilterName, value: string) {
  if (name === 'type') return item.AgendaType === value;
  const wanted = value.toLowerCase();
  return textsOf(item).some((text) => text?.toLowerCase().includes(wanted)) || isAtTime(item, wanted);
}

function textsOf({ SessionSpeakers, SessionRoles, TrackHeadings, ...item }: Agenda) {
  const tracks = [item.Track, ...(TrackHeadings ?? []).map(({ Track }) => Track)];
  return [
    item.Name,
    item.Overview,
    item.Details,
    ...(SessionSpeakers ?? []).flatMap((speaker) => [speaker.PaperTitle, ...namesOf(speaker)]),
    ...(SessionRoles ?? []).flatMap((role) => role.SessionSpeakers ?? []).flatMap(namesOf),
    item.AgendaType,
    ...[...tracks, item.DateString].filter(Boolean).map((value) => `#${value}#`),
    ...(item.Keywords ?? []).map(({ Id }) => Id),
  ];
}

const namesOf = ({ FirstName, LastName }: SessionSpeaker) => [FirstName, LastName];

const NOON = 1200;
const EVENING = 1800;

function isAtTime({ StartTime }: Agenda, wanted: string) {
  if (!StartTime) return false;
  const start = Number(StartTime);
  if (start < NOON) return wanted.includes('#morning#');
  return wanted.includes(start < EVENING ? '#afternoon#' : '#evening#');
}
