import { getMessage, getQueryString, isNative } from '../core/app';
import { startAnew } from '../core/device/deepLinks';
import { getUserDetails, loggedIn, removeParameterFromUrl } from '../core/Helper';
import { logFailure } from '../core/log';
import * as MessageBox from '../core/MessageBox';
import { eventOpened, signedIn } from '../core/moments';
import { isOnline, platformIsSilent } from '../core/offline/connection';
import type {
  LoginResponse,
  MobileAppComponent,
  MobileAppConfiguration,
  MobileAppManifest,
  MobileAppPreferences,
} from '../core/records';
import { settings } from '../core/settings';
import * as IconHelper from '../core/theme/IconHelper';
import { overrideCss } from '../core/theme/Theme';
import { underMask } from '../core/underMask';
import { askForManifest } from '../data/blobs';
import { removeLocalData } from '../data/ComponentDataHelper';
import { loadConfiguration, loadManifest, setUserDetails } from '../data/configuration';
import { checkAttendeeData, checkForDataUpdates } from '../data/download/download';
import * as rest from '../data/rest';
import { shell } from '../shell/shell';
import { reloadPage } from '../ui/layers/browserBack';
import { escapeHtml } from '../ui/Markup';
import { showView } from '../ui/screen';
import { checkForNewComponentsRequiringLogin } from './attendeeData';
import { offerHomeScreen } from './homeScreen/HomeScreenHint';
import { showPrivateBrowsingPanel } from './homeScreen/PrivateBrowsingPanel';
import { completeSignIn } from './Login';
import { versionCompare } from './NativeAppHelper';
import { availability, firstView } from './opening/opening';
import { checkOrganisation } from './phone/organisationSignIn';

/** Decides at start-up what the attendee sees first, and later which components may open. */

const SPLASH_MS = 4000;
/** On crowded Wi-Fi nobody waits longer to hear whether an event that the device holds has changed. */
const PATIENCE_MS = 8000;

/** While the start still waits for other things: asks what has changed since the device was last here. */
export function prepareSessionCheck() {
  if (isOnline()) askForManifest(PATIENCE_MS);
}

export async function checkExistingSession(cached: MobileAppConfiguration | null): Promise<void> {
  const known = (await forgetOtherEvent()) ? null : cached;
  if (isOnline()) return startOnline(known);
  if (known && localStorage.getItem('lastupdated') !== null) return addViewPort(known, false);
  MessageBox.alert(
    'Error',
    'The application data has not been previously loaded and you are currently offline.  Please ensure your device is online and re-launch the app.',
  );
}

/** The device holds one event at a time. */
async function forgetOtherEvent() {
  const owner = localStorage.getItem('AttendeeAppId');
  if (owner === null || owner === getQueryString('id')) return false;
  await removeLocalData();
  return true;
}

/** Brings the event up to date before anything of it shows. */
async function startOnline(known: MobileAppConfiguration | null) {
  let manifest: MobileAppManifest;
  try {
    manifest = await underMask(() => loadManifest(known ? PATIENCE_MS : undefined));
  } catch (error) {
    logFailure('Loading the manifest', error);
    if (known) platformIsSilent();
    return goOnWith(known, getMessage('UnableToConnectToServer', 'Unable to connect to server') + reasonOf(error));
  }
  if (manifest.EventDeleted) return tellDeleted();
  warnOfOldVersion(manifest.MinAppVersion);

  let current = known;
  if (!current || manifest.ConfigurationStorageId !== localStorage.getItem('ConfigurationStorageId')) {
    try {
      current = await underMask(() => loadConfiguration(manifest.ConfigurationStorageId));
    } catch (error) {
      logFailure('Loading the configuration', error);
      return goOnWith(
        known,
        getMessage('UnableToLoadApplicationPreferences', 'Unable to load application preferences'),
      );
    }
    const { MobileAppComponents } = current;
    await underMask(() => checkForNewComponentsRequiringLogin(MobileAppComponents));
  }
  checkAttendeeData(manifest);
  const opened = addViewPort(current, true);
  checkForDataUpdates(manifest);
  await opened;
}

const reasonOf = (error: unknown) =>
  error instanceof rest.RestFailure && error.status ? `: ${escapeHtml(error.message)}` : '';

/** After a failed download: with what the device holds, as if offline. A device that holds nothing tries again. */
async function goOnWith(known: MobileAppConfiguration | null, failure: string | null) {
  const { answered } = MessageBox.alert(getMessage('Error', 'Error'), failure);
  if (known) return addViewPort(known, false);
  await answered;
  await reloadPage();
}

