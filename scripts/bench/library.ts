/*
 * Measures how quickly the library shows its tiles, scrolls and changes its tab. A round is one
 * visit on a newly started phone, and its order matters: the first tap comes before anything else
 * has opened the library, and scrolling takes place on the tab it opens with.
 */
import { type Bench, bestOf } from './hall';
import { SlowPhone } from './SlowPhone';

const TILES = '.card--shown .documentTile';
const FRAME_MS = 50;

/** The library of 600 documents, six times slower than this machine. */
export const benchLibrary: Bench = (hall) =>
  bestOf(async () => {
    const phone = await SlowPhone.start(hall);
    const entry = phone.page.getByRole('button', { name: 'Library', exact: true });
    await entry.scrollIntoViewIfNeeded();
    const first = await phone.tap(entry, TILES);
    const scrolling = await phone.scroll();
    // nth counts from zero and nth-child from one: both mean the second tab.
    const tab = await phone.tap(phone.page.getByRole('tab').nth(1), '[role=tab]:nth-child(2)[aria-selected=true]');
    await phone.close();
    return [
      { what: 'Library, first tap to tiles', value: first.untilShown, atMost: 400 },
      { what: 'Library, first tap, longest frame', value: first.longestFrame, atMost: FRAME_MS },
      { what: 'Library, scrolling, longest frame', value: scrolling, atMost: FRAME_MS },
      { what: 'Library, change of tab', value: tab.untilShown, atMost: 100 },
    ];
  });
