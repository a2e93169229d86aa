/*
 * Measures how quickly the programme opens, changes its day and scrolls. Each round starts the app
 * anew, so that the first tap meets a screen not opened since, then goes home and taps again for
 * the later figures. The best values are matched by their place in the list, so each round must
 * return its figures in the same order.
 */
import { type Bench, bestOf } from './hall';
import { SlowPhone } from './SlowPhone';

const ROWS = '.card--shown .agendaItemRow';
/**
 * Asks for the selected tab too, as the rows of the previous day would otherwise stop the watch at
 * once.
 */
const ROWS_OF_THIRD_DAY = '.card--shown:has([role=tab]:nth-child(3)[aria-selected=true]) .agendaItemRow';
/** A later tap leads back to today: the rows of the day that was left don't count. */
const ROWS_OF_TODAY = '.card--shown:has([role=tab]:nth-child(3)[aria-selected=false]) .agendaItemRow';
const FRAME_MS = 50;

/** The programme of 900 sessions, six times slower than this machine. */
export const benchAgenda: Bench = (hall) =>
  bestOf(async () => {
    const phone = await SlowPhone.start(hall);
    const button = (name: string) => phone.page.getByRole('button', { name, exact: true });
    const first = await phone.tap(button('Programme'), ROWS);
    const day = await phone.tap(phone.page.getByRole('tab').nth(2), ROWS_OF_THIRD_DAY);
    const scrolling = await phone.scroll();
    await phone.tap(button('Home'), '#home.card--shown');
    const later = await phone.tap(button('Programme'), ROWS_OF_TODAY);
    await phone.close();
    return [
      { what: 'Agenda, first tap to rows', value: first.untilShown, atMost: 400 },
      { what: 'Agenda, first tap, longest frame', value: first.longestFrame, atMost: FRAME_MS },
      { what: 'Agenda, later tap to rows', value: later.untilShown, atMost: 100 },
      { what: 'Agenda, later tap, longest frame', value: later.longestFrame, atMost: FRAME_MS },
      { what: 'Agenda, change of day', value: day.untilShown, atMost: 100 },
      { what: 'Agenda, scrolling, longest frame', value: scrolling, atMost: FRAME_MS },
    ];
  });
