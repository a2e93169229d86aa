import { getMeetingHub } from '../../../core/event';
import { getMeetingHubContacts } from '../../../subjects/contacts/contacts';
import { hubDirectoryOf } from './hubDirectory';

/** Does ahead what the first tap on the meeting hub would wait for, and the first one on a person there. */
export async function prepareContacts() {
  const hub = getMeetingHub();
  if (!hub) return;
  await hubDirectoryOf(hub.Id).readHeld();
  await getMeetingHubContacts();
}
