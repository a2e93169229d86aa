import { getMobileAppPreferences } from '../../core/Helper';
import { hideMenu, menuCovers } from '../bars/menu';
import { hasHomeCard } from '../entries/entries';
import { tabpanel } from '../Main';

/** The phone's Back button closes a page, then goes to the home screen where there is one. It never leaves the app. */
export async function onBackKeyDown() {
  if (refusesBack()) return;
  if (menuCovers.peek()) return hideMenu();
  const main = tabpanel.peek();
  const card = main?.active.peek();
  const preferences = getMobileAppPreferences();
  if (!main || !card || !preferences) return;
  if (card.stack.depth > 1) await card.stack.back();
  else if (hasHomeCard(preferences)) await main.leaveToFirst(card);
}

/** What covers the screen takes the button as it takes the Escape key. */
function refusesBack() {
  const covering = Array.from(document.querySelectorAll('dialog:modal')).at(-1);
  covering?.dispatchEvent(new Event('cancel', { cancelable: true }));
  return covering !== undefined;
}
