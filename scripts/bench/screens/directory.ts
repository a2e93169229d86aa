import { AT_MOST } from '../hall';
import { onPhone } from '../SlowPhone';

/** The directory of 5,000 attendees. */
export const benchDirectory = onPhone(async (phone) => {
  const first = await phone.open('Who’s Here', '.card--shown .attendees .list__row');
  // Many matches, few, and none, for which everybody has to be looked at.
  const searching = await phone.search(phone.page.locator('#attendeeSearch'), 'dvox');
  return [
    { what: 'Directory, first tap to rows', value: first.untilShown, atMost: AT_MOST.firstTap },
    { what: 'Directory, searching, longest frame', value: searching, atMost: AT_MOST.frame },
    ...(await phone.scrollList('Directory')),
  ];
});
