const linesOf = (text: string) => text.split('\n');

/**
 * What a note becomes when this device writes `own` over `stored`. `seen` are the texts that the attendee had before
 * them while writing. A line that is in none of those was written on another device meanwhile, and is kept at the end.
 */
export function joinTexts(own: string, stored: string, seen: readonly string[]) {
  const known = new Set([own, ...seen].flatMap(linesOf));
  const foreign = linesOf(stored).filter((line) => line.trim() !== '' && !known.has(line));
  if (foreign.length === 0) return own;
  return [own.trimEnd(), foreign.join('\n')].filter(Boolean).join('\n\n');
}
