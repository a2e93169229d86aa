import { EventCalendar } from '../../event/EventCalendar';
import type { AgendaItem } from '../../event/programme/agenda';
import type { RunningEvent } from '../../RunningEvent';
import { Refusal } from '../../webServer';
import { programmeOf } from './programmeOf';

const MINUTE = 60_000;

/** Moves, renames or calls off an item, and tells those who are looking at it. */
export function changeAgendaItem({ content, publication, hub }: RunningEvent, form: URLSearchParams) {
  const item = programmeOf(content).find(({ Id }) => Id === form.get('item'));
  if (!item) throw new Refusal(404, 'This item does not exist any more.');
  publication.publish(() => Object.assign(item, changesOf(item, form)));
  hub.send(content.configuration.MobileAppPreferences.EventId, 'sessionsUpdated', { ...item, ItemId: item.Id });
}

function changesOf(item: AgendaItem, form: URLSearchParams) {
  const delay = Number(form.get('minutes')) * MINUTE;
  const start = item.EventTimeZoneStartDate + delay;
  const span = new EventCalendar(start).span(start, item.EventTimeZoneEndDate + delay);
  const { StartTime, EndTime } = span;
  return {
    ...span,
    SessionSpeakers: item.SessionSpeakers.map((speaker) => ({ ...speaker, StartTime, EndTime })),
    Name: form.has('callOff') ? `Cancelled: ${item.Name}` : form.get('name') || item.Name,
    Location: form.get('place') || item.Location,
  };
}
