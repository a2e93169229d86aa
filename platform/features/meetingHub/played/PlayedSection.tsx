import type { EventContent } from '../../../EventContent';
import { guestOf } from '../../../event/people/guest';
import { DeskForm, PersonChoice } from '../../host/Desk';

/** Leads to the page on which the organiser plays an attendee. */
export const PlayedSection = ({ content }: { content: EventContent }) => (
  <section id="anotherAttendee">
    <h2>Another attendee</h2>
    <p>Call those who use the app, answer them or let it ring, connect with them and write to them.</p>
    <DeskForm action="playAttendee">
      <PersonChoice label="Play" name="as" people={content.attendees} chosen={guestOf(content).ContactId} />
      <button type="submit">Begin</button>
    </DeskForm>
  </section>
);
