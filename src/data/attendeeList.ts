import { signal } from '@preact/signals';
import { logFailure } from '../core/log';
import { whenIdle } from '../core/waiting/whenIdle';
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

const shown = signal<ReadonlyMap<string, ListedAttendee>>(new Map());
let shownRevision: number | undefined;

/**
 * The same for what is drawn at once. It is empty until the screen stands and the list has been read; components that call
 * this follow it.
 */
export function shownAttendeeList() {
  const revision = attendeeListRevision();
  if (revision !== shownRevision) {
    shownRevision = revision;
    whenIdle()
      .then(getAttendeeList)
      .then(
        (attendees) => {
          if (revision === shownRevision) shown.value = attendees;
        },
        (error) => logFailure('Reading the attendee list', error),
      );
  }
  return shown.value;
}

/** Another number for another list. Whoever calls this in an effect hears of it. */
export const attendeeListRevision = () => getRevision(STORED);
