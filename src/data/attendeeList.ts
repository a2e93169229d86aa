import { untracked } from '@preact/signals';
import { getHeldComponentData, getRevision } from './ComponentDataHelper';
import type { Sent } from './records/record';
import { listIn } from './stores/componentList';

/** Somebody in the event's list of attendees, which devices have from the sign-in on. */
export type ListedAttendee = Sent<
  {
    ContactId: string;
    FirstName: string;
    LastName: string;
    DisplayName: string;
    Initials: string;
    Position: string;
    Organization: string;
    PhotoUri: string;
    RegistrationTypeGroupIds: string[];
  },
  'ContactId'
>;

const STORAGE_ID = 'AttendeeData';

let held: { revision: number; index: Promise<ReadonlyMap<string, ListedAttendee>> } | undefined;

/** By contact id, in the list's order. There may be thousands, so the list is read once for each version of it. */
export function getAttendeeList() {
  const revision = untracked(() => getRevision(STORAGE_ID));
  if (held?.revision !== revision) held = { revision, index: readIndex() };
  return held.index;
}

async function readIndex() {
  const attendees = listIn<ListedAttendee>(await getHeldComponentData(STORAGE_ID));
  const index = new Map<string, ListedAttendee>();
  for (const attendee of attendees) if (!index.has(attendee.ContactId)) index.set(attendee.ContactId, attendee);
  return index;
}
