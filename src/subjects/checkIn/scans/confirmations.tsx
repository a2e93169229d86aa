import { getMyContactId, getUserDetails } from '../../../core/attendee';
import type { HubMessage } from '../../../core/hub/hubEvents';
import { hearOwnDevices } from '../../../core/hub/ownDevices';
import { follow } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import { textOf } from '../../../core/outsideData';
import type { AgendaItemAccess, UserDetails } from '../../../core/records';
import { findItemAcrossComponents, isSameId } from '../../../data/programme/programme';
import { get } from '../../../data/rest';
import { showNotice } from '../../notices/ToastHelper';
import { getAccesses, markScan, syncContactAgendaItemAccess, updateAccessDetails } from '../AgendaAccess';
import { isCheckInAction } from './AgendaCheckInCode';
import { confirmsOwnScan, noteOwnScan, scansToSend } from './delivery';
import { successText } from './scans';

/** What the platform says of the attendee's check-ins, those at other devices' scanners included. */

/** Everything that check-in has to do for an attendee. Runs once: the next sign-in begins with a new page. */
export async function followCheckIns() {
  syncContactAgendaItemAccess(getUserDetails()?.AgendaItemAcceses);
  follow({
    groupId: `agendaItemCheckInsCheckOuts_${getMyContactId()}`,
    on: { agendaItemcheckInOrOut: handleCheckInOrOut },
    catchUp: readAccesses,
  });
  hearOwnDevices('SessionScanned', ({ AgendaItemId, Action }) =>
    noteOwnScan({ AgendaItemId: textOf(AgendaItemId), Action: textOf(Action) }),
  );
  const marked = markWaitingScans();
  scansToSend.start();
  await marked;
}

/** A killed browser keeps the scans that wait, but may have lost their marks. */
async function markWaitingScans() {
  for (const { AgendaItemId, Action } of await scansToSend.entries()) markScan(AgendaItemId, isCheckInAction(Action));
}

/** The device knows better where a scan still waits, and where something has changed since it asked. */
async function readAccesses() {
  const before = getAccesses();
  const waiting = await scansToSend.entries();
  const rights = await get<Pick<UserDetails, 'AgendaItemAcceses'> | null>('Component/GetAllowedToJoinSessionIds');
  const isNewer = ({ AgendaItemId: id }: AgendaItemAccess) => {
    const isThis = ({ AgendaItemId }: { AgendaItemId: string }) => isSameId(AgendaItemId, id);
    return !waiting.some(isThis) && JSON.stringify(before.find(isThis)) === JSON.stringify(getAccesses().find(isThis));
  };
  syncContactAgendaItemAccess(rights?.AgendaItemAcceses?.filter(isNewer), true);
}

async function handleCheckInOrOut(message: HubMessage<'agendaItemcheckInOrOut'>) {
  const { AgendaItemId, Action, HasCheckedIn, HasCheckedOut } = message;
  // Whoever comes back has left before, and may leave again.
  updateAccessDetails(AgendaItemId, HasCheckedIn, HasCheckedOut && !isCheckInAction(Action));
  if (confirmsOwnScan(message)) return; // whoever scans is told at once, also offline
  const item = await findItemAcrossComponents(AgendaItemId);
  if (!item) return;
  const text = `${successText(Action)} ${item.Name}`;
  showNotice({
    css: 'checkInHelperActionSheet',
    label: text,
    heading: <h2 class="informationHeading">{text}</h2>,
  });
}
