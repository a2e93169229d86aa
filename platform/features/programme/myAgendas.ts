import type { EventContent } from '../../EventContent';
import type { AgendaItem } from '../../event/programme/agenda';
import type { RunningEvent } from '../../RunningEvent';
import type { SignedInCall } from '../../rest/actions';
import { programmeOf } from './programmeOf';

type Entry = Pick<AgendaItem, 'Id' | 'AgendaItemId' | 'AgendaType'> & {
  /** The item of the programme that the entry stands for. */
  AgendaItemDetails?: AgendaItem;
  /** The talk for whose sake the item is there. In this event talks last as long as their sessions. */
  PresentationDetails?: object;
};

/** One page of the attendee's own agenda, with the programme's items as they are now. */
export function getMyAgendas({ content, publication }: RunningEvent, { account, parameters }: SignedInCall) {
  const componentId = parameters.get('componentId') ?? '';
  const own = account.contactData.find((data) => data.componentId === componentId && data.name === 'MyAgendas');
  const entries = currentEntries(content, own?.data);
  const start = Number(parameters.get('start'));
  const page = entries.slice(start, start + Number(parameters.get('limit')));
  return publication.replyFor(componentId, publication.withPeopleShown('MyAgendas', page));
}

export function currentEntries(content: EventContent, booked: unknown) {
  const programme = programmeOf(content);
  return ((booked ?? []) as Entry[]).flatMap((entry) => current(entry, programme));
}

/** An item that the organiser has removed is in nobody's agenda any more. */
function current(entry: Entry, programme: AgendaItem[]) {
  if (!entry.AgendaItemDetails) return [entry];
  const item = programme.find(({ AgendaItemId }) => AgendaItemId === entry.AgendaItemId);
  if (!item) return [];
  const { Id, AgendaType, PresentationDetails: talk } = entry;
  const { StartTime, EndTime } = item;
  const PresentationDetails = talk && { ...talk, StartTime, EndTime };
  return [{ ...entry, ...item, Id, AgendaType, AgendaItemDetails: item, PresentationDetails }];
}
