import { followDeviceZone } from './deviceZone';

export const MINUTE_MS = 60 * 1000;
export const DAY_MS = 24 * 60 * MINUTE_MS;

/** What a calendar and a clock on the wall show. */
export interface WallClock {
  readonly year: number;
  readonly month: number;
  readonly day: number;
  /** Monday is 1. */
  readonly dayOfWeek: number;
  readonly hour: number;
  readonly minute: number;
  readonly second: number;
}

/** A moment, as the platform writes it or as an object. Records may lack it. */
export type DateTime = string | Date | null | undefined;

const WITHOUT_OFFSET = /T[\d:.]+$/;
const DAY_ALONE = /^\d{4}-\d\d-\d\d$/;
const YEAR = /\d{4}/;

/** Milliseconds since 1970, NaN for no date. A text without an offset is in UTC. */
export function instantOf(dateTime: DateTime) {
  if (!dateTime) return Number.NaN;
  if (typeof dateTime === 'string') return Date.parse(WITHOUT_OFFSET.test(dateTime) ? `${dateTime}Z` : dateTime);
  return dateTime.getTime();
}

/** The same for texts that were written for people: without an offset they are in the device's zone. */
export function localInstantOf(dateTime: DateTime) {
  if (typeof dateTime !== 'string') return instantOf(dateTime);
  followDeviceZone();
  if (DAY_ALONE.test(dateTime)) return Date.parse(`${dateTime}T00:00`);
  return YEAR.test(dateTime) ? Date.parse(dateTime) : Number.NaN; // browsers make up a missing year
}

/** What clocks show that are `offset` milliseconds ahead of UTC. */
export function clockAt(instant: number, offset: number): WallClock | null {
  if (Number.isNaN(instant)) return null;
  const date = new Date(instant + offset);
  return {
    year: date.getUTCFullYear(),
    month: date.getUTCMonth() + 1,
    day: date.getUTCDate(),
    dayOfWeek: date.getUTCDay() || 7,
    hour: date.getUTCHours(),
    minute: date.getUTCMinutes(),
    second: date.getUTCSeconds(),
  };
}

/** Milliseconds that the device's own clock is ahead of UTC. */
export function deviceOffset(instant: number) {
  followDeviceZone();
  return -new Date(instant).getTimezoneOffset() * MINUTE_MS;
}

/** What it shows. */
export const deviceClock = (instant: number) => clockAt(instant, deviceOffset(instant));

const MONTHS = 'January February March April May June July August September October November December'.split(' ');
const WEEKDAYS = 'Monday Tuesday Wednesday Thursday Friday Saturday Sunday'.split(' ');

const monthName = ({ month }: WallClock) => MONTHS[month - 1] ?? '';
const weekdayName = ({ dayOfWeek }: WallClock) => WEEKDAYS[dayOfWeek - 1] ?? '';
const twoDigits = (value: number) => String(value).padStart(2, '0');

/** A token stands before those that it begins with. */
const TOKENS: Record<string, (clock: WallClock) => string | number> = {
  YYYY: ({ year }) => String(year).padStart(4, '0'),
  MMMM: monthName,
  MMM: (clock) => monthName(clock).slice(0, 3),
  MM: ({ month }) => twoDigits(month),
  dddd: weekdayName,
  ddd: (clock) => weekdayName(clock).slice(0, 3),
  DD: ({ day }) => twoDigits(day),
  D: ({ day }) => day,
  HH: ({ hour }) => twoDigits(hour),
  H: ({ hour }) => hour,
  h: ({ hour }) => ((hour + 11) % 12) + 1,
  mm: ({ minute }) => twoDigits(minute),
  ss: ({ second }) => twoDigits(second),
  a: ({ hour }) => (hour < 12 ? 'am' : 'pm'),
};
const TOKEN = new RegExp(`\\[([^\\]]*)\\]|${Object.keys(TOKENS).join('|')}`, 'g');

/** Writes "dddd, MMM D, h:mma" as "Thursday, May 2, 5:05pm"; text in square brackets stays as it is. */
export function formatClock(clock: WallClock | null, pattern: string) {
  if (!clock) return '';
  return pattern.replace(TOKEN, (token, literal?: string) => literal ?? String(TOKENS[token]?.(clock)));
}
