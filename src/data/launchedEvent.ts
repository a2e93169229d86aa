import { getQueryString } from '../core/app';
import { settings } from '../core/settings';

/**
 * Where the event's data lies. A link can name any event and any address, and what comes from there
 * could take over the stored session: only the app's own origin and the hosts of this build are asked.
 */
export function trustedAddress(address: string): string {
  if (!address) throw new Error('The event names no address');
  const { origin, host, href } = new URL(address, location.href);
  if (origin !== location.origin && !settings.TrustedHosts.includes(host)) {
    throw new Error(`This build does not trust the host "${host}"`);
  }
  return href.replace(/\/$/, '');
}

export const isEventId = (text: string) => /^[\da-f-]+$/i.test(text);

/** The launched event's id, which also names its manifest and its folder on the device. */
export function getLaunchedEventId(): string {
  const id = getQueryString('id');
  if (!isEventId(id)) throw new Error('The launch id is no id');
  return id;
}
