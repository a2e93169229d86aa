import { membersOf, textOf } from '../../core/outsideData';

export interface LiveFeedState {
  liveFeedOn: boolean;
  /** "YouTube"; anything else is the host's own camera. */
  videoType: string;
  videoId: string;
  /** For the audience "sessions". */
  sessionIds: string[];
  /** The audience: "allAttendees", "availableAttendees" or "sessions". */
  liveFeedOption: string;
}

export function stateOf(said: unknown): LiveFeedState {
  const { liveFeedOn, videoType, videoId, sessionIds, liveFeedOption } = membersOf(said);
  return {
    liveFeedOn: liveFeedOn === true,
    videoType: textOf(videoType),
    videoId: textOf(videoId),
    sessionIds: Array.isArray(sessionIds) ? sessionIds.map(String) : [],
    liveFeedOption: textOf(liveFeedOption),
  };
}

/** Whether the feed is meant for somebody who has joined this session, or none. */
export function checkSession({ liveFeedOption, sessionIds }: LiveFeedState, selectedAgendaId: string | null) {
  if (liveFeedOption === 'availableAttendees') return !selectedAgendaId;
  if (liveFeedOption === 'sessions') return selectedAgendaId !== null && sessionIds.includes(selectedAgendaId);
  return liveFeedOption === 'allAttendees';
}
