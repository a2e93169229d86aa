/*
 * Takes the text of a code or beacon to its outcome. processScan reads the text and compares it
 * with the open item; checkIn and checkOut then test the method, the right to enter and, for a
 * check-in, the end of the item. What passes goes through accept, which delivers the scan, marks
 * it on the device and reports success. Refusals end in refuse, which shows a box and answers
 * false.
 */
import { getMessage } from '../../../core/app';
import { logFailure } from '../../../core/log';
import * as MessageBox from '../../../core/MessageBox';
import { underMask } from '../../../core/waiting/underMask';
import { isSameId } from '../../../data/programme/programme';
import { escapeHtml } from '../../../ui/Markup';
import { getAccessDataFromStore, markScan } from '../AgendaAccess';
import { type CheckInItem, type CheckInMethod, hasMethod, hasNoMethods, sessionHasEnded } from '../CheckInItem';
import {
  type AgendaCheckInCode,
  type AttendeeCheckInAction,
  isCheckInAction,
  readCheckInCode,
} from './AgendaCheckInCode';
import { deliver } from './delivery';

/** Judges a scan, and tells the attendee what has become of it. */

/** Null, and a message, for a text that is no code of a session or a function. */
export function validateBarcodeData(text: string): AgendaCheckInCode | null {
  const code = readCheckInCode(text);
  if (!code) refuseScan(getMessage('InvalidCode', 'Invalid Code'));
  return code;
}

/** On an item's own page only that item's codes count. Answers whether the scan was accepted. */
export async function processScan(text: string, method: CheckInMethod, openItem: CheckInItem) {
  const code = validateBarcodeData(text);
  if (!code) return false;
  // The code's id has been put in lower case while the item's may not be, so a plain comparison
  // would refuse valid codes.
  if (!isSameId(openItem.AgendaItemId, code.agendaItemId)) {
    // The box reads its text as markup, so names are escaped: "Roots & pipes" goes in as "Roots
    // &amp; pipes" and is shown as written.
    return refuseScan(getMessage('yit', `Code not valid for ${escapeHtml(openItem.Name ?? '')}`));
  }
  return isCheckInAction(code.action) ? checkIn(openItem, method) : checkOut(openItem, method);
}

/** `item` is undefined when the open list doesn't have the scanned one. */
export async function checkIn(item: CheckInItem | undefined, method: CheckInMethod) {
  if (!item) return refuseUnknown();
  // Comes before the denial, so that an item without any check-in says so to everybody.
  if (!hasMethod(item, true, method)) return refuseMethod(item, true);
  if (isDenied(item)) return refuseEntry(item);
  if (!sessionHasEnded(item)) return accept(item, 'AgendaItemAttendanceCheckIn');
  return refuseScan(
    item.AgendaType === 'Function'
      ? getMessage('FunctionEnded', 'This function has ended')
      : getMessage('SessionEnded', 'This session has ended'),
  );
}

/** Also after the item has ended, since people leave late. */
export async function checkOut(item: CheckInItem | undefined, method: CheckInMethod) {
  if (!item) return refuseUnknown();
  if (!hasMethod(item, false, method)) return refuseMethod(item, false);
  return isDenied(item) ? refuseEntry(item) : accept(item, 'AgendaItemAttendanceCheckOut');
}

const isDenied = ({ AgendaItemId }: CheckInItem) => Boolean(getAccessDataFromStore(AgendaItemId)?.AccessDenied);

async function accept(item: CheckInItem, action: AttendeeCheckInAction) {
  // deliver answers "sent", "waiting" when the scan is kept for later, or null when the event
  // takes no scans. A failure to keep it is logged, shown and turned into null as well, so that
  // callers get false rather than an exception.
  const state = await underMask(() => deliver(item, action)).catch((error) => {
    logFailure('Keeping a scan', error);
    showAlert(getMessage('Error', 'Error'), getMessage('UnabletoCheckIn', 'Unable to check in'));
    return null;
  });
  if (!state) return false;

  const isCheckIn = isCheckInAction(action);
  // Comes after the delivery, so a scan that was neither sent nor kept leaves no mark. A waiting
  // scan is marked too: the attendee is offered the check-out at once, even offline.
  markScan(item.AgendaItemId ?? '', isCheckIn);
  const title = isCheckIn ? getMessage('SessionCheckIn', 'Check-In') : getMessage('SessionCheckOut', 'Check-Out');
  showAlert(title, `${state === 'sent' ? successText(action) : waitingText(isCheckIn)} ${escapeHtml(item.Name ?? '')}`);
  return true;
}

/**
 * Ends where the item's name has to follow; callers add it. Any action without "CheckIn" in it
 * gets the check-out text.
 */
export const successText = (action: string) =>
  isCheckInAction(action)
    ? getMessage('SuccessfullyCheckedIn', 'Successfully checked in to')
    : getMessage('SuccessfullyCheckedOut', 'Successfully checked out of');

const waitingText = (isCheckIn: boolean) =>
  isCheckIn
    ? 'Your check-in will be processed when you are online.'
    : 'Your check-out will be processed when you are online';

const refuseScan = (text: string | null) => refuse(getMessage('ScanningFailed', 'Scanning failed'), text);

const refuseUnknown = () => refuseScan(getMessage('ScanItemProblem', 'This code belongs to nothing in this list'));

/**
 * Tells an item that offers nothing in this direction from one that offers another way. With
 * "QRCode,Beacon", a shown own code gets the second text; with "None", the first.
 */
function refuseMethod(item: CheckInItem, isCheckIn: boolean) {
  const none = isCheckIn
    ? getMessage('NoCheckInFor', 'There is no check-in for')
    : getMessage('NoCheckOutFor', 'There is no check-out for');
  const other = getMessage('OtherCheckInMethod', 'This way is not offered here. Please use the page of');
  return refuseScan(`${hasNoMethods(item, isCheckIn) ? none : other} ${escapeHtml(item.Name ?? '')}`);
}

/**
 * The item's own message goes first; an empty one gives way to the general text.
 */
const refuseEntry = ({ AccessDeniedMessage }: CheckInItem) =>
  refuse(
    getMessage('AccessDenied', 'Access denied'),
    AccessDeniedMessage || getMessage('YouDoNotHaveAccess', 'You do not have access'),
  );

/**
 * Answers false so that a check can refuse and return in one expression.
 */
function refuse(title: string | null, text: string | null) {
  showAlert(title, text);
  return false;
}

/**
 * Callers don't wait for the box to be closed, so the page that started the scan can go back while
 * the message is still open.
 */
const showAlert = (title: string | null, text: string | null) =>
  MessageBox.alert(title, text, { headingIcon: 'far fa-map-marker-check' });
