import { getAppManifest, getMessage, hasStoredEvent } from '../../core/app';
import { startAnew } from '../../core/device/deepLinks';
import { getMobileAppPreferences } from '../../core/event';
import * as MessageBox from '../../core/MessageBox';
import { isOnline } from '../../core/offline/connection';
import type { MobileAppManifest, MobileAppPreferences } from '../../core/records';
import { nowInSteps } from '../../core/time/now';
import { carryOut } from '../../core/waiting/duties';
import { removeLocalData } from '../../data/ComponentDataHelper';
import { forgetEventLink } from '../../data/eventLink';
import { reloadPage } from '../../ui/layers/browserBack';
import { closeCovers } from '../../ui/layers/Cover';
import { showView } from '../../ui/screen';
import { availability } from './opening';
import { linkFollowed } from './waitForLink';

/** By the platform's latest word, and by its clock as far as the device knows that. */
export function stateOfEvent(
  manifest: MobileAppManifest | null = getAppManifest(),
  preferences: MobileAppPreferences | undefined = getMobileAppPreferences(),
) {
  if (manifest?.EventDeleted) return 'deleted';
  return preferences ? availability(preferences, nowInSteps()) : 'open';
}

export const isOver = () => stateOfEvent() !== 'open';

/** Several late answers may bring the same news. */
let told: ReturnType<typeof stateOfEvent> = 'open';

/** Takes an event that is deleted, closed or not yet open off the screen, and says why. Answers whether it did. */
export function closeIfOver() {
  const known = [getAppManifest(), getMobileAppPreferences()] as const;
  const state = stateOfEvent(...known);
  const isNews = state !== told;
  told = state;
  if (state === 'open') return false;
  closeCovers();
  showView(null);
  forgetEventLink(); // the bare address asks for an event code again
  if (isNews) {
    tellWhy(state).answered.then(leaveStoredEvent);
    // Its time may come in front of those who wait for it. Without a network a browser may have no way back, and a wipe
    // takes the platform's clock along.
    const mayReturn = () => isOnline() && getMobileAppPreferences() !== undefined;
    carryOut({ while: () => mayReturn() && stateOfEvent(...known) === 'open', run: followOpening });
  }
  return true;
}

/** An event may close in front of its attendees, and open again: its time has come, or the organiser wants it so. */
export function followOpening() {
  const wasOver = told !== 'open';
  if (!closeIfOver() && wasOver) reloadPage();
}

export function tellWhy(state: ReturnType<typeof stateOfEvent>, preferences = getMobileAppPreferences()) {
  const { ClosedHeading, ClosedMessage, NotYetOpenHeading, NotYetOpenMessage } = preferences ?? {};
  switch (state) {
    case 'deleted':
      return MessageBox.alert(
        getMessage('Error', 'Error'),
        getMessage('ThisAppIsNoLongerAvailable', 'This app is no longer available'),
      );
    case 'notYetOpen':
      return MessageBox.alert(NotYetOpenHeading ?? '', NotYetOpenMessage || 'App is not yet open', {
        headingIcon: 'far fa-clock',
      });
    default:
      return MessageBox.alert(ClosedHeading ?? '', ClosedMessage || 'App is closed', {
        headingIcon: 'fas fa-do-not-enter',
      });
  }
}

/** A device that was told its event by a code asks for the next one. */
async function leaveStoredEvent() {
  if (!hasStoredEvent()) return;
  await linkFollowed; // it may lead to this year's event
  await removeLocalData({ beforeReload: true });
  await startAnew();
}
