import { getQueryString } from '../core/app';
import { handleOpenURL } from '../core/device/deepLinks';
import { isIpad } from '../core/device/isIpad';
import { keepClearOfKeyboard } from '../core/device/keyboard';
import { logFailure } from '../core/log';
import * as MessageBox from '../core/MessageBox';
import { watchConnection } from '../core/offline/connection';
import type { MobileAppConfiguration } from '../core/records';
import { settings } from '../core/settings';
import * as Theme from '../core/theme/Theme';
import { delay } from '../core/waiting/delay';
import { endsInTime } from '../core/waiting/patience';
import { QUICK_MS, underMask } from '../core/waiting/underMask';
import { readCachedConfiguration } from '../data/configuration';
import { endWithOtherWindows } from '../data/endSession';
import { completeLink } from '../data/eventLink';
import { pingPlatform } from '../data/rest';
import * as LoginHelper from '../login/LoginHelper';
import * as NativeAppHelper from '../login/NativeAppHelper';
import { shell } from '../shell/shell';
import { followBackButton, reloadPage } from '../ui/layers/browserBack';
import { showView } from '../ui/screen';

/** Counted from the opening of the page. Earlier than that, iPads report a wrong screen size. */
const IPAD_DELAY_MS = 500;

/** From an opened page to the first screen. */
export async function launch() {
  keepClearOfKeyboard();
  if (LoginHelper.checkPrivateBrowsingMode()) return;
  endWithOtherWindows(); // before anything is read of what they may change
  await (shell.isNative ? NativeAppHelper.recallEvent() : completeLink());
  const prepared = Promise.all([isIpad() && delay(IPAD_DELAY_MS - performance.now()), warmUp().catch(logWarmUp)]);
  if (!(await endsInTime(prepared, QUICK_MS))) await underMask(() => prepared);

  storeSingleEvent();
  await NativeAppHelper.checkLaunch();
  shell.onLink(handleOpenURL);
  const hasEvent = Boolean(getQueryString('id'));
  // Before the phone registers for pushes, which is part of what is forgotten with another event.
  const known = hasEvent ? await LoginHelper.readKnownEvent() : null;
  if (shell.isNative) (await import('../login/phone/startPhone')).startPhone();
  if (hasEvent) await openEvent(known);
  else showView('nativeloginview');
  // Not while a sign-in link stands in the address: every history entry would keep it.
  if (!getQueryString('attendeeAppToken')) followBackButton();
}

async function openEvent(known: MobileAppConfiguration | null) {
  watchConnection(pingPlatform);
  await LoginHelper.checkExistingSession(known);
}

/** A part of the app that never arrived, for one, would leave the screen empty for good. */
export async function offerRestart(error: unknown) {
  logFailure('Starting the app', error);
  await MessageBox.alert('Error', 'Unable to connect to server').answered;
  await reloadPage();
}

/** What the event needs first is asked for side by side. */
async function warmUp() {
  if (!getQueryString('id')) return;
  LoginHelper.prepareSessionCheck();
  const configuration = await readCachedConfiguration();
  if (configuration?.Origin?.AttendeeAppId === getQueryString('id')) Theme.prepare(configuration);
}

/** Whatever failed is tried again, and reported, when it is needed. */
const logWarmUp = (error: unknown) => logFailure('Preparing the start', error);

/** A build for one event always opens that event, whatever was opened before. */
function storeSingleEvent() {
  if (!settings.IsCustomApp || !settings.IsSingleEventCustomApp) return;
  NativeAppHelper.storeEvent({
    id: settings.CustomAppAttendeeAppConfigurationId,
    eventSlug: settings.CustomAppEventSlug,
    slug: settings.CustomAppSlug,
    blobUri: settings.CustomAppBlobUri,
    publicBlobUri: settings.CustomAppPublicBlobUri,
  });
}
