import { getEventId } from '../../../core/event';

export type AttendeeCheckInAction = 'AgendaItemAttendanceCheckIn' | 'AgendaItemAttendanceCheckOut';

/** What the code at a room's door says. The room's beacon is known by the same text. */
export interface AgendaCheckInCode {
  agendaItemId: string;
  action: AttendeeCheckInAction;
}

/** Null for any other text. Which event the code was printed for makes no difference. */
export function readCheckInCode(text: string): AgendaCheckInCode | null {
  const [, agendaItemId, action, ...rest] = text.trim().split('_');
  if (!agendaItemId || !isAction(action) || rest.length > 0) return null;
  return { agendaItemId: agendaItemId.toLowerCase(), action };
}

export function writeCheckInCode({ agendaItemId, action }: AgendaCheckInCode) {
  return [getEventId(), agendaItemId, action].join('_');
}

/** Every other action is a check-out. */
export const isCheckInAction = (action: string) => action.includes('CheckIn');

const isAction = (text: string | undefined): text is AttendeeCheckInAction =>
  text === 'AgendaItemAttendanceCheckIn' || text === 'AgendaItemAttendanceCheckOut';
