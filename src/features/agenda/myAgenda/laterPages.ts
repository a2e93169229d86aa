import type { MeetingDetails } from '../../../data/records/myAgenda';

/** Pages that the attendee's own agenda opens and this version doesn't have yet. Whoever builds one declares it there. */
declare module '../../../navigation/pages' {
  interface NamedPages {
    preScheduledMeeting: { meeting: MeetingDetails };
  }
}
