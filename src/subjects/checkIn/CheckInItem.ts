import { settings } from '../../core/settings';
import { getServerInstant } from '../../core/time/TimeProvider';
import { instantOf } from '../../core/time/wallClock';
import type { Agenda } from '../../data/records/agenda';
import type { Beacon } from '../../shell/Device';
import { getAccessDataFromStore } from './AgendaAccess';
import { writeCheckInCode } from './scans/AgendaCheckInCode';

/** What check-in has to know of a session or a function, whichever list it stands in. */
export type CheckInItem = Pick<
  Agenda,
  | 'AgendaItemId'
  | 'Name'
  | 'AgendaType'
  | 'EndDateTimeUtc'
  | 'CheckInMethod'
  | 'CheckInBeaconMajorId'
  | 'CheckInBeaconMinorId'
  | 'CheckOutMethod'
  | 'CheckOutBeaconMajorId'
  | 'CheckOutBeaconMinorId'
  | 'AccessDeniedMessage'
>;

/** The attendee scans a code at the room, shows an own code there, or is near the room's beacon. */
export type CheckInMethod = 'QRCode' | 'ScanViaApp' | 'Beacon';

/** An attendee who is checked in is offered the check-out, anybody else the check-in, also after a check-out. */
export function isCheckInMode({ AgendaItemId }: CheckInItem) {
  const access = getAccessDataFromStore(AgendaItemId);
  return !access?.HasCheckedIn || Boolean(access.HasCheckedOut);
}

export function hasMethod(item: CheckInItem, isCheckIn: boolean, method: CheckInMethod) {
  return methodsOf(item, isCheckIn).includes(method);
}

export function hasNoMethods(item: CheckInItem, isCheckIn: boolean) {
  return ['', 'None'].includes(methodsOf(item, isCheckIn));
}

const methodsOf = ({ CheckInMethod, CheckOutMethod }: CheckInItem, isCheckIn: boolean) =>
  (isCheckIn ? CheckInMethod : CheckOutMethod) ?? '';

export const sessionHasEnded = ({ EndDateTimeUtc }: CheckInItem) => instantOf(EndDateTimeUtc) <= getServerInstant();

/** Every room's beacon sends the same UUID; its two numbers tell which room it is. */
export function beaconOf(item: CheckInItem, isCheckIn: boolean): Beacon | null {
  const [major, minor] = isCheckIn
    ? [item.CheckInBeaconMajorId, item.CheckInBeaconMinorId]
    : [item.CheckOutBeaconMajorId, item.CheckOutBeaconMinorId];
  if (!hasMethod(item, isCheckIn, 'Beacon') || isEmpty(major) || isEmpty(minor)) return null;
  const action = isCheckIn ? 'AgendaItemAttendanceCheckIn' : 'AgendaItemAttendanceCheckOut';
  const identifier = writeCheckInCode({ agendaItemId: item.AgendaItemId ?? '', action });
  return { identifier, uuid: settings.CheckInBeaconId, major: Number(major), minor: Number(minor) };
}

const isEmpty = (id: unknown) => id === undefined || id === null || id === '';
