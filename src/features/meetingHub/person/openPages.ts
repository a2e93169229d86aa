import { openPage } from '../../../navigation/Place';
import type { PersonTab } from '../../../subjects/contacts/ContactPage';
import { getOtherContact } from '../../../subjects/contacts/contacts';

/** A person's page that is open somewhere, perhaps under others. */
export interface OpenPage {
  readonly contactId: string;
  /** Its card or cover is, whatever lies over the page there. */
  readonly isShown: boolean;
  readonly isOnScreen: boolean;
  readonly tab: PersonTab;
  show(tab: PersonTab): void;
}

const open = new Set<OpenPage>();

/** Returns the function that says that the page is gone. */
export function register(page: OpenPage) {
  open.add(page);
  return () => open.delete(page);
}

export const pagesOf = (id: string) => [...open].filter(({ contactId }) => contactId === id);

const onScreen = (contactId: string) => pagesOf(contactId).find(({ isOnScreen }) => isOnScreen);

/** Whether the attendee sees this person's messages as they come. */
export const isReadingMessagesOf = (contactId: string) => onScreen(contactId)?.tab === 'messages';

/** Takes the attendee to what they do with this person, wherever they are. Answers the place that it opens for it. */
export async function showPerson(contactId: string, tab: PersonTab) {
  const page = onScreen(contactId);
  page?.show(tab);
  const contact = page ? undefined : await getOtherContact(contactId);
  return contact && openPage('meetingHubContact', { contactId, contact, tab });
}
