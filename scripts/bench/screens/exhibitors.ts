/*
 * Goes through the exhibitors on a slow phone in the order a visitor might: open the list, filter
 * it by a word, open two stands and scroll. The order matters, since the stands are picked by
 * their row in the list as it is after 'Apply'.
 */
import { AT_MOST } from '../hall';
import { onPhone } from '../SlowPhone';

/** A hall with 800 stands. */
export const benchExhibitors = onPhone(async (phone) => {
  const { page } = phone;
  // Leaves the stand again and waits until its details are gone from the document. Details left
  // over from one stand would satisfy the wait for the next.
  const openStand = async (row: number) => {
    const stand = await phone.tap(page.locator('.companyRow').nth(row), '#exhibitorDetailsContainer');
    // Pages underneath are inert and can keep back buttons of their own, so only the last one
    // outside them is tapped.
    await page.locator('.page:not([inert]) .backButton').last().tap();
    await page.locator('#exhibitorDetailsContainer').waitFor({ state: 'detached' });
    return stand.untilShown;
  };
  const first = await phone.open('Market Hall', '.card--shown .companyRow');
  const filter = await phone.tap(page.getByRole('button', { name: 'Filter', exact: true }), '.tabbedFilter select');
  const typing = await phone.search(page.locator('[name=aboutExhibitorFilter]'), 'shade');
  // Replaces whatever the typing left in the field, so 'Apply' works with exactly this word.
  await page.locator('[name=aboutExhibitorFilter]').fill('shade');
  const applied = await phone.tap(page.getByRole('button', { name: 'Apply', exact: true }), '.filterButton .fas');
  const firstStand = await openStand(0);
  const laterStand = await openStand(1);
  return [
    { what: 'Exhibitors, first tap to rows', value: first.untilShown, atMost: AT_MOST.firstTap },
    { what: 'Exhibitors, opening the filter', value: filter.untilShown, atMost: AT_MOST.tap },
    { what: 'Exhibitors, typing into the filter, longest frame', value: typing, atMost: AT_MOST.frame },
    { what: 'Exhibitors, filtering', value: applied.untilShown, atMost: AT_MOST.tap },
    { what: 'Exhibitors, opening the first stand', value: firstStand, atMost: AT_MOST.firstTap },
    { what: 'Exhibitors, opening another stand', value: laterStand, atMost: AT_MOST.tap },
    ...(await phone.scrollList('Exhibitors')),
  ];
});
