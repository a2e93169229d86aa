/*
 * Makes the rows with which the question table starts: the same four questions for each session
 * that takes questions and is on at the moment the event was made. It stores nothing itself but
 * returns the rows with the table prefix they belong to.
 */
import { contactIdOf, idOf } from '../../event/ids';
import type { RunningEvent } from '../../RunningEvent';
import type { TableRow } from '../../storage/EventStorage';
import { isOnAt, liveSessions } from '../host/liveSessions';
import { partitionOf } from './QuestionDesk';

const MINUTE = 60_000;

const QUESTIONS = [
  { by: 'Maren Holt', votes: 14, text: 'What is the smallest change you have seen make a street feel different?' },
  { by: null, votes: 9, text: 'How do you keep going when the council says no for the third time?' },
  { by: 'Bram Dekker', votes: 4, text: 'Is there a city that got this right by accident?' },
  { by: 'Meera Nair', votes: 6, text: 'Will there be a recording?', answer: 'Yes, in the Library by this evening.' },
];

/** Whoever is on stage when the platform starts has been asked something already. */
export function demoQuestions({ content, madeAt }: RunningEvent): TableRow[] {
  // Both conditions must hold, and the time is `madeAt`, not the time of the call.
  const sessions = liveSessions(content).filter((session) => session.EnableLiveQuestions && isOnAt(madeAt)(session));
  return sessions.flatMap((session) =>
    QUESTIONS.map(({ by, votes, text, answer }, index) => {
      // Without a name both parts stay undefined, and `Details` below is left blank, which the
      // host sees as Anonymous.
      const [FirstName, LastName] = by?.split(' ') ?? [];
      // The dates lie three minutes apart and all before `madeAt`: of four questions the first was
      // asked 12 minutes earlier and the last 3.
      const row = {
        PartitionKey: partitionOf(session),
        RowKey: `${contactIdOf(by ?? 'nobody')}_${idOf(text)}`,
        Details: by ? JSON.stringify({ Id: contactIdOf(by), FirstName, LastName, PhotoUri: '' }) : '',
        Question: text,
        ThumbsUp: votes,
        ThumbsDown: 0,
        Approved: true,
        Answered: Boolean(answer),
        Answer: answer,
        Date: new Date(madeAt - (QUESTIONS.length - index) * 3 * MINUTE).toISOString(),
      };
      return { prefix: 'lq', row };
    }),
  );
}
