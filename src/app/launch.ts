import { getAppConfiguration, getQueryString, isOnline } from '../core/app';
import { handleOpenURL } from '../core/device/deepLinks';
import { logFailure } from '../core/log';
import * as MessageBox from '../core/MessageBox';
import { startedOnline } from '../core/moments';
import { lostConnection, regainedConnection } from '../core/offline/connection';
import { settings } from '../core/settings';
import * as Theme from '../core/theme/Theme';
import { provideTemporal } from '../core/time/temporal';
import { readCachedConfiguration } from '../data/configuration';
import { endWithOtherWindows } from '../data/endSession';
import * as LoginHelper from '../login/LoginHelper';
import * as NativeAppHelper from '../login/NativeAppHelper';
import { shell } from '../shell/shell';
import { mask, showView, unmask } from '../ui/screen';
import { views } from './views';

/** Counted from the opening of the page. Earlier than that, some tablets report a wrong screen size. */
const LAUNCH_DELAY_MS = 500;
/** By then the first view stands and can show that the device is offline. */
const OFFLINE_NOTICE_DELAY_MS = 2000;

/** From an opened page to the first screen. */
export async function launch() {
  coverWholeDisplay();
  if (LoginHelper.checkPrivateBrowsingMode()) return;
  await Promise.all([delay(LAUNCH_DELAY_MS - performance.now()), provideTemporal(), warmUp().catch(logWarmUp)]);
  mask();

  storeSingleEvent();
  await NativeAppHelper.checkLaunch();
  shell.onLink(handleOpenURL);
  if (shell.isNative) (await import('../login/phone/startPhone')).startPhone();
  if (!getQueryString('id')) return askForEventCode();

  followConnection();
  endWithOtherWindows();
  await LoginHelper.checkExistingSession(getAppConfiguration() ?? (await readCachedConfiguration()));
  if (isOnline()) await startedOnline.reach();
}

/** A part of the app that never arrived, for one, would leave the screen empty for good. */
export async function offerRestart(error: unknown) {
  logFailure('Starting the app', error);
  await MessageBox.alert('Error', 'Unable to connect to server').answered;
  location.reload();
}

/** The launch has to wait anyway: what a known event needs next is read meanwhile. */
async function warmUp() {
  views.main.preload().catch(logWarmUp);
  if (!getQueryString('id')) return;
  const configuration = await readCachedConfiguration();
  if (!configuration) return;
  LoginHelper.prepareSessionCheck();
  Theme.prepareFont(configuration);
}

/** Whatever failed is tried again, and reported, when it is needed. */
const logWarmUp = (error: unknown) => logFailure('Preparing the start', error);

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
  NativeAppHelper.storeEvent({
    AttendeeAppConfigurationId: settings.CustomAppAttendeeAppConfigurationId,
    EventSlug: settings.CustomAppEventSlug,
    Slug: settings.CustomAppSlug,
    BlobUri: settings.CustomAppBlobUri,
    PublicBlobUri: settings.CustomAppPublicBlobUri,
  });
}

function followConnection() {
  shell.on('offline', lostConnection);
  shell.on('online', regainedConnection);
  setTimeout(() => isOnline() || lostConnection(), OFFLINE_NOTICE_DELAY_MS);
}

const delay = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
