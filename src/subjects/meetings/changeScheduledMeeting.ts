import type { ConnectionNews } from '../../core/hub/hubEvents';
import type { MeetingHubConnection } from '../../data/records/meetings';
import * as rest from '../../data/rest';
import { sendConnectionMessage, updateLocalConnection } from '../meetingHub/MeetingHubHelper';
import { isConnection } from '../meetingHub/news';
import { handleMyAgendas } from './handleMyAgendas';

type MeetingNews = Extract<ConnectionNews, 'MeetingHubScheduledMeetingUpdated' | 'ScheduledMeetingChanged'>;

/** Saves a change to the meeting of two attendees and tells the other one. Answers the platform's record. */
export async function changeScheduledMeeting(connection: MeetingHubConnection, news: MeetingNews) {
  const json = JSON.stringify(connection);
  const { connection: saved } = await rest.get<{ connection?: unknown }>('Component/UpdateMeetingHubScheduledMeeting', {
    json,
  });
  if (!isConnection(saved)) throw new Error('The platform answered no connection');
  updateLocalConnection(saved);
  sendConnectionMessage(saved, news);
  handleMyAgendas(saved);
  return saved;
}
