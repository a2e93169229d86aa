import { getAppConfiguration, getMessage, getQueryString, isNative, launchValues } from '../core/app';
import { getUserDetails, loggedIn } from '../core/attendee';
import { logFailure } from '../core/log';
import * as MessageBox from '../core/MessageBox';
import { eventOpened, signedIn } from '../core/moments';
import { isOnline } from '../core/offline/connection';
import type { MobileAppComponent, MobileAppConfiguration, MobileAppPreferences } from '../core/records';
import { remember, takeMark } from '../core/remember';
import { settings } from '../core/settings';
import * as IconHelper from '../core/theme/IconHelper';
import { overrideCss } from '../core/theme/Theme';
import { endsInTime, PATIENCE_MS } from '../core/waiting/patience';
import { QUICK_MS, underMask } from '../core/waiting/underMask';
import { askForManifest } from '../data/blobs';
import { removeLocalData } from '../data/ComponentDataHelper';
import { changeUserDetails, finishLastWipe } from '../data/configuration';
import { forgetEventLink, returnToHeldEvent } from '../data/eventLink';
import { holdEvent } from '../data/launchedEvent';
import { reloadPage } from '../ui/layers/browserBack';
import { showView } from '../ui/screen';
import { refreshAttendee } from './attendeeData';
import { offerHomeScreen } from './homeScreen/HomeScreenHint';
import { showPrivateBrowsingPanel } from './homeScreen/PrivateBrowsingPanel';
import { forgetStoredEvent } from './NativeAppHelper';
import { closeIfOver, isOver } from './opening/closing';
import { firstView } from './opening/opening';
import { leaveFor, readHeldEventId } from './opening/otherEvent';
import { coverWithSplash, SPLASH_MS } from './opening/SplashView';
import { followSignInLink, passSignInLink } from './opening/signInLink';
import { updateEvent } from './opening/updateEvent';
import { hasWaited, waitForLink } from './opening/waitForLink';
import { checkOrganisation } from './phone/organisationSignIn';

/** Decides at start-up what the attendee sees first, and later which components may open. */

/** While the start still reads the device: asks what has changed since it was last here. */
export function prepareSessionCheck() {
  if (isOnline()) askForManifest();
}

/** What the device holds of the event. When the link leads to another one, that one has to be there first. */
export async function readKnownEvent(): Promise<MobileAppConfiguration | null> {
  const held = await readHeldEventId();
  if (held !== null && held !== getQueryString('id')) return openOtherEvent(held);
  const known = getAppConfiguration();
  finishLastWipe(known);
  return known;
}

export async function checkExistingSession(known: MobileAppConfiguration | null): Promise<void> {
  if (isOnline()) return startOnline(known);
  if (known) return addViewPort({ hasAnswered: false });
  const { answered } = MessageBox.alert(
    'Error',
    'The application data has not been previously loaded and you are currently offline.  Please ensure your device is online and re-launch the app.',
  );
  await answered;
  await reloadPage();
}

/** Answers the held event if it stays. Should the attendee leave it, now or later, the app starts anew. */
async function openOtherEvent(held: string) {
  const [event, link] = [launchValues(), location.href];
  holdEvent(held); // the wipe goes by it
  await returnToHeldEvent();
  const following = () => leaveFor({ event, start: () => reloadPage(link) });
  if (getQueryString('id') === held) {
    await waitForLink(following());
    return readKnownEvent();
  }
  // Nothing leads back to it. It is closed, say.
  if (loggedIn()) {
    if ((await underMask(following)) === 'unreachable') return reloadPage(link);
    await forgetEventLink();
    forgetStoredEvent();
    return reloadPage(location.pathname);
  }
  await removeLocalData();
  return null;
}

/** Brings the event up to date before anything of it shows. One that the device can open doesn't wait long for that. */
async function startOnline(known: MobileAppConfiguration | null) {
  const update = updateEvent();
  const isUsable = known && !isOver();
  if (await endsInTime(update, QUICK_MS)) return openUpdated(known, await update);
  if (isUsable && (hasWaited || !(await underMask(() => endsInTime(update, PATIENCE_MS - QUICK_MS))))) {
    update.then(closeIfOver);
    return addViewPort({ hasAnswered: false });
  }
  return openUpdated(known, await underMask(() => update));
}

async function openUpdated(known: MobileAppConfiguration | null, failure: string | null) {
  if (!failure) return addViewPort({ hasAnswered: true });

  const { answered } = MessageBox.alert(getMessage('Error', 'Error'), failure);
  if (known) return addViewPort({ hasAnswered: false });
  await answered;
  await reloadPage();
}

/** Opens the event unless it is over, or its organiser keeps it closed. Who has waited in vain waits no more. */
async function addViewPort({ hasAnswered }: { hasAnswered: boolean }) {
  if (hasAnswered && loggedIn() && isOver()) await learnTime();
  const configuration = getAppConfiguration();
  if (closeIfOver() || !configuration) return;
  const preferences = configuration.MobileAppPreferences;
  // That of the look and the texts, which stay for the whole run.
  remember('ConfigurationStorageId', configuration.Origin?.ConfigurationStorageId ?? '');
  IconHelper.addAppleTouchIcon(preferences);
  eventOpened.reach();
  const looks = overrideCss(configuration);
  if (hasAnswered && hasSplash(preferences)) await coverWithSplash(checkLogin(looks, SPLASH_MS + PATIENCE_MS));
  else await checkLogin(looks, hasAnswered ? PATIENCE_MS : 0);
}

/** The clock may have been set since the device learned how far it is from the platform's. */
async function learnTime() {
  changeUserDetails({ ServerTimeDiff: 0 });
  const learning = refreshAttendee().catch((error) => logFailure('Asking for the platform’s time', error));
  await underMask(() => endsInTime(learning));
}

/** Left out once after a reload that the app made itself. */
function hasSplash({ SplashImage }: MobileAppPreferences) {
  const isSuppressed = takeMark('supressSplash');
  return Boolean(SplashImage) && !isSuppressed;
}

/** Signs in by the launch's link, or shows what the attendee may see as things are. */
async function checkLogin(looks: Promise<unknown>, patience: number) {
  if (loggedIn()) passSignInLink();
  if (await checkOrganisation()) return;
  const isByLink = Boolean(getQueryString('attendeeAppToken'));
  if (isByLink) await underMask(() => endsInTime(followSignInLink({ notBefore: looks }), patience));
  await looks;
  const configuration = getAppConfiguration();
  if (!configuration || isOver()) return;
  const isForManyEvents = isNative() && !(settings.IsCustomApp && settings.IsSingleEventCustomApp);
  if (isForManyEvents) remember('forcedLoginShowBack', 'yes');
  if (isByLink) showView('main');
  else showFirstView(configuration);
  offerHomeScreen();
}

function showFirstView(configuration: MobileAppConfiguration) {
  showView(firstView(configuration));
  if (loggedIn()) signedIn.reach();
}

type Access = 'open' | 'signInFirst' | 'refused';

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
    // A storage that is merely full has kept a lot.
    if (localStorage.length > 0) return false;
    localStorage.setItem('sTest', 'test');
    localStorage.removeItem('sTest');
    return false;
  } catch (error) {
    logFailure('Keeping data in this browser', error);
  }
  showPrivateBrowsingPanel();
  return true;
}
