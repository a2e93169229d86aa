import type { Feature } from '../../Feature';
import { READ } from '../../storage/sharedAccess';

export const pollsFeature: Feature = ({ tokens }) => ({
  attendeeStorage: {
    LivePollSettings: {
      LivePollQuestionConfiguration: tokens.namedTable('pollquestions', READ),
      LivePollAnswerConfiguration: tokens.namedTable('pollanswers', READ),
      LivePollResponseConfiguration: tokens.writableTable('pollresponses'),
    },
  },
});
