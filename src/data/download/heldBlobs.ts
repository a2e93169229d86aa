import type { MobileAppComponent } from '../../core/records';
import { getComponentBlob } from '../blobs';
import { getHeldComponentData, storeComponentData } from '../ComponentDataHelper';

/**
 * Which blob each data in the cache comes from. That is noted in the cache itself, and only once the data is there: a
 * wipe takes both together, and whatever went wrong on the way is tried again.
 */

const noteOf = (name: string) => `BlobOf-${name}`;

export const dataNameOf = ({ ComponentDataField, Id }: MobileAppComponent) => `${ComponentDataField}-${Id}`;

export const heldBlob = (name: string) => getHeldComponentData<string>(noteOf(name));

export async function storeBlob(name: string, storageId: string, password: string | undefined) {
  await storeComponentData(name, await getComponentBlob(storageId, password));
  await storeComponentData(noteOf(name), JSON.stringify(storageId));
}
