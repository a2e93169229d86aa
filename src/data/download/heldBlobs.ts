import type { MobileAppComponent } from '../../core/records';
import { Turns } from '../../core/waiting/Turns';
import { getComponentBlob } from '../blobs';
import { getHeldComponentData, storeComponentData } from '../ComponentDataHelper';

/**
 * Which blob each data in the cache comes from. That is noted in the cache itself, and only once the data is there: a
 * wipe takes both together, and whatever went wrong on the way is tried again.
 */

const noteOf = (name: string) => `BlobOf-${name}`;

export const dataNameOf = ({ ComponentDataField, Id }: MobileAppComponent) => `${ComponentDataField}-${Id}`;

export const heldBlob = (name: string) => getHeldComponentData<string>(noteOf(name));

const turnsOf = new Map<string, Turns>();

export async function storeBlob(
  name: string,
  storageId: string,
  password: string | undefined,
  notBefore?: Promise<unknown>,
) {
  const turns = turnsOf.get(name) ?? new Turns();
  turnsOf.set(name, turns);
  const isInTurn = turns.begin();
  await notBefore;
  const json = await getComponentBlob(storageId, password);
  if (!isInTurn()) return;
  await storeComponentData(name, json);
  await storeComponentData(noteOf(name), JSON.stringify(storageId));
}
