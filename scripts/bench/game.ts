/*
 * Measures how quickly the game's page opens, first and again, and how quickly its goals follow.
 * Each round has a newly started phone and visits the home screen between the two openings, so the
 * later tap finds a page that was already opened once.
 */
import { type Bench, bestOf } from './hall';
import { SlowPhone } from './SlowPhone';

const CIRCLE = '.card--shown #pointsProgress';
const FRAME_MS = 50;

/** The game's page while thousands are in its ranking, six times slower than this machine. */
export const benchGame: Bench = (hall) =>
  bestOf(async () => {
    const phone = await SlowPhone.start(hall);
    const button = (name: string) => phone.page.getByRole('button', { name, exact: true });
    await button('Leaf Hunt').scrollIntoViewIfNeeded();
    const first = await phone.tap(button('Leaf Hunt'), CIRCLE);
    // Waits until a rank is filled in, so that the first visit isn't left while its ranking is
    // still outstanding.
    await phone.page.locator('#rank:not(:empty)').waitFor();
    await phone.tap(button('Home'), '#home.card--shown');
    const later = await phone.tap(button('Leaf Hunt'), CIRCLE);
    const goals = await phone.tap(phone.page.getByRole('tab', { name: 'Goals' }), '.gamification');
    await phone.close();
    return [
      { what: 'Game, first tap to circles', value: first.untilShown, atMost: 400 },
      { what: 'Game, later tap to circles', value: later.untilShown, atMost: 100 },
      { what: 'Game, reading the ranking, longest frame', value: later.longestFrame, atMost: FRAME_MS },
      { what: 'Game, tap to goals', value: goals.untilShown, atMost: 100 },
    ];
  });
