import type { Feature } from '../../Feature';

export const liveQuestionsFeature: Feature = ({ tokens }) => ({
  attendeeStorage: { LiveQuestionSasToken: tokens.table('lq'), LiveQuestionRatingSasToken: tokens.ownTable('lqv') },
});
