/*
 * Opens the library on a slow phone, scrolls through its tiles and changes to the second tab, for
 * four figures.
 */
import { AT_MOST } from '../hall';
import { onPhone } from '../SlowPhone';

/** The library of 600 documents. */
export const benchLibrary = onPhone(async (phone) => {
  const first = await phone.open('Library', '.card--shown .documentTile');
  const scrolling = await phone.scroll();
  // nth counts from 0 and nth-child from 1, so both mean the second tab. The time ends when that
  // tab is marked as selected.
  const tab = await phone.tap(phone.page.getByRole('tab').nth(1), '[role=tab]:nth-child(2)[aria-selected=true]');
  return [
    { what: 'Library, first tap to tiles', value: first.untilShown, atMost: AT_MOST.firstTap },
    { what: 'Library, first tap, longest frame', value: first.longestFrame, atMost: AT_MOST.frame },
    { what: 'Library, scrolling, longest frame', value: scrolling, atMost: AT_MOST.frame },
    { what: 'Library, change of tab', value: tab.untilShown, atMost: AT_MOST.tap },
  ];
});
