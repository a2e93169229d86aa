import { getMessage } from '../../../../core/app';
import { getContactTimeZone, toLocalTime, toLocalTimeWithFormat } from '../../../../core/time/DateHelper';
import type { MeetingHubConnection } from '../../../../data/records/meetings';
import { hasAcceptedMeeting, hasPendingMeeting } from '../../../../subjects/meetingHub/MeetingHubHelper';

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
  const [from, to] = [start, connection.scheduledMeetingEndDateTime].map((time) =>
    toLocalTime(time, getContactTimeZone()),
  );
  return {
    text: `${toLocalTimeWithFormat(start, 'dddd MMMM D')}\u00a0\u00a0 ${from} - ${to}`,
    cssClass: `${INDICATOR} ${INDICATOR}${hasAcceptedMeeting(connection) ? 'Accepted' : 'Cancelled'}`,
  };
}
