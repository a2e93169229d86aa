import { Temporal } from 'temporal-polyfill';

const ZONE = 'Europe/Copenhagen';

/** The platform's text for that zone. */
export const ZONE_TEXT = '(UTC+01:00) Brussels, Copenhagen, Madrid, Paris';

export type EventDay = 1 | 2 | 3;

/** An event of three days, the second of which is always today. */
export class EventCalendar {
  private readonly today: Temporal.PlainDate;

  constructor(readonly now: number) {
    this.today = this.localTime(now).toPlainDate();
  }

  /** The zone's offset from UTC at this moment, summer time included. */
  get offset() {
    return this.localTime(this.now).offsetNanoseconds / 1_000_000;
  }

  /** "14–16 May", or "30 April – 2 May" across the end of a month. */
  get dates() {
    const [first, last] = [this.date(1), this.date(3)];
    return first.month === last.month
      ? `${first.day}–${last.day} ${monthOf(last)}`
      : `${first.day} ${monthOf(first)} – ${last.day} ${monthOf(last)}`;
  }

  get year() {
    return this.date(3).year;
  }

  /** The moment of a wall-clock time such as "0930". */
  moment(day: EventDay, time: string): number {
    const plainTime = `${time.slice(0, 2)}:${time.slice(2)}`;
    return this.date(day).toZonedDateTime({ timeZone: ZONE, plainTime }).epochMilliseconds;
  }

  /** When an item begins and ends, in each of the forms that travel with it. */
  span(start: number, end: number) {
    return {
      ...this.dayOf(start),
      StartTime: this.clockText(start),
      EndTime: this.clockText(end),
      StartDateTimeUtc: utcText(start),
      EndDateTimeUtc: utcText(end),
      EventTimeZoneStartDate: start,
      EventTimeZoneEndDate: end,
    };
  }

  dayOf(moment: number) {
    const date = this.localTime(moment).toPlainDate();
    return {
      Date: `${date}T00:00:00+00:00`,
      DateString: `${weekdayOf(date)}, ${date.day} ${monthOf(date)} ${date.year}`,
    };
  }

  private clockText(moment: number) {
    return this.localTime(moment).toPlainTime().toString().slice(0, 5).replace(':', '');
  }

  private localTime(moment: number) {
    return Temporal.Instant.fromEpochMilliseconds(moment).toZonedDateTimeISO(ZONE);
  }

  private date(day: EventDay) {
    return this.today.add({ days: day - 2 });
  }
}

const MONTHS = 'January February March April May June July August September October November December'.split(' ');
const WEEKDAYS = 'Monday Tuesday Wednesday Thursday Friday Saturday Sunday'.split(' ');

const monthOf = (date: Temporal.PlainDate) => MONTHS[date.month - 1];
const weekdayOf = (date: Temporal.PlainDate) => WEEKDAYS[date.dayOfWeek - 1];

export const utcText = (moment: number) => `${new Date(moment).toISOString().slice(0, 19)}+00:00`;
