/*
 * Builds any number of programme slots from short word lists, with no randomness, so the same
 * count gives the same talks in the same order. Each field is derived from the talk's index alone,
 * by stepping through a list at its own pace and starting again at its end.
 */
import type { EventDay } from '../EventCalendar';
import { COMPATRIOTS } from '../people/names';
import { SPEAKERS, type SpeakerName } from '../people/speakers';
import { TRACKS, type TrackName } from './labels';
import type { Slot } from './Slot';

const SUBJECTS =
  'Benches,Puddles,Zebra Crossings,Lime Trees,Loading Bays,Bus Shelters,Drinking Fountains,Bicycle Racks,Pigeons,Manholes,Hedges,Doorsteps,Street Lamps,Moss,Kiosks,Potholes'.split(
    ',',
  );
const CITIES = COMPATRIOTS.flatMap(({ cities }) => cities.split(' '));
const PARAGRAPH =
  '<p>We counted who walked past, who stopped and who stayed, on wet days and dry ones, before the change and for a year ' +
  'after it. The talk shows what it cost, what the neighbours said, and <strong>what we would do differently</strong>.</p>';
/** As long as the abstracts of a scientific meeting: 900 talks make 3 MB. */
const PARAGRAPHS = 8;
const DAYS: EventDay[] = [1, 2, 3];
const FIRST_HOUR = 9;
const HOURS = 8;

/**
 * Wraps round at the end of the list. The list must not be empty, as the index would then be NaN
 * and the result undefined.
 */
const take = <Item>(items: readonly Item[], index: number) => items[index % items.length] as Item;
const clock = (hour: number, minute: number) => `${hour}`.padStart(2, '0') + `${minute}`.padStart(2, '0');

/** Ten-minute talks that fill a programme to any size, for measuring. */
export function lightningTalks(count: number): Slot[] {
  // A negative count gives an empty list instead of the RangeError that a negative length can
  // raise.
  return Array.from({ length: Math.max(0, count) }, (_, index) => {
    const subject = take(SUBJECTS, index);
    const city = take(CITIES, Math.floor(index / SUBJECTS.length));
    // Stays 0 until each subject has met each city, and then numbers the repeats from "Part 2",
    // which keeps their names apart.
    const round = Math.floor(index / (SUBJECTS.length * CITIES.length));
    // Three talks, one for each day, share an hour before it moves on. Index 17 gives 9 + (5 % 8)
    // = 14 on day 3, and index 24 is back at 9.
    const hour = FIRST_HOUR + (Math.floor(index / DAYS.length) % HOURS);
    return {
      day: take(DAYS, index),
      from: clock(hour, 0),
      to: clock(hour, 10),
      name: `${subject} in ${city}${round ? `, Part ${round + 1}` : ''}`,
      place: `Courtyard Stage ${(index % 4) + 1}`,
      track: take(Object.keys(TRACKS) as TrackName[], index),
      overview: `<p>Ten minutes, <em>five pictures</em>, one idea to take home.</p>${PARAGRAPH}`,
      details: PARAGRAPH.repeat(PARAGRAPHS),
      speakers: [take(Object.keys(SPEAKERS) as SpeakerName[], index)],
    };
  });
}
