import { getMessage } from '../app';
import { getMobileAppPreferences } from '../event';
import * as DateHelper from './DateHelper';
import { getEventOffset } from './eventTime';
import { deviceNow } from './now';
import { todayAtEvent, todayOnDevice } from './today';
import {
  DAY_MS,
  type DateTime,
  deviceClock,
  formatClock,
  instantOf,
  localInstantOf,
  type WallClock,
} from './wallClock';
import { instantOn } from './zones';

/** Dates and times as the event writes them, and the times of its agenda. */

const DATE_FORMATS: Record<string, string> = { American: 'MM/DD/YYYY', European: 'DD/MM/YYYY' };

function formatDate(date: WallClock | null, otherwise: string) {
  return formatClock(date, DATE_FORMATS[getMobileAppPreferences()?.DateFormat ?? ''] ?? otherwise);
}

/** Calendar days from `now` to `day`: 1 is tomorrow. */
function daysAhead(day: WallClock | null, now: WallClock | null) {
  const count = (clock: WallClock) => Date.UTC(clock.year, clock.month - 1, clock.day) / DAY_MS;
  return day && now ? count(day) - count(now) : Number.NaN;
}

/**
 * A date in the event's form, or else by `overrideFormat`, which begins with the weekday; without that
 * the text stays as it is. When `todayTomorrow` is today or tomorrow, on the event's calendar or the
 * device's, the word takes its place.
 */
export function getFormattedDateString(
  dateStr: string,
  todayTomorrow?: Date | null,
  overrideFormat?: `ddd${string}`,
  convertToLocal = false,
) {
  if (todayTomorrow) {
    const now = convertToLocal ? todayOnDevice() : todayAtEvent();
    const key = ['Today', 'Tomorrow'][daysAhead(deviceClock(todayTomorrow.getTime()), now)];
    const word = key && getMessage(key);
    if (word) return word;
  }
  return formatDate(deviceClock(localInstantOf(dateStr)), overrideFormat ?? '') || dateStr;
}

const LONG_DATE = 'dddd, MMMM D, YYYY';

/** The day on which a UTC date-time falls in the device's zone. */
export function getFormattedLocalDateString(utcText: DateTime) {
  return formatDate(deviceClock(instantOf(utcText)), LONG_DATE);
}

/** "Today 9:05am" or "Monday, August 05 9:05am", on the device's clock. */
export function getFancyFormattedDateString(dateStr: DateTime) {
  const date = deviceClock(localInstantOf(dateStr));
  const now = todayOnDevice();
  if (!date || !now) return '';
  const word = ['Yesterday', 'Today', 'Tomorrow'][daysAhead(date, now) + 1];
  const pattern = date.year === now.year ? 'dddd, MMMM DD' : 'dddd, MMMM DD, YYYY';
  const day = word ? getMessage(word, word) : formatDate(date, pattern);
  return `${day} ${getFormattedTime(formatClock(date, 'HHmm'))}`;
}

/** "0905" as "9:05am" or, in military time, "9:05"; `cutTail` drops the seconds of "090500". */
export function getFormattedTime(time: string | null | undefined, cutTail = false) {
  if (!time) return '';
  const hour = Number(time.slice(0, 2));
  const minutes = time.slice(2, cutTail ? 4 : undefined);
  if (getMobileAppPreferences()?.TimeFormat === 'Military') return `${hour}:${minutes}`;
  return `${((hour + 11) % 12) + 1}:${minutes}${hour < 12 ? 'am' : 'pm'}`;
}

interface AgendaTimes {
  StartDateTimeUtc?: string | null;
  EndDateTimeUtc?: string | null;
  /** The day in the event's zone, as its midnight UTC. */
  Date?: string | null;
  DateString?: string | null;
  StartTime?: string | null;
  EndTime?: string | null;
}

const showsDeviceTime = () => DateHelper.getContactTimeZone() === '';

export function getAgendaDate(item: AgendaTimes) {
  if (!showsDeviceTime()) return item.DateString ?? '';
  if (item.StartDateTimeUtc) return getFormattedLocalDateString(item.StartDateTimeUtc);
  return formatDate(deviceClock(localInstantOf(item.Date?.slice(0, 10))), LONG_DATE);
}

