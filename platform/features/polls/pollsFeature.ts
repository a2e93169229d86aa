/*
 * Connects the polls to the event: it hands attendees the access to the three tables, supplies the
 * rows that exist from the start and passes the host's forms on to Polls.
 */
import type { Feature } from '../../Feature';
import { READ } from '../../storage/sharedAccess';
import { isOnAt, liveSessions } from '../host/liveSessions';
import { Polls, rowsOf, TABLES } from './Polls';
import { PREPARED_POLLS } from './preparedPolls';

export const pollsFeature: Feature<Polls> = (event) => {
  const { tokens, content, madeAt } = event;
  const polls = new Polls(event);
  const responseToken = tokens.shared(TABLES.responses, 'hiddenRows');
  // Judged by the moment the event was made, not by the time of a later request.
  const onStage = liveSessions(content).filter((session) => session.EnableLivePolling && isOnAt(madeAt)(session));
  return {
    state: polls,
    attendeeStorage: {
      LivePollSettings: {
        LivePollQuestionConfiguration: tokens.namedTable(TABLES.questions, READ),
        LivePollAnswerConfiguration: tokens.namedTable(TABLES.answers, READ),
        LivePollResponseConfiguration: {
          ...tokens.namedTable(TABLES.responses),
          SasToken: responseToken,
          WriteSasToken: responseToken,
        },
      },
    },
    // Whoever is on stage when the platform starts has a question running.
    rows: onStage.flatMap(({ Id }) =>
      PREPARED_POLLS.slice(0, 1).flatMap((poll) => rowsOf(Id, poll, { isRunning: true })),
    ),
    forms: {
      // "audience" has to be sorted out first, because it is no step that Polls knows.
      hostPoll(form) {
        const [sessionId = '', pollId = '', step = ''] = ['sessionId', 'pollId', 'do'].map(
          (name) => form.get(name) ?? '',
        );
        return step === 'audience' ? polls.askAudience(sessionId, pollId) : polls.step(sessionId, pollId, step);
      },
      // Each match begins at the first visible character of a line and runs to its end. "  Yes",
      // an empty line and "No" give two answers, "Yes" and "No".
      addPoll: (form) =>
        polls.add(form.get('sessionId') ?? '', {
          question: form.get('question') ?? '',
          type: form.get('type') ?? '',
          answers: form.get('answers')?.match(/\S.*/g) ?? [],
        }),
    },
  };
};
