import { plainText } from '../../ui/Markup';
import { Page } from '../../ui/pages/Pages';
import * as MeetingHubNotesHelper from './MeetingHubNotesHelper';
import * as MeetingNotesHelper from './MeetingNotesHelper';
import { OwnNote } from './page/OwnNote';

const KINDS = { meeting: MeetingNotesHelper, exhibitor: MeetingNotesHelper, contact: MeetingHubNotesHelper };

/** As a page of its own, which `showMeetingNotes` opens. */
export const MeetingNotesPage = ({ title, ...noted }: MeetingNotesHelper.NotedMeeting & { title: string }) => (
  <Page title={plainText(title)}>
    <MeetingNotes {...noted} />
  </Page>
);

/** The attendee's note on a meeting, an exhibitor or a contact. */
export const MeetingNotes = ({ kind, id, details }: MeetingNotesHelper.NotedMeeting) => (
  <OwnNote kind={KINDS[kind]} id={id} detailsOf={(MeetingNotes) => ({ MeetingId: id, ...details, MeetingNotes })} />
);