async function warnOfOldVersion(needed: string | null) {
  if (!isNative() || needed === null) return;
  const { number } = await shell.appVersion();
  if (versionCompare(number, needed) !== -1) return;
  MessageBox.alert('Warning', 'To access all the features of this app, you will need to update to the latest version.');
}

/** Opens the event unless its organiser keeps it closed. */
async function addViewPort(configuration: MobileAppConfiguration, online: boolean) {
  const preferences = configuration.MobileAppPreferences;
  const state = availability(preferences, Date.now());
  if (state !== 'open') return tellUnavailable(state, preferences);

  IconHelper.addAppleTouchIcon(preferences);
  eventOpened.reach();
  await Promise.all([overrideCss(configuration), showSplash(preferences, online)]);
  await checkLogin(configuration);
}

async function tellUnavailable(state: 'closed' | 'notYetOpen', preferences: MobileAppPreferences) {
  const { ClosedHeading, ClosedMessage, NotYetOpenHeading, NotYetOpenMessage } = preferences;
  const notice =
    state === 'closed'
      ? MessageBox.alert(ClosedHeading ?? '', ClosedMessage || 'App is closed', { headingIcon: 'fas fa-do-not-enter' })
      : MessageBox.alert(NotYetOpenHeading ?? '', NotYetOpenMessage || 'App is not yet open', {
          headingIcon: 'far fa-clock',
        });
  await notice.answered;
  await leaveStoredEvent();
}

async function tellDeleted() {
  const text = getMessage('ThisAppIsNoLongerAvailable', 'This app is no longer available');
  await MessageBox.alert(getMessage('Error', 'Error'), text).answered;
  await leaveStoredEvent();
}

/** A device that was told its event by a code asks for the next one. */
async function leaveStoredEvent() {
  if (localStorage.getItem('nativeapp-AttendeeAppConfigurationId') === null) return;
  await removeLocalData({ beforeReload: true });
  await startAnew();
}

/** Left out once after a reload that the app made itself. */
async function showSplash({ SplashImage }: MobileAppPreferences, online: boolean) {
  const isSuppressed = localStorage.getItem('supressSplash') !== null;
  localStorage.removeItem('supressSplash');
  if (!SplashImage || isSuppressed || !online) return;
  showView('splashview');
  await new Promise((resolve) => setTimeout(resolve, SPLASH_MS));
}

/** Signs in by the launch's link, or shows what the attendee may see as things are. */
async function checkLogin(configuration: MobileAppConfiguration) {
  const attendeeAppToken = takeLaunchToken();
  if (await checkOrganisation()) return;
  if (attendeeAppToken && !loggedIn()) await underMask(() => authTokenLogin(attendeeAppToken));
  else showFirstView(configuration);
  offerHomeScreen();
}

/** A token opens the attendee's account, so it doesn't stay where it can be read, copied or kept. */
function takeLaunchToken() {
  const token = getQueryString('attendeeAppToken');
  if (token) history.replaceState(history.state, '', removeParameterFromUrl(location.href, 'attendeeAppToken'));
  return token;
}

function showFirstView(configuration: MobileAppConfiguration) {
  const view = firstView(configuration);
  if (view === 'loginview' && isNative() && !(settings.IsCustomApp && settings.IsSingleEventCustomApp)) {
    localStorage.setItem('forcedLoginShowBack', 'yes');
  }
  showView(view);
  if (loggedIn()) signedIn.reach();
}

async function authTokenLogin(attendeeAppToken: string) {
  const reply = await rest.get<LoginResponse>('Login/TokenLogin', { attendeeAppToken }).catch((error) => {
    logFailure('Signing in by link', error);
    return null;
  });
  if (reply?.UserDetails) {
    await setUserDetails(reply.UserDetails);
    return completeSignIn(reply);
  }
  MessageBox.alert(getMessage('Error'), getMessage(reply ? 'InvalidAuthenticationToken' : 'UnableToLogin'));
  showView('main');
}

export type Access = 'open' | 'signInFirst' | 'refused';

/** Whether the attendee may open the component as things are. Cards without a component are open to all. */
export function checkIfRequiresLogin(component: MobileAppComponent | undefined): Access {
  if (!component?.RequiresLogin) return 'open';
  const attendee = getUserDetails();
  if (!attendee) return 'signInFirst';
  return attendee.VisibleComponentIds?.includes(component.Id) ? 'open' : 'refused';
}

/** True when the app must stop here: a browser that keeps nothing can't run it. */
export function checkPrivateBrowsingMode(): boolean {
  if (isNative()) return false;
  try {
    localStorage.setItem('sTest', 'test');
    localStorage.removeItem('sTest');
    return false;
  } catch (error) {
    logFailure('Keeping data in this browser', error);
  }
  showPrivateBrowsingPanel();
  return true;
}
