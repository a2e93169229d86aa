/*
 * Picks one of three kinds of stream source from the feed's state, the app configuration and the
 * attendee's details. The order of the checks decides: the platform's own stream comes before
 * YouTube, and whatever is left goes to the video API.
 */
import { getAppConfiguration } from '../../../core/app';
import { getUserDetails } from '../../../core/attendee';
import { QuenvoEnabled } from '../../../core/event';
import { guid } from '../../../core/random';
import type { Source } from '../../streams/sources';
import type { LiveFeedState } from '../LiveFeedState';

declare module '../../../core/records' {
  interface UserDetails {
    LiveHostApiKey?: string;
    LiveHostSession?: string;
    LiveHostToken?: string;
  }
}

/** An event that streams through the platform has its feed there too, whatever the state says. */
export function feedSourceOf({ videoType, videoId }: LiveFeedState): Source {
  if (QuenvoEnabled()) {
    const streamName = getAppConfiguration()?.LiveHostFeedStreamName ?? '';
    // Each call makes a new element id, so a caller that needs a stable one has to keep the
    // source.
    return { kind: 'realTime', streamName, elementId: `live-feed-player${guid()}`, controls: true };
  }
  if (videoType === 'YouTube') return { kind: 'youTube', id: videoId, controls: false };
  const { LiveHostApiKey = '', LiveHostSession = '', LiveHostToken = '' } = getUserDetails() ?? {};
  return { kind: 'videoApi', apiKey: LiveHostApiKey, sessionId: LiveHostSession, token: LiveHostToken };
}
