import { getAppConfiguration } from '../../core/app';
import { getAttendeeList } from '../../data/attendeeList';
import { getHeldComponentData } from '../../data/ComponentDataHelper';
import type { Person } from '../../data/records/people';

/** Somebody in the attendee list, or among the meeting hub's contacts: the two call the same things differently. */
export type ContactRecord = Person & {
  readonly ContactId?: string | null;
  readonly DisplayName?: string | null;
  readonly PhotoUri?: string | null;
};

export type Contact = Person & { readonly Id: string; readonly DisplayName?: string | null };

export function toContact(record: ContactRecord): Contact {
  const { ContactId, Id, PhotoUri, Photo, DisplayName, FirstName, LastName } = record;
  return {
    ...record,
    Id: ContactId ?? Id ?? '',
    Photo: Photo ?? PhotoUri,
    FirstName: FirstName || LastName ? FirstName : DisplayName,
  };
}

export const readAttendees = async (): Promise<ContactRecord[]> => [...(await getAttendeeList()).values()];

/** None when the event has no meeting hub. */
export async function readMeetingHubContacts() {
  const hub = getAppConfiguration()?.MobileAppComponents.find(({ Type }) => Type === 'ScanContacts');
  const list = hub && (await getHeldComponentData<ContactRecord[]>(`MeetingHubContacts-${hub.Id}`));
  return Array.isArray(list) ? list : [];
}
