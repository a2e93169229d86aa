import type { ReadonlySignal } from '@preact/signals';

/** Rows that belong together. An empty heading isn't drawn. */
export interface ListGroup<Item> {
  heading: string;
  items: readonly Item[];
}

/** What a list shows. Whoever holds the records decides which, in what order and under which headings. */
export interface ListSource<Item> {
  readonly groups: ReadonlySignal<readonly ListGroup<Item>[]>;
  /** A new value stands for another question, such as a search: its answer is read from the top. */
  readonly question: ReadonlySignal<unknown>;
  keyOf(item: Item): string;
  /** False for a row that a tap does nothing with, among others that are buttons. */
  opens?(item: Item): boolean;
  /** Called when the attendee nears the end of the rows. */
  nextPage?(): unknown;
}

interface HeadingLine<Item> {
  key: string;
  group: ListGroup<Item>;
}

interface RowLine<Item> {
  key: string;
  item: Item;
  /** Among the rows, counted from 1. */
  position: number;
  opens: boolean;
}

/** One line of the drawn list. */
export type Line<Item> = HeadingLine<Item> | RowLine<Item>;

export const isRow = <Item>(line: Line<Item> | undefined): line is RowLine<Item> =>
  line !== undefined && 'item' in line;

/** Where the keyboard stops. */
export const opens = <Item>(line: Line<Item> | undefined): line is RowLine<Item> => isRow(line) && line.opens;

/** For who scrolls to a group. */
export const headingKey = (heading: string) => `heading ${heading}`;

/**
 * Headings and rows in the order in which they are drawn. Keys stay the same when the data is read anew,
 * so that rows keep their place, and differ even where the data repeats an id.
 */
export function toLines<Item>(groups: readonly ListGroup<Item>[], source: Pick<ListSource<Item>, 'keyOf' | 'opens'>) {
  const lines: Line<Item>[] = [];
  const seen = new Map<string, number>();
  let position = 0;

  function unique(key: string) {
    const count = seen.get(key) ?? 0;
    seen.set(key, count + 1);
    return count ? `${key} ${count}` : key;
  }

  for (const group of groups) {
    if (group.heading) lines.push({ key: unique(headingKey(group.heading)), group });
    for (const item of group.items) {
      position += 1;
      lines.push({ key: unique(source.keyOf(item)), item, position, opens: source.opens?.(item) ?? true });
    }
  }
  return { lines, rowCount: position };
}
