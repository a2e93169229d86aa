import { getMyContactId, getUserDetails } from '../../../core/Helper';
import type { HubMessage } from '../../../core/hub/hubEvents';
import * as VirtualAttendeeConnectionHelper from '../../../core/hub/VirtualAttendeeConnectionHelper';
import { showNotice } from '../../notices/ToastHelper';
import { syncContactAgendaItemAccess, updateAccessDetails } from '../AgendaAccess';
import { isCheckInAction } from './AgendaCheckInCode';
import { syncOfflineCheckIns } from './delivery';
import { findItemAcrossComponents } from './findItemAcrossComponents';
import { successText } from './scans';

/** What the platform says of the attendee's check-ins, those at other devices' scanners included. */

/** Everything that check-in has to do for an attendee. Runs once: the next sign-in begins with a new page. */
export async function followCheckIns() {
  syncContactAgendaItemAccess(getUserDetails()?.AgendaItemAcceses);
  connectSignalR();
  fetchOwnCode();
  await syncOfflineCheckIns();
}

/** It has to be on the device before the attendee shows it at a door without a network. */
function fetchOwnCode() {
  const address = getUserDetails()?.QrCode;
  if (address) new Image().src = address;
}

function connectSignalR() {
  VirtualAttendeeConnectionHelper.joinGroup(`agendaItemCheckInsCheckOuts_${getMyContactId()}`);
  VirtualAttendeeConnectionHelper.on('agendaItemcheckInOrOut', handleCheckInOrOut);
}

async function handleCheckInOrOut(message: HubMessage<'agendaItemcheckInOrOut'>) {
  const { AgendaItemId, Action, HasCheckedIn, HasCheckedOut } = message;
  // Whoever comes back has left before, and may leave again.
  updateAccessDetails(AgendaItemId, HasCheckedIn, HasCheckedOut && !isCheckInAction(Action));
  const item = await findItemAcrossComponents(AgendaItemId);
  if (!item) return;
  const text = `${successText(Action)} ${item.Name}`;
  showNotice({
    css: 'checkInHelperActionSheet',
    label: text,
    heading: <h2 class="informationHeading">{text}</h2>,
  });
}
