import { readFileSync, writeFileSync } from 'node:fs';

/**
 * Changes to the files that the framework has made. Each can be made again. One that finds no place for itself fails:
 * a new version of the framework may have moved it.
 */
type Change = (text: string) => string;

export function edit(path: string, ...changes: Change[]) {
  const before = readFileSync(path, 'utf8');
  try {
    const after = all(changes)(before);
    if (after !== before) writeFileSync(path, after);
  } catch (error) {
    throw new Error(`${path} can't be changed`, { cause: error });
  }
}

const all =
  (changes: Change[]): Change =>
  (text) =>
    changes.reduce((changed, change) => change(changed), text);

/** Changes only what knows nothing of `sign`: the system's own tools may have written it in their way since. */
export const once =
  (sign: string, ...changes: Change[]): Change =>
  (text) =>
    text.includes(sign) ? text : all(changes)(text);

/** Puts the value wherever the pattern matches. */
export const set =
  (place: RegExp, value: string): Change =>
  (text) => {
    if (text.search(place) < 0) throw new Error(`Nothing looks like ${place}`);
    return text.replace(place, () => value);
  };

/** Adds lines, unless they are there. */
export const add =
  (lines: string, { before }: { before: string }): Change =>
  (text) => {
    if (text.includes(lines)) return text;
    if (!text.includes(before)) throw new Error(`There is no ${before.trim()}`);
    return text.replace(before, () => lines + before);
  };
