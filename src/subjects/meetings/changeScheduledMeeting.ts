import type { ConnectionNews } from '../../core/hub/hubEvents';
import type { MeetingHubConnection } from '../../data/records/meetings';
import { sendConnectionMessage, updateConnection } from '../meetingHub/MeetingHubHelper';

type MeetingNews = Extract<ConnectionNews, 'MeetingHubScheduledMeetingUpdated' | 'ScheduledMeetingChanged'>;

/** Saves a change to the meeting of two attendees and tells the other one. Answers the platform's record. */
export async function changeScheduledMeeting(connection: MeetingHubConnection, news: MeetingNews) {
  const saved = await updateConnection(connection, 'Component/UpdateMeetingHubScheduledMeeting');
  sendConnectionMessage(saved, news);
  return saved;
}
