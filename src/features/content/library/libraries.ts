import { getAppConfiguration } from '../../../core/app';
import type { MobileAppComponent } from '../../../core/records';
import type { ResourceGalleryDocument } from '../../../data/records/content';
import { RecordStore } from '../../../data/stores/RecordStore';
import { ResourceGallery } from '../../../data/stores/stores';

/** Hundreds of documents take long to read, so their lists are made before their cards, and kept. */
const stores = new Map<string, RecordStore<ResourceGalleryDocument>>();

export function libraryOf({ Id }: MobileAppComponent) {
  const known = stores.get(Id);
  if (known) return known;
  const store = new RecordStore(ResourceGallery, Id);
  store.followDevice();
  stores.set(Id, store);
  return store;
}

/** Resolves when all libraries that the device holds are in memory. */
export async function readLibraries() {
  const components = getAppConfiguration()?.MobileAppComponents.filter(({ Type }) => Type === 'ResourceGallery') ?? [];
  await Promise.all(components.map((component) => libraryOf(component).readHeld()));
}
