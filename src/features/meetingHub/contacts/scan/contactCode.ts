import { getMyContactId } from '../../../../core/attendee';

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
