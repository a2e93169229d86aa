/*
 * Turns rows from the table or the hub, whose columns may be missing or of the wrong type, into
 * the question records that lists show, and works out what a changed vote does to the counts.
 * Votes travel as 'up', 'down' or null and are spread over two boolean columns. Counts pass
 * through countsOf both when they are read and after they are changed, so neither step lets a
 * negative or fractional number through.
 */
import { jsonOf, membersOf, textOf, webAddressOf } from '../../../core/outsideData';
import type { LiveQuestionVote } from '../../../data/records/live';

export const LONGEST_QUESTION = 200;
/** Other devices write the rows, and not every one keeps to the limit. */
const LONGEST_SHOWN = 2000;
const LONGEST_NAME = 100;

export type Vote = 'up' | 'down' | null;
export type Columns = Readonly<Record<string, unknown>>;

/**
 * Strictly true is needed, so a text such as "true" is no vote. If both columns are true, up wins.
 */
export const voteOf = (up: unknown, down: unknown): Vote => (up === true ? 'up' : down === true ? 'down' : null);
export const ownVote = (vote: Vote) => ({ MyThumbsUp: vote === 'up', MyThumbsDown: vote === 'down' });

/**
 * A text "3", 2.5 or a missing column counts as 0, and so does -2.
 */
const countOf = (value: unknown) => (Number.isInteger(value) ? Math.max(0, Number(value)) : 0);
export const countsOf = (row: { ThumbsUp?: unknown; ThumbsDown?: unknown }) => ({
  ThumbsUp: countOf(row.ThumbsUp),
  ThumbsDown: countOf(row.ThumbsDown),
});

export function standingOf(row: Columns) {
  const counts = countsOf(row);
  return { ...counts, Score: counts.ThumbsUp - counts.ThumbsDown };
}

/** The counts when one attendee changes their vote. */
export function recounted(row: { ThumbsUp?: unknown; ThumbsDown?: unknown }, before: Vote, after: Vote) {
  // From up to down, up changes by 0 - 1 = -1 and down by 1 - 0 = 1, so 5 and 2 become 4 and 3.
  // The same vote again changes nothing.
  const change = (thumb: Vote) => Number(after === thumb) - Number(before === thumb);
  const { ThumbsUp, ThumbsDown } = countsOf(row);
  // Taking back a vote that the row never counted stops at 0.
  return countsOf({ ThumbsUp: ThumbsUp + change('up'), ThumbsDown: ThumbsDown + change('down') });
}

export const shownText = (value: unknown) => textOf(value).slice(0, LONGEST_SHOWN);

/** A row of the table, or of a relay, in which any column may hold anything. */
export function toQuestion(row: Columns, vote: Vote): LiveQuestionVote {
  // Text that is no date parses to NaN and is passed over: Date comes first, then Timestamp, then
  // the present. Without that last resort toISOString would throw.
  const instants = [row.Date, row.Timestamp].map((text) => Date.parse(textOf(text)));
  return {
    PartitionKey: textOf(row.PartitionKey),
    RowKey: textOf(row.RowKey),
    Question: shownText(row.Question),
    Details: askerOf(row.Details),
    ...standingOf(row),
    ...ownVote(vote),
    Date: new Date(instants.find(Number.isFinite) ?? Date.now()).toISOString(),
    Approved: row.Approved !== false,
    Answered: row.Answered === true,
    Answer: shownText(row.Answer) || null,
  };
}

export function askerOf(details: unknown): LiveQuestionVote['Details'] {
  const { FirstName, LastName, PhotoUri } = membersOf(jsonOf(details));
  const name = (part: unknown) => textOf(part).slice(0, LONGEST_NAME);
  // One of the two names is enough. With neither, the question counts as anonymous, even if there
  // is a photo.
  if (!name(FirstName) && !name(LastName)) return null;
  return { FirstName: name(FirstName), LastName: name(LastName), PhotoUri: webAddressOf(PhotoUri) };
}
