const LONGEST = 40;
const DOTS = '...';
/** A word's end before this position would leave too little of the text. */
const EARLIEST_END = 25;

/** At most 40 characters of a text, cut between words where one ends late enough. */
export function shorten(text: string) {
  if (text.length <= LONGEST) return text;
  const end = Math.max(...[' ', '.', '!', '?'].map((stop) => text.lastIndexOf(stop, LONGEST - DOTS.length)));
  return text.slice(0, end >= EARLIEST_END ? end : LONGEST - DOTS.length) + DOTS;
}
