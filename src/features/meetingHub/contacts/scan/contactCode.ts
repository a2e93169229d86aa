import { getMyContactId } from '../../../../core/attendee';
import { underBriefMask } from '../../../../core/waiting/underMask';
import { findContact } from '../../../../subjects/contacts/contacts';

interface Coded {
  Id: string;
  ContactIdentifier?: string | number | null;
}

/** The code on a badge is the number on it, a comma, and the contact id. Nobody finds themselves. */
export function findByCode<Contact extends Coded>(code: string, contacts: readonly Contact[]) {
  const [identifier, contactId] = code.split(',');
  if (!identifier || contactId === getMyContactId()) return;
  return contacts.find(
    ({ Id, ContactIdentifier }) => Id === contactId && String(ContactIdentifier ?? '') === identifier,
  );
}

/** Whom the code names, if they are in the meeting hub. Whether the number is theirs, `findByCode` tells. */
export async function findHubContact(code: string) {
  const [, contactId] = code.split(',');
  return contactId ? underBriefMask(() => findContact(contactId)) : undefined;
}
