import { openPage } from '../../../navigation/Place';
import type { PersonTab } from '../../../subjects/contacts/ContactPage';
import { getOtherContact } from '../../../subjects/contacts/contacts';

/** A person's page that is open somewhere, perhaps under others. */
export interface OpenPage {
  readonly contactId: string;
  readonly isOnScreen: boolean;
  readonly tab: PersonTab;
  show(tab: PersonTab): void;
}

const open = new Set<OpenPage>();

/** Returns the function that says that the page is gone, and answers whether it was the last one of this person. */
export function register(page: OpenPage) {
  open.add(page);
  return () => {
    open.delete(page);
    return ![...open].some(({ contactId }) => contactId === page.contactId);
  };
}

const onScreen = (id: string) => [...open].find(({ contactId, isOnScreen }) => contactId === id && isOnScreen);

/** Whether the attendee sees this person's messages as they come. */
export const isReadingMessagesOf = (contactId: string) => onScreen(contactId)?.tab === 'messages';

/** Takes the attendee to what they do with this person, wherever they are. */
export async function showPerson(contactId: string, tab: PersonTab) {
  const page = onScreen(contactId);
  if (page) return page.show(tab);
  const contact = await getOtherContact(contactId);
  if (contact) openPage('meetingHubContact', { contactId, contact, tab });
}
