import { getUserDetails } from '../../core/attendee';
import { CloudTable, type TableAccess } from '../../data/cloud/CloudTable';
import { Notebook } from './Notebook';

/** One note for each contact with whom the attendee is connected. Nobody is offered to have these mailed. */

declare module '../../core/records' {
  interface UserDetails {
    MeetingHubNotesConfiguration?: TableAccess;
  }
}

export const notebook = new Notebook({
  outbox: 'unsentMeetingHubNotes',
  data: 'MeetingHubNotes',
  table: openTable,
  isDated: false,
});

function openTable() {
  const access = getUserDetails()?.MeetingHubNotesConfiguration;
  if (!access) throw new Error('The platform gives no access to the notes about contacts');
  return new CloudTable<{ Notes: string }>(access);
}

export const mayTakeNotes = () => Boolean(getUserDetails()?.MeetingHubNotesConfiguration);

export { signInText } from './MeetingNotesHelper';
