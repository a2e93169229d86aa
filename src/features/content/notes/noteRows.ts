import type { Note } from '../../../subjects/notes/Notebook';

const SHOWN_LETTERS = 36;

const compare = (one: string, other: string) => Number(one > other) - Number(one < other);

export const newestFirst = (notes: Iterable<Note>) =>
  [...notes].sort((one, other) => compare(other.Date, one.Date) || compare(one.Notes, other.Notes));

/** What a row shows of a note: the beginnings of its first line and of the rest. */
export function summaryOf(text: string) {
  const [first = '', ...others] = text.split('\n');
  return { heading: beginningOf(first), rest: beginningOf(others.join('\n')) };
}

function beginningOf(text: string) {
  const letters = [...text];
  return letters.length > SHOWN_LETTERS ? `${letters.slice(0, SHOWN_LETTERS).join('')}...` : text;
}
