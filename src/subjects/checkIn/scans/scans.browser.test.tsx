/*
 * Runs scans through processScan and compares the answer and the message box with what the
 * attendee should get, then checks which tool an item offers and that marks outlast a full
 * storage. The device is offline throughout, so accepted scans wait in the outbox. The access
 * records and the boxes are shared between cases: know() sets the record anew, and beforeEach
 * clears the boxes.
 */
import { render } from 'preact';
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { activeComponentId, setAppConfiguration } from '../../../core/app';
import type { AgendaItemAccess } from '../../../core/records';
import { browserShell } from '../../../shell/browserShell';
import { useShell } from '../../../shell/shell';
import { LayersView } from '../../../ui/layers/LayersView';
import { getAccessDataFromStore, markScan, syncContactAgendaItemAccess } from '../AgendaAccess';
import { getCheckinTool } from '../CheckInHelper';
import type { CheckInItem, CheckInMethod } from '../CheckInItem';
import { processScan } from './scans';

const HOUR = 60 * 60 * 1000;
const ENDED = { EndDateTimeUtc: new Date(Date.now() - HOUR).toISOString() };
const IN = { HasCheckedIn: true };
const OUT = { HasCheckedIn: true, HasCheckedOut: true };
const DENIED = { AccessDenied: true };

const session: CheckInItem = {
  AgendaItemId: 'Roots',
  Name: 'Roots & pipes',
  AgendaType: 'Session',
  EndDateTimeUtc: new Date(Date.now() + HOUR).toISOString(),
  CheckInMethod: 'QRCode,Beacon',
  CheckOutMethod: 'QRCode',
};

/**
 * Names every flag and overwrites, because the merge keeps whatever a change leaves out: a denial
 * from the case before would otherwise linger.
 */
const know = (access: Partial<AgendaItemAccess>) =>
  syncContactAgendaItemAccess(
    [{ AgendaItemId: 'roots', HasCheckedIn: false, HasCheckedOut: false, AccessDenied: false, ...access }],
    true,
  );

beforeAll(() => {
  // Offline, a scan is accepted although the configuration below names no job for check-ins.
  // Online, deliver would answer null and no scan would get through.
  useShell({ ...browserShell, isOnline: () => false });
  setAppConfiguration({
    MobileAppPreferences: { EventId: 'e', ApplicationName: '', NavigationOption: 'List' },
    MobileAppComponents: [{ Id: 'programme', Type: 'Agenda', Heading: '' }],
    UserDetails: { Id: 'me', SessionId: 's' },
    WebApiUri: '',
    TenantAlias: '',
  });
  // getCheckinTool offers nothing unless the open component is an agenda.
  activeComponentId.value = 'programme';
});

const boxes = () => Array.from(document.querySelectorAll('.messageBox__message'), ({ textContent }) => textContent);

beforeEach(() => {
  render(<LayersView />, document.body);
  // Boxes stay open until somebody presses their button, and the tests expect exactly one text.
  for (const button of document.querySelectorAll<HTMLButtonElement>('.messageBox__button')) button.click();
  return expect.poll(() => boxes()).toEqual([]);
});

const WAITS_IN = 'Your check-in will be processed when you are online. Roots & pipes';
const WAITS_OUT = 'Your check-out will be processed when you are online Roots & pipes';

// Some rows fix the order of the checks: a denied attendee hears of the denial even after the end,
// but of the missing check-in first where the item has none. ENDED with a check-out is accepted,
// since leaving late is allowed.
it.each<[way: string, Partial<CheckInItem>, Partial<AgendaItemAccess>, CheckInMethod, text: string, accepted: boolean]>(
  [
    ['roots_CheckIn', {}, {}, 'QRCode', WAITS_IN, true],
    ['roots_CheckIn', {}, IN, 'Beacon', WAITS_IN, true],
    ['ROOTS_CheckOut', ENDED, IN, 'QRCode', WAITS_OUT, true],
    ['roots_CheckIn', ENDED, {}, 'QRCode', 'This session has ended', false],
    ['roots_CheckIn', { ...ENDED, AgendaType: 'Function' }, {}, 'QRCode', 'This function has ended', false],
    ['roots_CheckIn', ENDED, DENIED, 'QRCode', 'You do not have access', false],
    ['roots_CheckOut', { AccessDeniedMessage: 'Full' }, DENIED, 'QRCode', 'Full', false],
    ['roots_CheckOut', {}, IN, 'Beacon', 'This way is not offered here. Please use the page of Roots & pipes', false],
    ['roots_CheckIn', { CheckInMethod: 'None' }, DENIED, 'QRCode', 'There is no check-in for Roots & pipes', false],
    ['leaves_CheckIn', {}, {}, 'QRCode', 'Code not valid for Roots & pipes', false],
    ['roots_Check', {}, {}, 'QRCode', 'Invalid Code', false],
  ],
)('%s with %o by someone with %o, by %s', async (way, item, access, method, text, accepted) => {
  know(access);
  // "roots_CheckIn" becomes "other event_roots_AgendaItemAttendanceCheckIn", a valid code despite
  // the foreign event. "roots_Check" ends in an action that doesn't exist, hence "Invalid Code".
  const code = `other event_${way.replace('_', '_AgendaItemAttendance')}`;
  expect(await processScan(code, method, { ...session, ...item })).toBe(accepted);
  await expect.poll(() => boxes()).toEqual([text]);
});

// Someone who has left is offered the check-in again, but nothing once the session has ended.
// Someone still inside can check out even then. A method of null counts as none.
it.each<[Partial<CheckInItem>, Partial<AgendaItemAccess>, tool: string | undefined]>([
  [{}, {}, 'Check-In'],
  [{}, IN, 'Check-Out'],
  [{}, OUT, 'Check-In'],
  [ENDED, IN, 'Check-Out'],
  [ENDED, OUT, undefined],
  [{ CheckInMethod: 'None' }, {}, undefined],
  [{ CheckOutMethod: null }, IN, undefined],
])('with %o someone with %o is offered %s', (item, access, tool) => {
  know(access);
  expect(getCheckinTool({ ...session, ...item })?.name).toBe(tool);
});

it('forgets no mark while the local storage is full', () => {
  const storage = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('Full', 'QuotaExceededError');
  });
  markScan('first', true);
  // The first mark could not be written. If the second began from the storage again, it would drop
  // the first; it has to build on the list in memory.
  markScan('second', true);
  storage.mockRestore();
  expect(getAccessDataFromStore('first')?.HasCheckedIn).toBe(true);
});
