import { scanCode } from '../../core/device/capture';
import { findItemAcrossComponents, isSameId } from '../../data/programme/programme';
import { type CheckInItem, type CheckInMethod, hasMethod } from './CheckInItem';
import { isCheckInAction } from './scans/AgendaCheckInCode';
import { checkIn, checkOut, validateBarcodeData } from './scans/scans';

/** Whether a list is worth a scan button. Beacons and own codes are for the items' own pages. */
export function offersCodeScan(items: readonly CheckInItem[]) {
  const offers = (method: CheckInMethod) => items.some((item) => hasMethod(item, true, method));
  return offers('QRCode') && !offers('Beacon') && !offers('ScanViaApp');
}

/**
 * Reads the code at a door, for the list of agenda items that is open. Answers the item that the attendee has checked
 * in to: it can be opened.
 */
export async function onAgendaScanTap<Item extends CheckInItem>(items: readonly Item[]): Promise<Item | null> {
  const text = await scanCode();
  const code = text && validateBarcodeData(text);
  if (!code) return null;
  if (isCheckInAction(code.action)) {
    const item = items.find(({ AgendaItemId }) => isSameId(AgendaItemId, code.agendaItemId));
    const isIn = await checkIn(item, 'QRCode');
    return isIn && item ? item : null;
  }
  await checkOut(await findItemAcrossComponents(code.agendaItemId), 'QRCode');
  return null;
}
