import { getMyContactId, getUserDetails } from '../../../core/Helper';
import type { HubMessage } from '../../../core/hub/hubEvents';
import { follow } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import { findItemAcrossComponents } from '../../../data/programme/programme';
import { showNotice } from '../../notices/ToastHelper';
import { syncContactAgendaItemAccess, updateAccessDetails } from '../AgendaAccess';
import { isCheckInAction } from './AgendaCheckInCode';
import { scansToSend } from './delivery';
import { successText } from './scans';

/** What the platform says of the attendee's check-ins, those at other devices' scanners included. */

/** Everything that check-in has to do for an attendee. Runs once: the next sign-in begins with a new page. */
export function followCheckIns() {
  syncContactAgendaItemAccess(getUserDetails()?.AgendaItemAcceses);
  follow({
    groupId: `agendaItemCheckInsCheckOuts_${getMyContactId()}`,
    on: { agendaItemcheckInOrOut: handleCheckInOrOut },
  });
  scansToSend.start();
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
