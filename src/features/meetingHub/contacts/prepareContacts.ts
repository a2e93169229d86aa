import { getMeetingHub } from '../../../subjects/contacts/contacts';
import { hubDirectoryOf } from './hubDirectory';

/** Does ahead what the first tap on the meeting hub would wait for. */
export async function prepareContacts() {
  const hub = getMeetingHub();
  if (hub) await hubDirectoryOf(hub.Id).readHeld();
}