function getAgendaStartTime(item: AgendaTimes) {
  return showsDeviceTime() ? DateHelper.toLocalTime(item.StartDateTimeUtc) : getFormattedTime(item.StartTime);
}

function getAgendaEndTime(item: AgendaTimes) {
  return showsDeviceTime() ? DateHelper.toLocalTime(item.EndDateTimeUtc) : getFormattedTime(item.EndTime);
}

export const getAgendaTimes = (item: AgendaTimes) => `${getAgendaStartTime(item)} - ${getAgendaEndTime(item)}`;

/**
 * When the event's clocks show a day and a time such as "0930", for what comes without its instant. Null for those who
 * read the event's own clock, and where the two say nothing.
 */
export function getDeviceMoment(day: string | null | undefined, time: string | null | undefined) {
  if (!day || !time || !showsDeviceTime()) return null;
  const digits = time.replaceAll(':', '');
  const instant = instantOn(getEventOffset, `${day.slice(0, 10)}T${digits.slice(0, 2)}:${digits.slice(2, 4)}`);
  return Number.isNaN(instant) ? null : new Date(instant);
}

interface MyAgendaTimes extends AgendaTimes {
  AgendaType?: string | null;
  AgendaItemDetails?: Pick<AgendaTimes, 'StartDateTimeUtc' | 'EndDateTimeUtc'> | null;
  /** Milliseconds since 1970. */
  EventTimeZoneStartDate?: number | null;
  EventTimeZoneEndDate?: number | null;
  /** Set for meetings of the meeting hub. */
  ScheduledMeetingStartDateTimeUtc?: string | null;
  ScheduledMeetingEndDateTimeUtc?: string | null;
}

/** A hotel's and a train's times are those of their place, wherever the attendee reads them. */
export const TYPES_IN_PLACE_TIME = ['HotelBooking', 'HotelCheckout', 'TravelBooking'];

function myAgendaTime({ AgendaType }: MyAgendaTimes, time: string | null | undefined, instants: DateTime[]) {
  const instant = instants.find(Boolean);
  const inPlaceTime = TYPES_IN_PLACE_TIME.includes(AgendaType ?? '') || !showsDeviceTime();
  return inPlaceTime || !instant ? getFormattedTime(time) : DateHelper.toLocalTime(instant);
}

const dateOf = (milliseconds: number | null | undefined) => (milliseconds ? new Date(milliseconds) : null);

export function getMyAgendaDate(item: MyAgendaTimes) {
  const start = item.AgendaItemDetails?.StartDateTimeUtc || item.StartDateTimeUtc;
  return start && showsDeviceTime() ? getFormattedLocalDateString(start) : (item.DateString ?? '');
}

export function getMyAgendaStartTime(item: MyAgendaTimes) {
  return myAgendaTime(item, item.StartTime, [
    item.ScheduledMeetingStartDateTimeUtc,
    item.AgendaItemDetails?.StartDateTimeUtc,
    item.StartDateTimeUtc,
    dateOf(item.EventTimeZoneStartDate),
  ]);
}

export function getMyAgendaEndTime(item: MyAgendaTimes) {
  if (item.AgendaType === 'HotelBooking') return '';
  return myAgendaTime(item, item.EndTime, [
    item.ScheduledMeetingEndDateTimeUtc,
    item.AgendaItemDetails?.EndDateTimeUtc,
    item.EndDateTimeUtc,
    dateOf(item.EventTimeZoneEndDate),
  ]);
}

const AGES = [
  { unit: 'Year', seconds: 365 * 24 * 60 * 60 },
  { unit: 'Month', seconds: 30 * 24 * 60 * 60 },
  { unit: 'Day', seconds: 24 * 60 * 60 },
  { unit: 'Hour', seconds: 60 * 60 },
  { unit: 'Minute', seconds: 60 },
  { unit: 'Second', seconds: 1 },
];

/** "5 minutes ago", by the device's clock. */
export function timeSince(date: DateTime) {
  const age = Math.floor((deviceNow() - localInstantOf(date)) / 1000);
  const largest = AGES.find(({ seconds }) => age >= seconds);
  if (!largest) return getMessage('JustNow') ?? '';
  const count = Math.floor(age / largest.seconds);
  return `${count} ${getMessage(`${largest.unit}${count === 1 ? '' : 's'}Ago`) ?? ''}`;
}
