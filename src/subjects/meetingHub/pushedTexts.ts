import type { CallNews, ConnectionNews } from '../../core/hub/hubEvents';

/**
 * What their phone shows when they don't have the app open, by the key of the event's own text. Other news can wait until
 * they do.
 */
export const PUSHED_TEXTS: { [Type in ConnectionNews | CallNews]?: string } = {
  ConnectionRequested: 'Connection Requested',
  ConnectionAccepted: 'Connection Accepted',
  VideoCallRequested: 'Video Call Requested',
  LiveChatRequested: 'LiveChat Requested',
  MeetingHubMessage: 'Meeting Hub Message',
};
