import { getMobileAppPreferences } from '../../core/event';
import { hasHomeCard } from '../../navigation/entries/entries';
import { tabpanel } from '../../navigation/Main';

/** By then the outside page covers the app. */
const HAND_OFF_MS = 1000;

/** Does what a tap on the home button does, if the screen shows one. */
export function backToHome() {
  const main = tabpanel.peek();
  const card = main?.active.peek();
  const preferences = getMobileAppPreferences();
  if (card?.stack.depth === 1 && preferences && hasHomeCard(preferences)) main?.leaveToFirst(card);
}

/** After an outside page was opened: whoever comes back from it finds the home screen. */
export const backToHomeSoon = () => setTimeout(backToHome, HAND_OFF_MS);
