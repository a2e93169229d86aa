import type { Account } from '../../EventContent';
import type { AgendaItem } from '../../event/programme/agenda';
import type { RunningEvent } from '../../RunningEvent';
import type { SignedInCall } from '../../rest/actions';
import { connectionsFeature } from '../meetingHub/connectionsFeature';
import { meetingsFeature } from '../meetings/meetingsFeature';
import { seatingFeature } from '../tables/seatingFeature';
import { programmeOf } from './programmeOf';

type Entry = Pick<AgendaItem, 'Id' | 'AgendaItemId' | 'AgendaType'> & {
  /** The item of the programme that the entry stands for. */
  AgendaItemDetails?: AgendaItem;
  /** The talk for whose sake the item is there. In this event talks last as long as their sessions. */
  PresentationDetails?: object;
  /** Between two attendees: the connection in which they have agreed on it says whether it stands. */
  IsMeetingHubScheduledMeeting?: boolean;
  MeetingDetails?: { Id?: string; MeetingId?: string };
  /** What the attendee has booked there. */
  FunctionDetails?: object;
};

/** One page of the attendee's own agenda, with the programme's items as they are now. */
export function getMyAgendas(event: RunningEvent, { account, parameters }: SignedInCall) {
  const componentId = parameters.get('componentId') ?? '';
  const own = account.contactData.find((data) => data.componentId === componentId && data.name === 'MyAgendas');
  const entries = currentEntries(event, account, own?.data);
  const start = Number(parameters.get('start'));
  const page = entries.slice(start, start + Number(parameters.get('limit')));
  return event.publication.replyFor(componentId, event.publication.withPeopleShown('MyAgendas', page));
}

export function currentEntries(event: RunningEvent, account: Account, booked: unknown) {
  const programme = programmeOf(event.content);
  const all = (booked ?? []) as Entry[];
  const entries = all.filter(({ IsMeetingHubScheduledMeeting }) => !IsMeetingHubScheduledMeeting);
  return [
    ...entries.map((entry) => withSeats(event, account, entry)).flatMap((entry) => current(entry, programme)),
    ...event.stateOf(meetingsFeature).agendaEntries(account, entries),
    ...agreedMeetings(event, account, all),
  ];
}

function withSeats(event: RunningEvent, account: Account, entry: Entry): Entry {
  if (!entry.FunctionDetails) return entry;
  const TableAllocations = event.stateOf(seatingFeature).seatsOf(account, entry.AgendaItemId);
  return { ...entry, FunctionDetails: { ...entry.FunctionDetails, TableAllocations } };
}

/** Meetings come and go with what the two attendees agree on. */
function agreedMeetings(event: RunningEvent, { details: { Id } }: Account, booked: Entry[]) {
  const { connections, meetings } = event.stateOf(connectionsFeature);
  const entryFor = (id: string) => booked.find(({ MeetingDetails }) => MeetingDetails?.MeetingId === id);
  return connections
    .of(Id)
    .filter(({ scheduledMeetingStatus }) => scheduledMeetingStatus === 'Accepted')
    .map((connection) => meetings.entryOf(connection, Id, entryFor(connection.connectionId)));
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
