import { clockAt, DAY_MS, formatClock } from '../../src/core/time/wallClock';
import { instantOn, offsetIn } from '../../src/core/time/zones';

const offsetAt = (moment: number) => offsetIn('Europe/Copenhagen', moment) ?? 0;

/** The platform's text for that zone. */
export const ZONE_TEXT = '(UTC+01:00) Brussels, Copenhagen, Madrid, Paris';

export const EVENT_DAYS = [1, 2, 3] as const;
export type EventDay = (typeof EVENT_DAYS)[number];

/** What the event's clocks show, such as "MMMM D". */
const write = (moment: number, pattern: string) => formatClock(clockAt(moment, offsetAt(moment)), pattern);

/** An event of three days, the second of which is always today. */
export class EventCalendar {
  constructor(readonly now: number) {}

  /** The zone's offset from UTC at this moment, summer time included. */
  get offset() {
    return offsetAt(this.now);
  }

  /** "May 14–16", or "April 30 – May 2" across the end of a month. */
  get dates() {
    const [first, last] = [this.moment(1, '1200'), this.moment(3, '1200')];
    const isOneMonth = write(first, 'MMMM') === write(last, 'MMMM');
    return isOneMonth
      ? `${write(first, 'MMMM D')}–${write(last, 'D')}`
      : `${write(first, 'MMMM D')} – ${write(last, 'MMMM D')}`;
  }

  get year() {
    return Number(write(this.moment(3, '1200'), 'YYYY'));
  }

  /** The moment of a wall-clock time such as "0930". */
  moment(day: EventDay, time: string): number {
    const date = formatClock(clockAt(this.now + (day - 2) * DAY_MS, this.offset), 'YYYY-MM-DD');
    return instantOn(offsetAt, `${date}T${time.slice(0, 2)}:${time.slice(2)}`);
  }

  /** When an item begins and ends, in each of the forms that travel with it. */
  span(start: number, end: number) {
    return {
      ...this.dayOf(start),
      StartTime: write(start, 'HHmm'),
      EndTime: write(end, 'HHmm'),
      StartDateTimeUtc: utcText(start),
      EndDateTimeUtc: utcText(end),
      EventTimeZoneStartDate: start,
      EventTimeZoneEndDate: end,
    };
  }

  dayOf(moment: number) {
    return {
      Date: write(moment, 'YYYY-MM-DD[T00:00:00+00:00]'),
      DateString: write(moment, 'dddd, MMMM D, YYYY'),
    };
  }
}

export const utcText = (moment: number) => `${new Date(moment).toISOString().slice(0, 19)}+00:00`;
