import { getQueryString } from '../core/app';
import { getPublicBlobUri } from '../core/Helper';
import type { MobileAppManifest } from '../core/records';
import { trustedPlace } from '../core/trust';
import { DecryptData } from './decryption';
import { getLaunchedEventId } from './launchedEvent';
import { send } from './rest';

/** Reads what the platform publishes: every blob is an envelope whose `Data` holds the payload. */

const MANIFEST_TIMEOUT_MS = 30_000;
const BLOB_TIMEOUT_MS = 60_000;

let askedEarly: { address: string; manifest: Promise<MobileAppManifest> } | undefined;

/**
 * For the start, while it still waits for other things: the next `getManifestBlob` takes this answer, unless the
 * app has changed to another event by then.
 */
export function askForManifest(timeout: number) {
  const address = manifestAddress();
  const manifest = askPlatform(address, timeout);
  manifest.catch(() => {}); // `getManifestBlob` hands the failure to its caller
  askedEarly = { address, manifest };
}

export function getManifestBlob(timeout = MANIFEST_TIMEOUT_MS) {
  const address = manifestAddress();
  const early = askedEarly;
  askedEarly = undefined;
  return early?.address === address ? early.manifest : askPlatform(address, timeout);
}

const manifestAddress = () => `${trustedPlace(getPublicBlobUri())}/${getLaunchedEventId()}`;

/** The parameter makes every cache on the way ask the platform: the manifest keeps its name for ever. */
const askPlatform = (address: string, timeout: number) =>
  getPayload<MobileAppManifest>(`${address}?_=${Date.now()}`, timeout);

export function getBlob<Payload>(storageId: string) {
  const address = `${trustedPlace(getQueryString('blobUri'))}/${encodeURIComponent(storageId)}`;
  return getPayload<Payload>(address, BLOB_TIMEOUT_MS);
}

/** Answers JSON text. Encrypted data arrives as a text, in place of the list or record that it holds. */
export async function getComponentBlob(storageId: string, password: string | undefined): Promise<string> {
  const payload = await getBlob<unknown>(storageId);
  if (typeof payload !== 'string') return JSON.stringify(payload);
  if (!password) throw new Error('No key for encrypted data');
  return DecryptData(payload, password);
}

async function getPayload<Payload>(address: string, timeout: number) {
  const envelope = await send<{ Data?: Payload } | null>(address, {}, timeout, (response) => response.json());
  if (envelope?.Data === undefined) throw new Error('A blob without data');
  return envelope.Data;
}
