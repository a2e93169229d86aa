import { type Bench, bestOf } from './hall';
import { SlowPhone } from './SlowPhone';

const ROWS = '.card--shown .attendees .list__row';
const SLOWER = 4;
const FRAME_MS = 50;

/** The directory of 5,000 attendees, four times slower than this machine. */
export const benchDirectory: Bench = (hall) =>
  bestOf(async () => {
    const phone = await SlowPhone.start(hall, SLOWER);
    const first = await phone.tap(phone.page.getByRole('button', { name: 'Who’s Here', exact: true }), ROWS);
    // Many matches, few, and none, for which everybody has to be looked at.
    const searching = await phone.search(phone.page.locator('#attendeeSearch'), 'dvox');
    const scrolling = await phone.scroll();
    await phone.close();
    return [
      { what: 'Directory, first tap to rows', value: first.untilShown, atMost: 150 },
      { what: 'Directory, searching, longest frame', value: searching, atMost: FRAME_MS },
      { what: 'Directory, scrolling, longest frame', value: scrolling, atMost: FRAME_MS },
    ];
  });
