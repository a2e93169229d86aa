import { DAY_MS } from './wallClock';

const clocks = new Map<string, Intl.DateTimeFormat | null>();

function openClock(timeZone: string) {
  const number = 'numeric';
  const parts = { year: number, month: number, day: number, hour: number, minute: number, second: number } as const;
  try {
    return new Intl.DateTimeFormat('en-US', { timeZone, hourCycle: 'h23', ...parts });
  } catch {
    return null;
  }
}

function clockOf(zone: string) {
  if (!clocks.has(zone)) clocks.set(zone, openClock(zone));
  return clocks.get(zone) ?? null;
}

function lookUp(instant: number, clock: Intl.DateTimeFormat) {
  const shown = new Map(clock.formatToParts(instant).map(({ type, value }) => [type, Number(value)]));
  const part = (type: Intl.DateTimeFormatPartTypes) => shown.get(type) ?? 0;
  const asUtc = Date.UTC(part('year'), part('month') - 1, part('day'), part('hour'), part('minute'), part('second'));
  return asUtc - Math.floor(instant / 1000) * 1000;
}

const offsetsOfDays = new Map<string, number | null>();

/**
 * Milliseconds that a zone such as "Europe/Paris" is ahead of UTC, or null for one that this device never heard of.
 * Lists ask for every row, and zones are slow to look up: one answer serves a whole day, unless the clocks change on it.
 */
export function offsetIn(zone: string, instant: number) {
  const clock = clockOf(zone);
  if (!clock || Number.isNaN(instant)) return null;
  const day = Math.floor(instant / DAY_MS);
  const key = `${zone} ${day}`;
  if (!offsetsOfDays.has(key)) {
    const offset = lookUp(day * DAY_MS, clock);
    offsetsOfDays.set(key, offset === lookUp((day + 1) * DAY_MS, clock) ? offset : null);
  }
  return offsetsOfDays.get(key) ?? lookUp(instant, clock);
}

/**
 * When clocks show a day and a time such as "2024-05-01T09:30"; NaN when that is none. A time that the clocks leave out
 * in spring counts as the one after the change.
 */
export function instantOn(offsetAt: (instant: number) => number, shown: string) {
  const asUtc = Date.parse(`${shown}Z`);
  const guess = asUtc - offsetAt(asUtc);
  const instant = asUtc - offsetAt(guess);
  // A time that is left out leads to either side of the change.
  return offsetAt(instant) === offsetAt(guess) ? instant : Math.max(instant, guess);
}
