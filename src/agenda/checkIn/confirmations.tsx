import { getMyContactId, getUserDetails } from '../../core/Helper';
import type { HubMessage } from '../../core/hub/hubEvents';
import * as VirtualAttendeeConnectionHelper from '../../core/VirtualAttendeeConnectionHelper';
import { syncContactAgendaItemAccess, updateAccessDetails } from '../../navigation/checkIn/AgendaAccess';
import { isCheckInAction } from '../../navigation/checkIn/AgendaCheckInCode';
import { Sheet } from '../../ui/kit/sheets/Sheet';
import { syncOfflineCheckIns } from './delivery';
import { findItemAcrossComponents } from './findItemAcrossComponents';
import { successText } from './scans';

/** What the platform says of the attendee's check-ins, those at other devices' scanners included. */

let isListening = false;

/** Everything that check-in has to do for whoever is signed in. */
export async function followCheckIns() {
  syncContactAgendaItemAccess(getUserDetails()?.AgendaItemAcceses);
  if (!isListening) connectSignalR();
  isListening = true;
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
  if (item) showToast(`${successText(Action)} ${item.Name}`);
}

const SLIDE_IN_MS = 1000;

function showToast(text: string) {
  const toast = new Sheet({
    css: 'toast-window checkInHelperActionSheet',
    label: text,
    modal: true,
    slideInMs: SLIDE_IN_MS,
    draw: (sheet) => (
      <>
        <h2 class="informationHeading">{text}</h2>
        <hr class="buttonSeparator" />
        <button type="button" class="nicButtonMajor" onClick={() => sheet.hide()}>
          Close
        </button>
      </>
    ),
  });
  toast.show();
}
