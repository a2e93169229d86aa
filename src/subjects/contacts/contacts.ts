import { getMeetingHub } from '../../core/event';
import { getAttendeeList, type ListedAttendee } from '../../data/attendeeList';
import type { MeetingHubContact } from '../../data/records/meetings';
import type { Person } from '../../data/records/people';
import { listIndex } from '../../data/stores/listIndex';

/** Somebody whom the attendee can look up, invite or call. */
export type Contact = Person & { readonly Id: string };

/** The event's attendee list calls some things differently. */
export function toContact(attendee: ListedAttendee): Contact {
  const { ContactId, PhotoUri, DisplayName, FirstName, LastName } = attendee;
  return { ...attendee, Id: ContactId, Photo: PhotoUri, FirstName: FirstName || LastName ? FirstName : DisplayName };
}

export const readAttendees = async () => Array.from((await getAttendeeList()).values(), toContact);

export { getMeetingHub };

const readHubContacts = listIndex<MeetingHubContact>(({ Id }) => Id);

/** Everybody in the meeting hub, by contact id. Nobody where the event has none. */
export async function getMeetingHubContacts(): Promise<ReadonlyMap<string, MeetingHubContact>> {
  const hub = getMeetingHub();
  return hub ? readHubContacts(`MeetingHubContacts-${hub.Id}`) : new Map();
}

/** Undefined for somebody who is not in the meeting hub. */
export const getOtherContact = async (contactId: string) => (await getMeetingHubContacts()).get(contactId);
