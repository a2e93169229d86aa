import { isNative, type LaunchValues, launchValues } from '../core/app';
import type { MobileAppConfiguration, MobileAppManifest } from '../core/records';
import { trustedPlace } from '../core/trust';
import { DecryptData } from './decryption';
import { getLaunchedEventId } from './launchedEvent';
import { send, withSecondTry } from './rest';

/** Reads what the platform publishes: every blob is an envelope whose `Data` holds the payload. */

/** A large blob may take long to arrive, but not to begin. */
const SILENCE_MS = 12_000;
const TIMEOUT_MS = 60_000;

let askedEarly: { address: string; manifest: Promise<MobileAppManifest> } | undefined;

/**
 * For the start, while it still waits for other things: the next `getManifestBlob` takes this answer, unless the
 * app has changed to another event by then.
 */
export function askForManifest() {
  const address = manifestAddress();
  const manifest = askPlatform(address);
  manifest.catch(() => {}); // `getManifestBlob` hands the failure to its caller
  askedEarly = { address, manifest };
}

export function getManifestBlob(event = launchValues()) {
  const address = manifestAddress(event);
  const early = askedEarly;
  askedEarly = undefined;
  return early?.address === address ? early.manifest : askPlatform(address);
}

/** Where the event's manifest lies. */
function getPublicBlobUri({ blobUri, publicBlobUri }: LaunchValues) {
  return isNative() && publicBlobUri && publicBlobUri !== 'null' ? publicBlobUri : blobUri;
}

const manifestAddress = (event = launchValues()) =>
  `${trustedPlace(getPublicBlobUri(event))}/${getLaunchedEventId(event.id)}`;

/** The parameter makes every cache on the way ask the platform: the manifest keeps its name for ever. */
const askPlatform = (address: string) => getPayload<MobileAppManifest>(`${address}?_=${Date.now()}`);

const addressOf = (name: string, event = launchValues()) =>
  `${trustedPlace(event.blobUri)}/${encodeURIComponent(name)}`;

export async function getConfigurationBlob(storageId: string, event?: LaunchValues) {
  const configuration = await getPayload<MobileAppConfiguration | null>(addressOf(storageId, event));
  if (!configuration?.MobileAppPreferences || !configuration.MobileAppComponents) {
    throw new Error('An empty configuration');
  }
  return configuration;
}

export const getBlob = <Payload>(storageId: string) => getPayload<Payload>(addressOf(storageId));

/** For the few files that have no envelope. */
export const getBareBlob = (name: string) =>
  send<unknown>(addressOf(name), { silence: SILENCE_MS }, TIMEOUT_MS, (response) => response.json());

/** Answers JSON text. Encrypted data arrives as a text, in place of the list or record that it holds. */
export async function getComponentBlob(storageId: string, password: string | undefined): Promise<string> {
  const payload = await getBlob<unknown>(storageId);
  if (typeof payload !== 'string') return JSON.stringify(payload);
  if (!password) throw new Error('No key for encrypted data');
  return DecryptData(payload, password);
}

async function getPayload<Payload>(address: string) {
  const envelope = await withSecondTry(() => getEnvelope<Payload>(address));
  if (envelope?.Data === undefined) throw new Error('A blob without data');
  return envelope.Data;
}

const getEnvelope = <Payload>(address: string) =>
  send<{ Data?: Payload } | null>(address, { silence: SILENCE_MS }, TIMEOUT_MS, (response) => response.json());
