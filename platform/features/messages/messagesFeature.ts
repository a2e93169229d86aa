/*
 * Answers the app's requests for messages from the demo letters.
 */
import type { Feature } from '../../Feature';
import { conversationsOf, type Letter } from './conversations';
import { demoLetters } from './demoLetters';

/** What people have written to each other. */
export const messagesFeature: Feature<{ letters: Letter[] }> = ({ content, madeAt }) => {
  // Made once, then shared by the state and the handler. The message count comes from the
  // account's details instead, not from these letters.
  const letters = demoLetters(madeAt);
  return {
    state: { letters },
    rest: {
      'GET Component/GetMessages': ({ account, parameters }) =>
        conversationsOf(content, letters, account.details.Id, parameters.get('otherContactId')),
      'GET Component/GetMessageCount': ({ account }) => account.details.Messages ?? 0,
    },
  };
};
