/*
 * Checks which texts count as a check-in code and what is read from them.
 */
import { expect, it } from 'vitest';
import { readCheckInCode } from './AgendaCheckInCode';

const action = 'AgendaItemAttendanceCheckIn';

// White space around the text and the case of the id don't matter. The action must match exactly,
// and a fourth part, an empty id or a missing action makes the text no code.
it.each([
  ['event_ITEM-1_AgendaItemAttendanceCheckIn', { agendaItemId: 'item-1', action }],
  [
    ' other event_item-1_AgendaItemAttendanceCheckOut\n',
    { agendaItemId: 'item-1', action: 'AgendaItemAttendanceCheckOut' },
  ],
  ['event_item-1_agendaitemattendancecheckin', null],
  ['event_item-1_AgendaItemAttendanceCheckIn_1', null],
  ['event__AgendaItemAttendanceCheckIn', null],
  ['event_item-1', null],
  ['4006381333931', null],
])('reads "%s"', (text, code) => {
  expect(readCheckInCode(text)).toEqual(code);
});
