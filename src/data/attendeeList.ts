import { getRevision } from './ComponentDataHelper';
import type { Sent } from './records/record';
import { listIndex } from './stores/listIndex';

/** Somebody in the event's list of attendees, which devices have from the sign-in on. */
export type ListedAttendee = Sent<
  {
    ContactId: string;
    /** The number on the badge. */
    ContactIdentifier: string;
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

const readAttendees = listIndex<ListedAttendee>(({ ContactId }) => ContactId);

const STORED = 'AttendeeData';

/** By contact id, in the list's order. */
export const getAttendeeList = () => readAttendees(STORED);

/** Another number for another list. Whoever calls this in an effect hears of it. */
export const attendeeListRevision = () => getRevision(STORED);
