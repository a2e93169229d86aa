import { getComponentsOf } from '../../../core/event';
import { RecordStore } from '../../../data/stores/RecordStore';
import { storeOfEach } from '../../../data/stores/storeOfEach';
import { ResourceGallery } from '../../../data/stores/stores';

/** Hundreds of documents take long to read, so their lists are made before their cards, and kept. */
export const libraryOf = storeOfEach((id) => new RecordStore(ResourceGallery, id));

/** Resolves when all libraries that the device holds are in memory. */
export async function readLibraries() {
  await Promise.all(getComponentsOf('ResourceGallery').map(({ Id }) => libraryOf(Id).readHeld()));
}
