import { useEffect, useState } from 'preact/hooks';
import { getAppConfiguration } from '../../core/app';
import { getCurrentEventTimeZoneId, getEventOffset } from '../../core/Helper';
import type { HubMessage } from '../../core/hub/hubEvents';
import { on } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../core/log';
import { toLocalMomentDateFormat } from '../../core/time/DateHelper';
import { changeComponentData } from '../ComponentDataHelper';
import type { Agenda } from '../records/agenda';
import { moveSlots } from './speakerSlots';

/** What the organiser changes in the programme while people look at it. */

type Message = HubMessage<'sessionsUpdated'>;
type Member = keyof Agenda;

/** Every item has these, so what a message leaves out has not changed. */
const TIMES_AND_PLACE: Member[] = [
  'StartTime',
  'EndTime',
  'StartDateTimeUtc',
  'EndDateTimeUtc',
  'EventTimeZoneStartDate',
  'EventTimeZoneEndDate',
  'DateString',
  'Name',
  'Location',
  'LocationId',
];

const STREAM: Member[] = [
  'LiveStreamApiRecording',
  'RecordingUrl',
  'VideoId',
  'VideoType',
  'DisableAutomaticSessionEnd',
  'RecordingVideoId',
  'RecordingVideoType',
  'LiveStreamApiMode',
  'StreamId',
  'Platform',
  'ConversationDuration',
  'Overview',
];

/** By the item's type. Of these, a message leaves out what the item no longer has. */
const OF_TYPE: Record<string, Member[]> = {
  Function: [...STREAM, 'AttendeesPerConversation'],
  Session: [
    ...STREAM,
    'VideoAccountId',
    'RecordingVideoAccountId',
    'EnableLivePolling',
    'EnableLiveQuestions',
    'SessionSurveyId',
    'PreOpeningAccessibility',
    'PreOpeningAccessibilityMinutes',
    'StreamviaAVPartner',
    'PreOpeningVideoPlatform',
    'PreOpeningVideoIds',
    'Translations',
    'EnableClosedCaptioning',
    'PreOpeningStaticImageUrl',
    'PostClosingDisplayType',
    'PostClosingVideoIds',
    'PostClosingStaticImageUrl',
    'EnableLiveStreaming',
  ],
};
const OF_OTHER_TYPES: Member[] = ['ShowTimes'];

/** The item with the organiser's changes. */
export function updateAgendaDetailsRecord(item: Agenda, message: Message): Agenda {
  const changes = [
    ...TIMES_AND_PLACE.filter((name) => message[name] !== undefined),
    ...(OF_TYPE[item.AgendaType ?? ''] ?? OF_OTHER_TYPES),
  ].map((name) => [name, message[name] ?? null]);
  const changed: Agenda = { ...item, ...Object.fromEntries(changes) };
  if (changed.StartDateTimeUtc === item.StartDateTimeUtc) return changed;
  const SessionSpeakers = moveSlots(item.SessionSpeakers, item.StartTime, changed.StartTime);
  return { ...changed, Date: eventDay(changed), SessionSpeakers };
}

/** Messages don't tell the day by which the programme is sorted. */
const eventDay = ({ Date: before, StartDateTimeUtc }: Agenda) =>
  toLocalMomentDateFormat(StartDateTimeUtc, getCurrentEventTimeZoneId() ?? getEventOffset()) || before;

/** Keeps the change in the data of every agenda that holds the item. */
export async function updateAgendaDetails(message: Message) {
  const agendas = getAppConfiguration()?.MobileAppComponents.filter(({ Type }) => Type === 'Agenda') ?? [];
  const change = (items: Agenda[]) =>
    items.some(({ Id }) => Id === message.ItemId)
      ? items.map((item) => (item.Id === message.ItemId ? updateAgendaDetailsRecord(item, message) : item))
      : items;
  try {
    await Promise.all(agendas.map(({ Id }) => changeComponentData(`Agendas-${Id}`, change)));
  } catch (error) {
    logFailure('Keeping a changed agenda item', error);
  }
}

/** For a page that shows an item: the item as it is now. */
export function useLiveItem(item: Agenda) {
  const [current, setCurrent] = useState(item);
  useEffect(
    () =>
      on('sessionsUpdated', (message) => {
        if (message.ItemId === item.Id) setCurrent((before) => updateAgendaDetailsRecord(before, message));
      }),
    [item.Id],
  );
  return current;
}
