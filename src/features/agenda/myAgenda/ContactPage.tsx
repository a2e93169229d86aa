import { getMessage } from '../../../core/app';
import type { MeetingDetails } from '../../../data/records/myAgenda';
import { SessionSpeakerPage } from '../../../subjects/people/SessionSpeakers';

/** What a meeting's record tells of the other attendee. */
export const ContactPage = ({ contact }: { contact: MeetingDetails }) => (
  <SessionSpeakerPage speaker={contact} title={getMessage('ContactDetails', 'Contact Details')} />
);
