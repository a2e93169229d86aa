import { getAppConfiguration, getQueryString, isOnline } from '../core/app';
import { lostConnection, regainedConnection } from '../core/connection';
import { handleOpenURL } from '../core/deepLinks';
import { startedOnline } from '../core/moments';
import { settings } from '../core/settings';
import * as Theme from '../core/Theme';
import { provideTemporal } from '../core/temporal';
import { readCachedConfiguration } from '../data/configuration';
import * as LoginHelper from '../login/LoginHelper';
import * as NativeAppHelper from '../login/NativeAppHelper';
import { shell } from '../shell/shell';
import { mask, showView, unmask } from '../ui/screen';
import { views } from './views';

/** Some tablets report their size wrongly when a page has only just opened. */
const LAUNCH_DELAY_MS = 500;
/** By then the first view stands and can show that the device is offline. */
const OFFLINE_NOTICE_DELAY_MS = 2000;

/** From an opened page to the first screen. */
export async function launch() {
  await Promise.all([delay(LAUNCH_DELAY_MS), provideTemporal(), warmUp()]);
  mask();
  coverWholeDisplay();
  if (LoginHelper.checkPrivateBrowsingMode()) return;

  storeSingleEvent();
  await NativeAppHelper.checkLaunch();
  shell.onLink(handleOpenURL);
  if (!getQueryString('id')) return askForEventCode();

  followConnection();
  await LoginHelper.checkExistingSession(getAppConfiguration());
  if (isOnline()) await startedOnline.reach();
}

/** The launch has to wait anyway: what a known event needs next is read meanwhile. */
async function warmUp() {
  views.main.preload().catch(() => {}); // tried again, and reported, when it is shown
  const configuration = await readCachedConfiguration();
  if (configuration) Theme.prepareFont(configuration);
}

function askForEventCode() {
  unmask();
  showView('nativeloginview');
}

/** Reaches under a notch and around rounded corners. */
function coverWholeDisplay() {
  const viewport = document.querySelector<HTMLMetaElement>('meta[name=viewport]');
  if (viewport) viewport.content += ', viewport-fit=cover';
}

/** A build for one event always opens that event, whatever was opened before. */
function storeSingleEvent() {
  if (!settings.IsCustomApp || !settings.IsSingleEventCustomApp) return;
  localStorage.setItem('nativeapp-AttendeeAppConfigurationId', settings.CustomAppAttendeeAppConfigurationId);
  localStorage.setItem('nativeapp-EventSlug', settings.CustomAppEventSlug);
  localStorage.setItem('nativeapp-Slug', settings.CustomAppSlug);
  localStorage.setItem('nativeapp-BlobUri', settings.CustomAppBlobUri);
  localStorage.setItem('nativeapp-PublicBlobUri', settings.CustomAppPublicBlobUri);
}

function followConnection() {
  shell.on('offline', lostConnection);
  shell.on('online', regainedConnection);
  if (!isOnline()) setTimeout(lostConnection, OFFLINE_NOTICE_DELAY_MS);
}

const delay = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
