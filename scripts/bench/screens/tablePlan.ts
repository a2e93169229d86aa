/*
 * Goes to the table plan of one event on a slow phone, then times its first drawing, pinching and
 * dragging, and a tap on one table.
 */
import { onTop, press } from '../../../e2e/attendees';
import { AT_MOST } from '../hall';
import { onPhone } from '../SlowPhone';

const PLAN = '#tablePlan svg';

/** The drawn floor of eighty tables. */
export const benchTablePlan = onPhone(async (phone) => {
  const { page } = phone;
  await press(page, 'Who Sits Where');
  // onTop is asked anew for each text, because the first click can bring another page to the top.
  for (const text of ['Breakfast at Eighty Tables', 'No table yet']) await onTop(page).getByText(text).first().click();
  const plan = await phone.tap(onTop(page).getByRole('button', { name: 'View Table Plan' }), PLAN);
  const pinching = await phone.pinch();
  await press(page, 'Reset');
  // The space after the number keeps out names such as '300', and the start of the pattern names
  // such as '130'.
  const table = await phone.tap(page.getByRole('button', { name: /^30 / }), '.tableInfo');
  return [
    { what: 'Table plan of 80, tap to plan', value: plan.untilShown, atMost: AT_MOST.firstTap },
    { what: 'Table plan of 80, longest frame', value: plan.longestFrame, atMost: AT_MOST.frame },
    { what: 'Table plan of 80, pinching and dragging, longest frame', value: pinching, atMost: AT_MOST.frame },
    { what: 'Table plan of 80, tap on a table', value: table.untilShown, atMost: AT_MOST.firstTap },
  ];
});
