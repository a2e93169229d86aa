import type { ListGroup } from '../../ui/list/lines';

/** A member to sort by; a leading "-" sorts from the highest value down. */
type SortKey<Item> = (keyof Item & string) | `-${keyof Item & string}`;

interface Grouping<Item> {
  heading(item: Item): string;
  /** Orders the groups; without it they follow the records. */
  by?: SortKey<Item>;
}

export interface Arrangement<Item> {
  sort?: readonly SortKey<Item>[];
  group?: Grouping<Item>;
}

/** Sorted records under their headings. Those that nothing tells apart stay in the order in which they came. */
export const arrange = <Item extends object>(records: readonly Item[], arrangement: Arrangement<Item>) =>
  inGroups(inOrder(records, arrangement), arrangement);

export const inOrder = <Item extends object>(records: readonly Item[], { sort = [], group }: Arrangement<Item>) =>
  records.toSorted(comparison(group?.by ? [group.by, ...sort] : sort));

export function inGroups<Item extends object>(sorted: readonly Item[], { group }: Arrangement<Item>) {
  const groups: ListGroup<Item>[] = [];
  let items: Item[] = [];
  for (const record of sorted) {
    const heading = group?.heading(record) ?? '';
    if (groups.length === 0 || groups.at(-1)?.heading !== heading) {
      items = [];
      groups.push({ heading, items });
    }
    items.push(record);
  }
  return groups;
}

function comparison<Item extends object>(keys: readonly SortKey<Item>[]) {
  const members = keys.map((key) => ({
    name: key.replace(/^-/, '') as keyof Item,
    direction: key.startsWith('-') ? -1 : 1,
  }));
  return (a: Item, b: Item) => {
    for (const { name, direction } of members) {
      const order = compare(a[name], b[name]);
      if (order) return order * direction;
    }
    return 0;
  };
}

/** By value or, for texts, by character code, as the platform sorts. What has no value comes first. */
function compare<Value>(a: Value, b: Value) {
  if (a === b) return 0;
  if (isMissing(a) || isMissing(b)) return Number(isMissing(b)) - Number(isMissing(a));
  return a < b ? -1 : 1;
}

const isMissing = (value: unknown) => value === null || value === undefined || value === '';
