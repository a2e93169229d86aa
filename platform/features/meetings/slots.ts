/*
 * Cuts the meeting hours of the event's days into slots of a quarter of an hour. The calendar
 * turns wall-clock texts into moments, and from there on all is milliseconds, so slots and lunches
 * can be compared by `overlap`.
 */
import { MINUTE_MS } from '../../../src/core/time/wallClock';
import type { EventCalendar, EventDay } from '../../event/EventCalendar';

export interface Slot {
  start: number;
  end: number;
}

const SLOT_MS = 15 * MINUTE_MS;
const DAYS: EventDay[] = [1, 2, 3];

type Hours = readonly (readonly [from: string, to: string])[];

/** When people can be met. */
export const slotTimes = {
  delegate: [
    ['1000', '1130'],
    ['1400', '1530'],
  ],
  exhibitor: [
    ['0830', '1200'],
    ['1300', '1730'],
  ],
} satisfies Record<string, Hours>;

export const slotsOf = (calendar: EventCalendar, hours: Hours): Slot[] =>
  DAYS.flatMap((day) =>
    hours.flatMap(([from, to]) => {
      const [begin, end] = [calendar.moment(day, from), calendar.moment(day, to)];
      // From 1000 to 1130 are 90 minutes: 6 slots, the last starting at 11:15.
      const count = Math.round((end - begin) / SLOT_MS);
      return Array.from({ length: count }, (_, index) => {
        const start = begin + index * SLOT_MS;
        return { start, end: start + SLOT_MS };
      });
    }),
  );

export const lunchesOf = (calendar: EventCalendar): Slot[] =>
  DAYS.map((day) => ({ start: calendar.moment(day, '1200'), end: calendar.moment(day, '1300') }));

/**
 * Touching is no overlap: a slot that ends at 12:00 leaves a lunch from 12:00 alone.
 */
export const overlap = (one: Slot, other: Slot) => one.start < other.end && other.start < one.end;
