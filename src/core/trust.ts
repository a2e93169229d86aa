import { settings } from './settings';

/** A link can name any event and any address, and what comes from there could take over the stored session. */

/** The platform's API and its hub: only the app's own origin and the hosts of this build are asked. */
export function trustedAddress(address: string): string {
  if (!address) throw new Error('The event names no address');
  const { origin, host } = new URL(address, location.href);
  if (origin !== location.origin && !settings.TrustedHosts.includes(host)) {
    throw new Error(`This build does not trust the host "${host}"`);
  }
  return inFull(address);
}

/** Where an event is published. The host isn't enough: attendees upload their own files to other places on it. */
export function trustedPlace(address: string): string {
  if (!address) throw new Error('The event names no address');
  const { EventDataUris, CustomAppBlobUri, CustomAppPublicBlobUri } = settings;
  const places = [...EventDataUris, CustomAppBlobUri, CustomAppPublicBlobUri].filter(Boolean).map(inFull);
  if (!places.includes(inFull(address))) throw new Error('This build knows of no events in that place');
  return inFull(address);
}

const inFull = (address: string) => new URL(address, location.href).href.replace(/\/$/, '');
