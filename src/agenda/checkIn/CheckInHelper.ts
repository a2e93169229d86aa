import { activeComponentId, getAppConfiguration, getMessage } from '../../core/app';
import { scanCode } from '../../core/capture';
import { getComponent, loggedIn } from '../../core/Helper';
import { getComponentData } from '../../data/ComponentDataHelper';
import type { Agenda } from '../../data/records/agenda';
import type { Card } from '../../navigation/cards/Card';
import type { ToolEntry } from '../../navigation/kit/ToolsList';
import { getAccessDataFromStore, isSameId } from './AgendaAccess';
import { isCheckInAction } from './AgendaCheckInCode';
import {
  type CheckInItem,
  type CheckInMethod,
  hasMethod,
  hasNoMethods,
  isCheckInMode,
  sessionHasEnded,
} from './CheckInItem';
import { checkIn, checkOut, validateBarcodeData } from './scans';

/** The attendee's way into a session or a function, and out of it. */

const AGENDAS = ['Agenda', 'MyAgenda'];

declare module '../../navigation/pages' {
  interface NamedPages {
    checkInContainer: { item: CheckInItem };
  }
}

export interface CheckInTool extends ToolEntry {
  open(card: Card): void;
}

/**
 * The tool with which the attendee checks in to an item or out of it, where the item offers one. Components that call
 * this while drawing follow the attendee in and out.
 */
export function getCheckinTool(item: CheckInItem): CheckInTool | null {
  if (!loggedIn() || !getCheckInContext()) return null;
  if (hasNoMethods(item, isCheckInMode(item))) return null;
  if (sessionHasEnded(item) && getAccessDataFromStore(item.AgendaItemId)?.HasCheckedOut) return null;
  return {
    name: getCheckInToolHeading(isCheckInMode(item)) ?? '',
    iconCssClass: 'far fa-map-marker-check',
    container: 'checkInContainer',
    type: 'CheckIn',
    showIndicator: false,
    open: (card) => card.push('checkInContainer', { item }),
  };
}

export const getCheckInToolHeading = (isCheckIn: boolean) =>
  isCheckIn ? getMessage('CheckInDash', 'Check-In') : getMessage('CheckOutDash', 'Check-Out');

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

/** Looks through the agendas that the device holds: those of the kind that is open, or all while none is. */
export async function findItemAcrossComponents(agendaItemId: string): Promise<CheckInItem | undefined> {
  const context = getCheckInContext();
  const components = getAppConfiguration()?.MobileAppComponents ?? [];
  for (const { Id, Type, ComponentDataField } of components) {
    if (context ? Type !== context : !AGENDAS.includes(Type)) continue;
    const name = Type === 'MyAgenda' ? 'MyAgendas' : ComponentDataField;
    const items = await getComponentData<Agenda[]>(`${name}-${Id}`);
    const item = items?.find(({ AgendaItemId }) => isSameId(AgendaItemId, agendaItemId));
    if (item) return item;
  }
  return undefined;
}

/** Attendees check in from within an agenda only, on whichever of its pages they are. */
function getCheckInContext() {
  const type = getComponent(activeComponentId.value ?? '')?.Type ?? '';
  return AGENDAS.includes(type) ? type : null;
}
