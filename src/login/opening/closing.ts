import { getAppManifest, getMessage, hasStoredEvent } from '../../core/app';
import { startAnew } from '../../core/device/deepLinks';
import { getMobileAppPreferences } from '../../core/event';
import * as MessageBox from '../../core/MessageBox';
import type { MobileAppManifest, MobileAppPreferences } from '../../core/records';
import { removeLocalData } from '../../data/ComponentDataHelper';
import { forgetEventLink } from '../../data/eventLink';
import { reloadPage } from '../../ui/layers/browserBack';
import { closeCovers } from '../../ui/layers/Cover';
import { showView } from '../../ui/screen';
import { availability } from './opening';
import { linkFollowed } from './waitForLink';

/** By the platform's latest word. */
export function stateOfEvent(
  manifest: MobileAppManifest | null = getAppManifest(),
  preferences: MobileAppPreferences | undefined = getMobileAppPreferences(),
) {
  if (manifest?.EventDeleted) return 'deleted';
  return preferences ? availability(preferences, Date.now()) : 'open';
}

export const isOver = () => stateOfEvent() !== 'open';

/** Several late answers may bring the same news. */
let told: ReturnType<typeof stateOfEvent> = 'open';

/** Takes an event that is deleted, closed or not yet open off the screen, and says why. Answers whether it did. */
export function closeIfOver() {
  const state = stateOfEvent();
  const isNews = state !== told;
  told = state;
  if (state === 'open') return false;
  closeCovers();
  showView(null);
  forgetEventLink(); // the bare address asks for an event code again
  if (isNews) tellWhy(state).answered.then(leaveStoredEvent);
  return true;
}

/** The organiser may close an event in front of its attendees, and open it again. */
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
