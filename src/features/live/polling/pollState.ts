/** Where the attendee stands with the host's question. The hub may repeat itself, or be late. */
export interface PollState {
  stage: 'waiting' | 'open' | 'warned' | 'closed' | 'sent';
  /**
   * Null before the first poll, and again after it was closed or removed. Warnings and ends for
   * another id than this change nothing.
   */
  currentPollId: string | null;
  /**
   * A late start for one of these ids is ignored, even though the poll is no longer the current
   * one.
   */
  closedPolls: readonly string[];
}

export type PollEvent =
  | 'startQuestionPoll'
  | 'timeWarnQuestionPoll'
  | 'endQuestionPoll'
  | 'closeQuestionSubmission'
  | 'questionClosed'
  | 'submitted';

export const WAITING: PollState = { stage: 'waiting', currentPollId: null, closedPolls: [] };

export const takesAnswer = ({ stage }: PollState) => stage === 'open' || stage === 'warned';

/** Answers the same state for an event that changes nothing. */
export function nextState(state: PollState, event: PollEvent, pollId: string): PollState {
  const isCurrent = pollId === state.currentPollId;
  const closedPolls = [...state.closedPolls, pollId];
  // An answer that was sent stays "sent" when its poll ends; "open" and "warned" become "closed".
  const ended = state.stage === 'sent' ? 'sent' : 'closed';
  switch (event) {
    case 'startQuestionPoll':
      return isCurrent || state.closedPolls.includes(pollId)
        ? state
        : { ...state, stage: 'open', currentPollId: pollId };
    case 'timeWarnQuestionPoll':
      return isCurrent && takesAnswer(state) ? { ...state, stage: 'warned' } : state;
    case 'endQuestionPoll':
      return isCurrent ? { ...state, stage: ended } : state;
    case 'closeQuestionSubmission':
      return isCurrent ? { stage: ended, currentPollId: null, closedPolls } : state;
    case 'questionClosed':
      // Clears the current poll whatever id is given: removing 2 while 1 is open leads to
      // "waiting", and a later start of 2 is ignored.
      return { ...WAITING, closedPolls };
    case 'submitted':
      return state.stage === 'waiting' ? state : { ...state, stage: 'sent' };
  }
}
