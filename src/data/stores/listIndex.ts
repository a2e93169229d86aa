import { untracked } from '@preact/signals';
import { getHeldComponentData, getRevision } from '../ComponentDataHelper';
import { listIn } from './componentList';

/**
 * Reads a list of the event's data by its items' ids, in its order. There may be thousands, so the device's copy is
 * read once for each version of it.
 */
export function listIndex<Item extends object>(idOf: (item: Item) => string) {
  let held: { storageId: string; revision: number; items: Promise<ReadonlyMap<string, Item>> } | undefined;

  return (storageId: string) => {
    const revision = untracked(() => getRevision(storageId));
    if (held?.storageId !== storageId || held.revision !== revision) {
      held = { storageId, revision, items: readItems(storageId, idOf) };
    }
    return held.items;
  };
}

async function readItems<Item extends object>(storageId: string, idOf: (item: Item) => string) {
  const items = new Map<string, Item>();
  for (const item of listIn<Item>(await getHeldComponentData(storageId))) {
    if (!items.has(idOf(item))) items.set(idOf(item), item);
  }
  return items;
}
