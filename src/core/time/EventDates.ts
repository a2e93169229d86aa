import { getMessage } from '../app';
import { getMobileAppPreferences } from '../event';
import { attendeeClock, readsDeviceTime, toLocalTimeWithFormat } from './DateHelper';
import { getEventOffset } from './eventTime';
import { nowInSteps } from './now';
import { today } from './today';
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

/** Dates and times as the event writes them, by the clocks that the attendee goes by. */

const DATE_FORMATS: Record<string, string> = { American: 'MM/DD/YYYY', European: 'DD/MM/YYYY' };

function formatDate(date: WallClock | null, otherwise: string) {
  return formatClock(date, DATE_FORMATS[getMobileAppPreferences()?.DateFormat ?? ''] ?? otherwise);
}

/** Calendar days from today: 1 is tomorrow. */
function daysAhead(day: WallClock | null) {
  const now = today();
  const count = (clock: WallClock) => Date.UTC(clock.year, clock.month - 1, clock.day) / DAY_MS;
  return day && now ? count(day) - count(now) : Number.NaN;
}

/** In the event's form already. Read again, the eleventh of January would become the first of November. */
const IN_FORM = /^\d\d\/\d\d\/\d{4}$/;

/**
 * A date in the event's form, or else by `overrideFormat`; without that the text stays as it is. When `todayTomorrow` is
 * today or tomorrow, the word takes its place.
 */
export function getFormattedDateString(dateStr: string, todayTomorrow?: Date | null, overrideFormat = '') {
  if (todayTomorrow) {
    const key = ['Today', 'Tomorrow'][daysAhead(deviceClock(todayTomorrow.getTime()))];
    const word = key && getMessage(key);
    if (word) return word;
  }
  if (IN_FORM.test(dateStr)) return dateStr;
  return formatDate(deviceClock(localInstantOf(dateStr)), overrideFormat) || dateStr;
}

const LONG_DATE = 'dddd, MMMM D, YYYY';

/** The attendee's day on which an instant falls, in the event's form or else by the pattern. */
export function getFormattedLocalDateString(utcText: DateTime, otherwise = LONG_DATE) {
  return formatDate(attendeeClock(instantOf(utcText)), otherwise);
}

/** "Today 9:05am" or "Monday, August 05 9:05am" */
export function getFancyFormattedDateString(dateStr: DateTime) {
  const date = attendeeClock(localInstantOf(dateStr));
  if (!date) return '';
  const word = ['Yesterday', 'Today', 'Tomorrow'][daysAhead(date) + 1];
  const pattern = date.year === today()?.year ? 'dddd, MMMM DD' : 'dddd, MMMM DD, YYYY';
  const day = word ? getMessage(word, word) : formatDate(date, pattern);
  return `${day} ${getFormattedTime(formatClock(date, 'HHmm'))}`;
}

/** "0905" as "9:05am" or, in military time, "9:05" */
export function getFormattedTime(time: string | null | undefined) {
  if (!time) return '';
  const [hour, minutes] = [Number(time.slice(0, 2)), time.slice(2)];
  if (getMobileAppPreferences()?.TimeFormat === 'Military') return `${hour}:${minutes}`;
  return `${((hour + 11) % 12) + 1}:${minutes}${hour < 12 ? 'am' : 'pm'}`;
}

/** When something takes place, as the records tell it: some have the instants, others only the event's own texts. */
export interface AgendaTimes {
  AgendaType?: string | null;
  /** Set for meetings of the meeting hub. */
  ScheduledMeetingStartDateTimeUtc?: string | null;
  ScheduledMeetingEndDateTimeUtc?: string | null;
  AgendaItemDetails?: Pick<AgendaTimes, 'StartDateTimeUtc' | 'EndDateTimeUtc'> | null;
  StartDateTimeUtc?: string | null;
  EndDateTimeUtc?: string | null;
  /** Milliseconds since 1970. */
  EventTimeZoneStartDate?: number | null;
  EventTimeZoneEndDate?: number | null;
  /** The day in the event's zone, as its midnight UTC. */
  Date?: string | null;
  DateString?: string | null;
  StartTime?: string | null;
  EndTime?: string | null;
}

