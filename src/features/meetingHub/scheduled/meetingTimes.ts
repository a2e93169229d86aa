import { computed } from '@preact/signals';
import { getMeetingHub } from '../../../core/event';
import { attendeeClock, instantShownAs, toLocalTime, toLocalTimeWithFormat } from '../../../core/time/DateHelper';
import { getFormattedDateString, getFormattedLocalDateString, getFormattedTime } from '../../../core/time/EventDates';
import { eventClock } from '../../../core/time/eventTime';
import { serverNow } from '../../../core/time/now';
import { clockAt, DAY_MS, formatClock, instantOf, MINUTE_MS } from '../../../core/time/wallClock';
import type { MeetingHubConnection } from '../../../data/records/meetings';

declare module '../../../core/records' {
  interface MobileAppComponent {
    /** The days on which the meeting hub's attendees can meet. */
    ScheduledMeetingUtcDateOptions?: string[] | null;
  }
}

/** What the attendee chooses when they propose a meeting, as the values of its fields. Empty until it is chosen. */
export interface Proposal {
  /** "2024-06-04" */
  date: string;
  /** Minutes after midnight. */
  time: string;
  /** Minutes. */
  duration: string;
}

export interface Option {
  value: string;
  text: string;
}

export const NOTHING_CHOSEN: Proposal = { date: '', time: '', duration: '' };

const MINUTES_OF_HOUR = 60;
/** Each half-hour of a day, in minutes after midnight. */
const STARTS = Array.from({ length: 48 }, (_, step) => step * 30);

/** The options follow the time: nobody meets in the past. */
const minute = computed(() => Math.floor(serverNow() / MINUTE_MS));

const eventDay = (instant: number) => formatClock(eventClock(instant), 'YYYY-MM-DD');
const attendeeDay = (instant: number) => formatClock(attendeeClock(instant), 'YYYY-MM-DD');

const eventDays = () => (getMeetingHub()?.ScheduledMeetingUtcDateOptions ?? []).map(instantOf);

/** Half the world away, a day of the event is the end of one and the beginning of the next. */
function offeredStarts() {
  const days = new Set(eventDays().map(eventDay));
  return (date: string, minutes: number) => {
    const start = startOf(date, minutes);
    return start / MINUTE_MS > minute.value && days.has(eventDay(start));
  };
}

/** The attendee's days on which the event's fall, without those that are over. */
export function getDayOptions(): Option[] {
  const isOffered = offeredStarts();
  const days = eventDays().flatMap((day) => [day - DAY_MS, day, day + DAY_MS].map(attendeeDay));
  return [...new Set(days)]
    .filter((value) => value && STARTS.some((minutes) => isOffered(value, minutes)))
    .map((value) => ({ value, text: getFormattedDateString(value, null, 'dddd MMM D') }));
}

/** All while no day is chosen. */
export function getTimeOptions(date: string): Option[] {
  const isOffered = offeredStarts();
  return STARTS.filter((minutes) => !date || isOffered(date, minutes)).map((minutes) => {
    const text = getFormattedTime(clockText(minutes)).replace(/[ap]m$/, (half) => ` ${half.toUpperCase()}`);
    return { value: String(minutes), text };
  });
}

export const getDurationOptions = (): Option[] =>
  [5, 10, 15, 20, 25, 30].map((minutes) => ({ value: String(minutes), text: `${minutes} minutes` }));

/** The meeting's own, for somebody who proposes another time. */
export function getFormValues(connection: MeetingHubConnection): Proposal {
  const start = connection.scheduledMeetingDateTime;
  const [date = '', hours, minutes] = toLocalTimeWithFormat(start, 'YYYY-MM-DD HH mm').split(' ');
  const length = instantOf(connection.scheduledMeetingEndDateTime) - instantOf(start);
  if (!date || Number.isNaN(length)) return NOTHING_CHOSEN;
  return offered({
    date,
    time: String(Number(hours) * MINUTES_OF_HOUR + Number(minutes)),
    duration: String((length / MINUTE_MS) % MINUTES_OF_HOUR),
  });
}

/** What a field can't show isn't proposed either. */
export function offered({ date, time, duration }: Proposal): Proposal {
  const ifIn = (options: Option[], value: string) => (options.some((option) => option.value === value) ? value : '');
  return {
    date: ifIn(getDayOptions(), date),
    time: ifIn(getTimeOptions(date), time),
    duration: ifIn(getDurationOptions(), duration),
  };
}

/** The day and the time are those of the clocks that this attendee goes by. */
const startOf = (date: string, minutes: number) => instantShownAs(`${date}T${clockText(minutes, ':')}`);

/** "0930" */
const clockText = (minutes: number, separator = '') =>
  [Math.floor(minutes / MINUTES_OF_HOUR), minutes % MINUTES_OF_HOUR]
    .map((value) => String(value).padStart(2, '0'))
    .join(separator);

export function requestedTimes({ date, time, duration }: Proposal) {
  const start = startOf(date, Number(time));
  const write = (instant: number) => formatClock(clockAt(instant, 0), 'YYYY-MM-DD[T]HH:mm[+00:00]');
  return {
    requestedScheduledMeetingDateTime: write(start),
    requestedScheduledMeetingEndDateTime: write(start + Number(duration) * MINUTE_MS),
  };
}

export const getDateDisplay = ({ scheduledMeetingDateTime }: MeetingHubConnection, pattern = 'dddd MMMM D, YYYY') =>
  getFormattedLocalDateString(scheduledMeetingDateTime, pattern);

export const getTimeDisplay = ({ scheduledMeetingDateTime, scheduledMeetingEndDateTime }: MeetingHubConnection) =>
  `${toLocalTime(scheduledMeetingDateTime)} - ${toLocalTime(scheduledMeetingEndDateTime)}`;
