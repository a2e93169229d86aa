/*
 * Opens the game's page twice on a slow phone, going home in between, so that a first and a later
 * tap can be compared, and then changes to the goals.
 */
import { AT_MOST } from '../hall';
import { onPhone } from '../SlowPhone';

const CIRCLE = '.card--shown #pointsProgress';

/** The game's page while thousands are in its ranking. */
export const benchGame = onPhone(async (phone) => {
  const first = await phone.open('Leaf Hunt', CIRCLE);
  // Lets the first rank arrive before leaving, so that waiting for it doesn't reach into the later
  // opening.
  await phone.page.locator('#rank:not(:empty)').waitFor();
  await phone.goHome();
  const later = await phone.open('Leaf Hunt', CIRCLE);
  const goals = await phone.tap(phone.page.getByRole('tab', { name: 'Goals' }), '.gamification');
  return [
    { what: 'Game, first tap to circles', value: first.untilShown, atMost: AT_MOST.firstTap },
    { what: 'Game, later tap to circles', value: later.untilShown, atMost: AT_MOST.tap },
    { what: 'Game, reading the ranking, longest frame', value: later.longestFrame, atMost: AT_MOST.frame },
    { what: 'Game, tap to goals', value: goals.untilShown, atMost: AT_MOST.tap },
  ];
});