export const startOf = (item: AgendaTimes) =>
  item.ScheduledMeetingStartDateTimeUtc ||
  item.AgendaItemDetails?.StartDateTimeUtc ||
  item.StartDateTimeUtc ||
  dateOf(item.EventTimeZoneStartDate) ||
  momentAtEvent(item.Date, item.StartTime);

const endOf = (item: AgendaTimes) =>
  item.ScheduledMeetingEndDateTimeUtc ||
  item.AgendaItemDetails?.EndDateTimeUtc ||
  item.EndDateTimeUtc ||
  dateOf(item.EventTimeZoneEndDate) ||
  momentAtEvent(item.Date, item.EndTime);

const dateOf = (milliseconds: number | null | undefined) => (milliseconds ? new Date(milliseconds) : null);

/** When the event's clocks show a day and a time such as "0930". */
const momentAtEvent = (day: string | null | undefined, time: string | null | undefined) =>
  dateOf(instantOn(getEventOffset, `${day?.slice(0, 10)}T${time?.slice(0, 2)}:${time?.slice(2)}`));

/** A hotel's and a train's times are those of their place, wherever the attendee reads them. */
const TYPES_IN_PLACE_TIME = ['HotelBooking', 'HotelCheckout', 'TravelBooking'];

/**
 * What the record would say if the event went by the attendee's clocks, in the forms of the record itself. Lists sort,
 * group and filter by it.
 */
export function attendeeTimesOf(item: AgendaTimes) {
  const { AgendaType, Date: day, DateString, StartTime } = item;
  const EndTime = AgendaType === 'HotelBooking' ? null : item.EndTime;
  const isConverted = readsDeviceTime() && !TYPES_IN_PLACE_TIME.includes(AgendaType ?? '');
  const start = isConverted && startOf(item);
  if (!start) return { Date: day, DateString, StartTime, EndTime };
  const end = endOf(item);
  return {
    Date: toLocalTimeWithFormat(start, 'YYYY-MM-DD[T00:00:00+00:00]'),
    DateString: toLocalTimeWithFormat(start, LONG_DATE),
    // What has no end, or no time at all, keeps to that.
    StartTime: StartTime && toLocalTimeWithFormat(start, 'HHmm'),
    EndTime: EndTime && end ? toLocalTimeWithFormat(end, 'HHmm') : EndTime,
  };
}

/** The same for a list: hundreds of items share a few dozen time slots, and each slot is converted once. */
export function attendeeTimesBySlot() {
  const slots = new Map<string, ReturnType<typeof attendeeTimesOf>>();
  return (item: AgendaTimes) => {
    const { Date: day, StartTime, EndTime, StartDateTimeUtc, EndDateTimeUtc } = item;
    const slot = [day, StartTime, EndTime, StartDateTimeUtc, EndDateTimeUtc].join(' ');
    const times = slots.get(slot) ?? attendeeTimesOf(item);
    slots.set(slot, times);
    return times;
  };
}

export function getAgendaDate(item: AgendaTimes) {
  const { Date: day, DateString } = attendeeTimesOf(item);
  return DateString
    ? getFormattedDateString(DateString)
    : getFormattedDateString(day?.slice(0, 10) ?? '', null, LONG_DATE);
}

/** "9:30am - 10:15am" */
export function getAgendaTimes(item: AgendaTimes) {
  const { StartTime, EndTime } = attendeeTimesOf(item);
  return [StartTime, EndTime].map(getFormattedTime).filter(Boolean).join(' - ');
}

const AGES = [
  { unit: 'Year', seconds: 365 * 24 * 60 * 60 },
  { unit: 'Month', seconds: 30 * 24 * 60 * 60 },
  { unit: 'Day', seconds: 24 * 60 * 60 },
  { unit: 'Hour', seconds: 60 * 60 },
  { unit: 'Minute', seconds: 60 },
  { unit: 'Second', seconds: 1 },
];

/** "5 minutes ago" */
export function timeSince(date: DateTime) {
  const age = Math.floor((nowInSteps() - localInstantOf(date)) / 1000);
  const largest = AGES.find(({ seconds }) => age >= seconds);
  if (!largest) return getMessage('JustNow') ?? '';
  const count = Math.floor(age / largest.seconds);
  return `${count} ${getMessage(`${largest.unit}${count === 1 ? '' : 's'}Ago`) ?? ''}`;
}
