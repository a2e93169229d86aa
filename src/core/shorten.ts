const DOTS = '...';
/** At most so many characters more are left out, so that the text ends with a whole word. */
const LONGEST_CUT = 15;

/** At most so many characters of a text, cut between words where one ends late enough. */
export function shorten(text: string, longest: number) {
  if (text.length <= longest) return text;
  const cut = longest - DOTS.length;
  const end = Math.max(...[' ', '.', '!', '?'].map((stop) => text.lastIndexOf(stop, cut)));
  return text.slice(0, end >= longest - LONGEST_CUT ? end : cut) + DOTS;
}
