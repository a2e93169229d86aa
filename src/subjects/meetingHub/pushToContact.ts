import { getMessage } from '../../core/app';
import { getMyContactId } from '../../core/attendee';
import type { CallNews, ConnectionNews } from '../../core/hub/hubEvents';
import { queueNotification } from '../../data/queueNotification';
import { getMyAppearance, nameOf } from '../people/appearance';

/** What their phone shows when they don't have the app open. Other news can wait until they do. */
const PUSHED: { [Type in ConnectionNews | CallNews]?: () => string } = {
  ConnectionRequested: () => getMessage('ConnectionRequested', 'Connection Requested'),
  ConnectionAccepted: () => getMessage('ConnectionAccepted', 'Connection Accepted'),
  VideoCallRequested: () => getMessage('VideoCallRequested', 'Video Call Requested'),
  LiveChatRequested: () => getMessage('LiveChatRequested', 'LiveChat Requested'),
  MeetingHubMessage: () => getMessage('MeetingHubMessage', 'Meeting Hub Message'),
};

export function pushToContact(type: ConnectionNews | CallNews, contactId: string) {
  const text = PUSHED[type]?.();
  if (text) queueNotification(`${text} - ${nameOf(getMyAppearance())}`, contactId, 'ScanContacts', getMyContactId());
}
