/*
 * Draws a missed meeting as a row of its list, with the classes of the diary's rows so that both
 * look alike.
 */
import type { MissedMeeting } from '../../../data/records/meetings';
import { Icon } from '../../../ui/Icon';
import { missedTypeText } from '../labels';
import { USUAL_COLOUR } from '../list/statusColour';
import '../list/MeetingRow.css';
import './missed.css';

/**
 * The mark has one fixed colour, since no status is read here. The arrow needs no condition
 * either: a tap opens the page for whichever meeting it hits.
 */
export const MissedMeetingRow = ({ item: { Name, Details, Stand, Type } }: { item: MissedMeeting }) => (
  <div class="meetingRow missedMeetingRow">
    <span class="meetingRow__status" style={{ background: USUAL_COLOUR }} />
    <div class="meetingRow__content">
      <h3 class="agendaHeading" aria-level={2} dir="auto">
        {Name}
      </h3>
      {Details && <p dir="auto">{Details}</p>}
      <p class="meetingRow__labels">
        {Stand && <span class="standBadge">{Stand}</span>}
        <span class="greyFont">{missedTypeText(Type)}</span>
      </p>
    </div>
    <Icon css="fas fa-angle-right rightArrow" />
  </div>
);
