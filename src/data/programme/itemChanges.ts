import type { HubMessage } from '../../core/hub/hubEvents';
import { eventClock } from '../../core/time/eventTime';
import { formatClock, instantOf } from '../../core/time/wallClock';
import { Agenda } from '../records/agenda';
import type { MyAgenda } from '../records/myAgenda';
import { moveSlots } from './speakerSlots';

/** What the organiser changes in the programme while people look at it. */

type Message = HubMessage<'sessionsUpdated'>;
type Member = keyof Agenda;

/** Every item has these, so what a message leaves out has not changed. */
const TIMES: Member[] = [
  'StartTime',
  'EndTime',
  'StartDateTimeUtc',
  'EndDateTimeUtc',
  'EventTimeZoneStartDate',
  'EventTimeZoneEndDate',
  'DateString',
];
const NAME_AND_PLACE: Member[] = ['Name', 'Location', 'LocationId'];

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

const isClockTime = (text: string) => /^(\d{3,4})?$/.test(text);
const isMoment = (text: string) => /^\d{4}-\d\d-\d\dT/.test(text) && !Number.isNaN(Date.parse(text));
const FORMS: Partial<Record<Member, (text: string) => boolean>> = {
  StartTime: isClockTime,
  EndTime: isClockTime,
  StartDateTimeUtc: isMoment,
  EndDateTimeUtc: isMoment,
};

/** Whether the value is of the kind that this member holds. */
function fits(name: Member, value: unknown) {
  if (value === undefined || value === null) return true;
  const example = Agenda.example[name];
  if (Array.isArray(example)) return Array.isArray(value) && value.every((entry) => entry && typeof entry === 'object');
  if (typeof value !== typeof example) return false;
  if (typeof value === 'number') return !Number.isNaN(new Date(value).getTime());
  return FORMS[name]?.(String(value)) ?? true;
}

/** The item with the organiser's changes. What is of the wrong kind changes nothing; one such time spoils all. */
export function updateAgendaDetailsRecord(item: Agenda, message: Message): Agenda {
  const isSound = (name: Member) => fits(name, message[name]);
  const times = TIMES.every(isSound) ? TIMES : [];
  const changes = [
    ...[...times, ...NAME_AND_PLACE].filter((name) => message[name] !== undefined),
    ...(OF_TYPE[item.AgendaType ?? ''] ?? OF_OTHER_TYPES),
  ]
    .filter(isSound)
    .map((name) => [name, message[name] ?? null]);
  const changed: Agenda = { ...item, ...Object.fromEntries(changes) };
  if (changed.StartDateTimeUtc === item.StartDateTimeUtc) return changed;
  const SessionSpeakers = moveSlots(item.SessionSpeakers, item.StartTime, changed.StartTime);
  return { ...changed, Date: eventDay(changed), SessionSpeakers };
}

/** Messages don't tell the day by which the programme is sorted. */
const eventDay = ({ Date: before, StartDateTimeUtc }: Agenda) =>
  formatClock(eventClock(instantOf(StartDateTimeUtc)), 'YYYY-MM-DD[T00:00:00+00:00]') || before;

/** The item with the changes, if they are about it. */
export const changeItem = (item: Agenda, message: Message) =>
  item.Id === message.ItemId ? updateAgendaDetailsRecord(item, message) : item;

/** The same for an entry of the attendee's own agenda. A talk within the item moves along. */
export function changeEntry(entry: MyAgenda, message: Message): MyAgenda {
  if (entry.AgendaItemId !== message.ItemId) return entry;
  const { AgendaItemDetails: item, PresentationDetails: talk } = entry;
  const changed = updateAgendaDetailsRecord(entry, message);
  const [movedTalk] = (talk && moveSlots([talk], entry.StartTime, changed.StartTime)) ?? [];
  return {
    ...changed,
    AgendaItemDetails: item && updateAgendaDetailsRecord(item, message),
    PresentationDetails: talk && { ...talk, ...movedTalk },
  };
}
