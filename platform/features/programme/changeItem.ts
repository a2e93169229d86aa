/*
 * Applies changes to one item of the programme while the event runs. Both exported functions end
 * in `change`, which writes into the item itself within a publication and then sends the whole
 * item through the hub. Times go through timesOf, because the speakers of an item carry its start
 * and end as well.
 */
import { EventCalendar } from '../../event/EventCalendar';
import type { AgendaItem } from '../../event/programme/agenda';
import type { RunningEvent } from '../../RunningEvent';
import { Refusal } from '../../webServer';
import { programmeOf } from './programmeOf';

const MINUTE = 60_000;

/** Moves, renames or calls off an item, and tells those who are looking at it. */
export function changeAgendaItem(event: RunningEvent, form: URLSearchParams) {
  const item = programmeOf(event.content).find(({ Id }) => Id === form.get('item'));
  if (!item) throw new Refusal(404, 'This item does not exist any more.');
  // An empty field counts as 0 and leaves the times as they are; 15 becomes 900,000 ms.
  const delay = Number(form.get('minutes')) * MINUTE;
  // The callOff button has no value and arrives as an empty string, hence `has`. Empty text fields
  // keep what the item has.
  change(event, item, {
    ...timesOf(item, item.EventTimeZoneStartDate + delay, item.EventTimeZoneEndDate + delay),
    Name: form.has('callOff') ? `Cancelled: ${item.Name}` : form.get('name') || item.Name,
    Location: form.get('place') || item.Location,
  });
}

export function moveAgendaItem(event: RunningEvent, item: AgendaItem, start: number, end: number) {
  change(event, item, timesOf(item, start, end));
}

function change({ content, publication, hub }: RunningEvent, item: AgendaItem, changes: Partial<AgendaItem>) {
  publication.publish(() => Object.assign(item, changes));
  hub.send(content.configuration.MobileAppPreferences.EventId, 'sessionsUpdated', { ...item, ItemId: item.Id });
}

function timesOf(item: AgendaItem, start: number, end: number) {
  const span = new EventCalendar(start).span(start, end);
  const { StartTime, EndTime } = span;
  return { ...span, SessionSpeakers: item.SessionSpeakers.map((speaker) => ({ ...speaker, StartTime, EndTime })) };
}
