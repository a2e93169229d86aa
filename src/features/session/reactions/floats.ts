import { getRandomInt, shuffled } from '../../../core/random';

export const audienceReactions = [
  { name: 'like', source: 'fas fa-thumbs-up', color: '#0112ff', fontSize: 18 },
  { name: 'heart', source: 'fas fa-heart', color: '#d92554', fontSize: 20 },
  { name: 'applause', source: 'fas fa-sign-language', color: '#0ab3ff', fontSize: 18 },
  { name: 'laugh', source: 'far fa-laugh-squint', color: '#00a654', fontSize: 24 },
  { name: 'surprised', source: 'far fa-surprise', color: '#851bfd', fontSize: 24 },
  { name: 'sad', source: 'far fa-sad-tear', color: '#f210fd', fontSize: 24 },
] as const;

export type Reaction = (typeof audienceReactions)[number];

/** Some equal reactions on their way up the screen. Times are in milliseconds. */
export interface Float {
  reaction: Reaction;
  count: number;
  scale: number;
  duration: number;
  delay: number;
}

/** How often reactions are read, and so how long one batch has to fill. */
export const BATCH_MS = 6000;
const MOST_PIECES = 4;
const RANGES = 5;

/** However many people react, each kind makes a few floats. The larger ones are slower. */
export function floatsOf(names: readonly unknown[], random = getRandomInt): Float[] {
  const groups = audienceReactions.map((reaction) => ({
    reaction,
    total: names.filter((name) => name === reaction.name).length,
  }));
  const largest = Math.max(...groups.map(({ total }) => total));
  const pieces = groups.flatMap(({ reaction, total }) => split(total, random).map((count) => ({ reaction, count })));
  return shuffled(pieces, random).map((piece, position) => {
    const range = Math.ceil((piece.count * RANGES) / largest) - 1;
    const delay = (position * BATCH_MS) / pieces.length;
    return { ...piece, scale: (100 + 10 * range) / 100, duration: 3600 + 600 * range, delay };
  });
}

function split(total: number, random: typeof getRandomInt) {
  const counts: number[] = [];
  let left = total;
  for (let pieces = random(1, Math.min(MOST_PIECES, total)); pieces > 0 && left > 0; pieces--) {
    const count = Math.min(random(1, total), left);
    counts.push(count);
    left -= count;
  }
  return counts;
}
