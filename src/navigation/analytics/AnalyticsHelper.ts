import { isNative } from '../../core/app';
import { getMobileAppPreferences } from '../../core/event';
import { logFailure } from '../../core/log';
import { isOnline } from '../../core/offline/connection';
import { guid } from '../../core/random';
import type { MobileAppPreferences } from '../../core/records';
import { remember } from '../../core/remember';
import { settings } from '../../core/settings';

/**
 * Counts page views for events that have a tracking id. Nothing of the configured snippet runs, and no
 * script is fetched: each view is one small request that carries the screen's name, never the page's
 * address, which holds the launch values.
 */

let trackingId = '';

export function addTrackingCode(analytics: MobileAppPreferences['Analytics']) {
  trackingId = getTrackingID(analytics?.TrackingCode ?? '');
  if (isNative()) trackPageView('Home');
}

export function getTrackingID(trackingScript: string) {
  return /ga\('create', '([^']*)'/.exec(trackingScript)?.[1] ?? '';
}

/** The attendee opened a screen. Nothing is kept for later when there is no network. */
export async function trackPageView(title: string) {
  if (!trackingId || !isOnline()) return;
  const view: Record<string, string> = isNative()
    ? { t: 'screenview', an: getMobileAppPreferences()?.ApplicationName ?? '', cd: title }
    : { t: 'pageview', dh: location.hostname, dp: location.pathname, dt: title };
  const body = new URLSearchParams({ v: '1', tid: trackingId, cid: deviceId(), ...view });
  try {
    await fetch(`${settings.AnalyticsUri}/collect`, { method: 'POST', mode: 'no-cors', keepalive: true, body });
  } catch (error) {
    logFailure('Counting a page view', error);
  }
}

const DEVICE_ID = 'analyticsDeviceId';

/** Random, and forgotten with everything else when the attendee signs out. */
function deviceId() {
  const id = localStorage.getItem(DEVICE_ID) ?? guid();
  remember(DEVICE_ID, id);
  return id;
}
