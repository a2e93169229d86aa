import { getMessage } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import { getMobileAppPreferences } from '../../core/event';
import * as MessageBox from '../../core/MessageBox';
import { underBriefMask } from '../../core/waiting/underMask';
import type { Message } from '../../data/records/social';
import { post } from '../../data/rest';
import { tellRefusal } from '../../data/tellRefusal';

/** Letters that go through the platform: to a contact, or to the organiser. */

export interface Address {
  /** Of the page from which it is written. */
  componentId: string;
  /** Empty for the organiser. */
  recipientId: string;
}

const SEND_TIMEOUT_MS = 60_000;

/** Whether the people of this type of component, such as "Sponsors", can be written to. */
export function offersMessages(componentType: string) {
  const enabled = String(getMobileAppPreferences()?.EnableMessaging ?? '');
  return loggedIn() && (componentType === 'Messages' || enabled === 'All' || enabled.includes(componentType));
}

/** Tells the attendee what became of it, and answers whether it is sent. */
export async function sendMessage(address: Address, message: string) {
  if (message === '') {
    MessageBox.alert(getMessage('Error'), getMessage('PleaseEnterAMessage'));
    return false;
  }
  try {
    const options = { timeout: SEND_TIMEOUT_MS, ignoreReply: true };
    await underBriefMask(() => post('Component/SendMessage', { ...address, message }, options));
    MessageBox.alert(getMessage('MessageSent'), getMessage('MessageSentSuccessfully'));
    return true;
  } catch (error) {
    tellRefusal({ what: 'Sending a message', text: getMessage('UnableToSendMessage') }, error);
    return false;
  }
}

/** Two subjects are the platform's marks, not anybody's words. */
export function subjectOf({ Subject }: Message) {
  if (Subject === 'Attendee App Message') return null;
  return Subject === 'Organizer App Message' ? getMessage('OrganizerAppMessage') : Subject;
}
