import { getMeetingHub } from '../../core/event';
import { logFailure } from '../../core/log';
import { isOnline } from '../../core/offline/connection';
import { getAttendeeList, type ListedAttendee } from '../../data/attendeeList';
import type { MeetingHubContact } from '../../data/records/meetings';
import type { Person } from '../../data/records/people';
import { listIndex } from '../../data/stores/listIndex';
import { downloadIfChanged } from '../../data/stores/pullRefresh';
import { RecordStore } from '../../data/stores/RecordStore';
import { MeetingHubContacts } from '../../data/stores/stores';
import { asShared } from '../people/asShared';

/** Somebody whom the attendee can look up, invite or call. */
export type Contact = Person & { readonly Id: string };

/** The event's attendee list calls some things differently. */
export function toContact(attendee: ListedAttendee): Contact {
  const { ContactId, PhotoUri, DisplayName, FirstName, LastName } = attendee;
  return { ...attendee, Id: ContactId, Photo: PhotoUri, FirstName: FirstName || LastName ? FirstName : DisplayName };
}

export const readAttendees = async () => Array.from((await getAttendeeList()).values(), toContact);

const readHubContacts = listIndex<MeetingHubContact>(({ Id }) => Id);

/** Everybody in the meeting hub, by contact id. Nobody where the event has none. */
export async function getMeetingHubContacts(): Promise<ReadonlyMap<string, MeetingHubContact>> {
  const hub = getMeetingHub();
  return hub ? readHubContacts(`MeetingHubContacts-${hub.Id}`) : new Map();
}

/** With what they share. Undefined for somebody who is not in the meeting hub. */
export async function getOtherContact(contactId: string) {
  const contact = (await getMeetingHubContacts()).get(contactId);
  return contact && asShared(contact);
}

/** For somebody who calls, or stands there, and may have registered a minute ago: the device looks in newer data, too. */
export async function findContact(contactId: string) {
  const known = await getOtherContact(contactId);
  const hub = getMeetingHub();
  if (known || !hub || !isOnline()) return known;
  try {
    await downloadIfChanged(new RecordStore(MeetingHubContacts, hub.Id));
  } catch (error) {
    logFailure('Looking for a new contact', error);
  }
  return getOtherContact(contactId);
}
