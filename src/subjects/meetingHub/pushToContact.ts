/*
 * Queues a phone notification for a contact, made of a text for the kind of news and the
 * attendee's own name.
 */
import { getMessage } from '../../core/app';
import { getMyContactId } from '../../core/attendee';
import type { CallNews, ConnectionNews } from '../../core/hub/hubEvents';
import { queueNotification } from '../../data/queueNotification';
import { getMyAppearance, nameOf } from '../people/appearance';
import { PUSHED_TEXTS } from './pushedTexts';

/** The platform passes on these words and no others. */
export function pushToContact(type: ConnectionNews | CallNews, contactId: string) {
  // Kinds without an entry, such as 'ConnectionDeleted', end here and nothing is queued.
  const text = PUSHED_TEXTS[type];
  if (!text) return;
  const message = `${getMessage(type, text)} - ${nameOf(getMyAppearance())}`;
  queueNotification(message, contactId, 'ScanContacts', getMyContactId());
}
