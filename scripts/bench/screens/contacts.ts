/*
 * Times the first opening of the hub on a slow phone, then a search, the switch to those online,
 * and scrolling.
 */
import { AT_MOST } from '../hall';
import { onPhone } from '../SlowPhone';

/** The meeting hub of 5,000 attendees. */
export const benchContacts = onPhone(async (phone) => {
  const first = await phone.open('Meet', '.card--shown .meetingHubContacts .list__row');
  const searching = await phone.search(phone.page.locator('#contactSearch'), 'dvox');
  const online = await phone.tap(phone.page.locator('#onlineNowToggle'), '.meetingHubContacts .liveDot');
  // Tapped a second time to undo the switch, because scrollList runs only in the return below and
  // is meant for the whole list.
  await phone.page.locator('#onlineNowToggle').tap();
  return [
    { what: 'Contacts, first tap to rows', value: first.untilShown, atMost: AT_MOST.firstTap },
    { what: 'Contacts, searching, longest frame', value: searching, atMost: AT_MOST.frame },
    { what: 'Contacts, only those online, longest frame', value: online.longestFrame, atMost: AT_MOST.frame },
    ...(await phone.scrollList('Contacts')),
  ];
});
