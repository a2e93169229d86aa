import { AT_MOST } from '../hall';
import { onPhone, type SlowPhone } from '../SlowPhone';

const ROWS = '.card--shown .agendaItemRow';
const ROWS_OF_THIRD_DAY = '.card--shown:has([role=tab]:nth-child(3)[aria-selected=true]) .agendaItemRow';
/** A later tap leads back to today: the rows of the day that was left don't count. */
const ROWS_OF_TODAY = '.card--shown:has([role=tab]:nth-child(3)[aria-selected=false]) .agendaItemRow';

/** The programme of 900 sessions. */
export const benchAgenda = onPhone(async (phone) => {
  const first = await phone.open('Programme', ROWS);
  const day = await phone.tap(phone.page.getByRole('tab').nth(2), ROWS_OF_THIRD_DAY);
  const scrolling = await phone.scrollList('Agenda');
  await phone.goHome();
  const later = await phone.open('Programme', ROWS_OF_TODAY);
  const filtering = await filter(phone);
  return [
    { what: 'Agenda, first tap to rows', value: first.untilShown, atMost: AT_MOST.firstTap },
    { what: 'Agenda, first tap, longest frame', value: first.longestFrame, atMost: AT_MOST.frame },
    { what: 'Agenda, later tap to rows', value: later.untilShown, atMost: AT_MOST.tap },
    { what: 'Agenda, later tap, longest frame', value: later.longestFrame, atMost: AT_MOST.frame },
    { what: 'Agenda, change of day', value: day.untilShown, atMost: AT_MOST.tap },
    { what: 'Agenda, filtering', value: filtering.untilShown, atMost: AT_MOST.tap },
    { what: 'Agenda, filtering, longest frame', value: filtering.longestFrame, atMost: AT_MOST.frame },
    ...scrolling,
  ];
});

/** For the first time since the start. The phone would keep the filter for the next round. */
async function filter(phone: SlowPhone) {
  const press = (name: string, shown: string) =>
    phone.tap(phone.page.getByRole('button', { name, exact: true }), shown);
  await press('Filter', '[name=searchFilter]');
  await phone.page.locator('[name=searchFilter]').fill('street');
  const applied = await press('Apply', '.foundCount:not([hidden])');
  await press('Filter', '[name=searchFilter]');
  await press('Clear', '.foundCount[hidden]');
  return applied;
}
