import { AT_MOST } from '../hall';
import { onPhone } from '../SlowPhone';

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
  return [
    { what: 'Agenda, first tap to rows', value: first.untilShown, atMost: AT_MOST.firstTap },
    { what: 'Agenda, first tap, longest frame', value: first.longestFrame, atMost: AT_MOST.frame },
    { what: 'Agenda, later tap to rows', value: later.untilShown, atMost: AT_MOST.tap },
    { what: 'Agenda, later tap, longest frame', value: later.longestFrame, atMost: AT_MOST.frame },
    { what: 'Agenda, change of day', value: day.untilShown, atMost: AT_MOST.tap },
    ...scrolling,
  ];
});
