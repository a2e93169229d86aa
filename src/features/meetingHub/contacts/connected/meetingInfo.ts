import { getMessage } from '../../../../core/app';
import type { MeetingHubConnection } from '../../../../data/records/meetings';
import { hasAcceptedMeeting, hasPendingMeeting } from '../../../../subjects/meetingHub/MeetingHubHelper';
import { getDateDisplay, getTimeDisplay } from '../../scheduled/meetingTimes';

/** The meeting of two who are connected, as one line. */
export interface MeetingInfo {
  text: string;
  cssClass: string;
}

const INDICATOR = 'meetingHubScheduledMeetingIndicator';

/** Day and time are those of the zone in which this attendee sees the event. */
export function meetingInfoOf(connection: MeetingHubConnection): MeetingInfo | null {
  const { scheduledMeetingStatus: status, scheduledMeetingDateTime: start } = connection;
  if (hasPendingMeeting(connection)) {
    return { text: getMessage('MeetingRequest', 'Meeting Request'), cssClass: `${INDICATOR} ${INDICATOR}Pending` };
  }
  if (!start || (status !== 'Accepted' && status !== 'Cancelled')) return null;
  return {
    text: `${getDateDisplay(connection, 'dddd MMMM D')}\u00a0\u00a0 ${getTimeDisplay(connection)}`,
    cssClass: `${INDICATOR} ${INDICATOR}${hasAcceptedMeeting(connection) ? 'Accepted' : 'Cancelled'}`,
  };
}
