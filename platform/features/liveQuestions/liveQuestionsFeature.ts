/*
 * Joins the live questions to the platform: it hands attendees the tokens for the tables, supplies
 * the first rows, and routes hub calls and host forms to one `QuestionDesk`. Attendees write to
 * the tables themselves with those tokens, and their hub calls just cause the stored state to be
 * relayed.
 */
import type { Feature } from '../../Feature';
import { sessionIdOf } from '../host/liveSessions';
import { demoQuestions } from './demoQuestions';
import { QUESTION_HUB, QuestionDesk } from './QuestionDesk';

/** What an answer says when the host gave it on stage and typed nothing. */
const ON_STAGE = 'Answered on stage.';

export const liveQuestionsFeature: Feature<QuestionDesk> = (event) => {
  const { tokens } = event;
  const desk = new QuestionDesk(event);
  return {
    state: desk,
    attendeeStorage: {
      LiveQuestionSasToken: tokens.shared('lq', 'questions'),
      LiveQuestionRatingSasToken: tokens.ownTable('lqv'),
    },
    rows: demoQuestions(event),
    hubs: {
      [QUESTION_HUB]: {
        fetchModerationStatus: (call) => desk.isModerated(sessionIdOf(call)),
        // Posting and rewording are for the asker alone. A rating comes from other people too, so
        // it goes without `ownOnly`.
        postLiveQuestion: (call) => desk.relayStored(call, 'relayLiveQuestion', { ownOnly: true }),
        updateLiveQuestion: (call) => desk.relayStored(call, 'relayUpdateLiveQuestion', { ownOnly: true }),
        postLiveQuestionRating: (call) => desk.relayStored(call, 'relayLiveQuestionRating'),
        deleteLiveQuestion: (call) => desk.relayDeletion(call),
      },
    },
    forms: {
      moderateQuestions: (form) => desk.moderate(form.get('sessionId') ?? '', form.get('do') === 'on'),
      hostQuestion(form) {
        const keys = { PartitionKey: form.get('PartitionKey') ?? '', RowKey: form.get('RowKey') ?? '' };
        const action = form.get('do');
        // An empty answer field falls back as well, since `||` passes over empty text.
        if (action === 'answer') return desk.answer(keys, form.get('answer') || ON_STAGE);
        // What is neither an answer nor a removal sets the approval: `approve` gives true, and
        // `hide` gives false.
        return action === 'remove' ? desk.remove(keys) : desk.approve(keys, action === 'approve');
      },
    },
  };
};
