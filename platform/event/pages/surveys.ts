/*
 * Builds the definitions of three surveys and the sample answers to one of them. A question starts
 * as a small description, questionRecord turns it into the platform's record, and part wraps that
 * record as a page component whose settings are a JSON string. The surveys are constants, put
 * together once when the module loads. INTERESTS stands apart from its survey because
 * profileAnswersOf reads its id and options, which keeps the sample answers in step with the
 * question.
 */
import type { ProfileAnswer } from '../../../src/data/records/meetings';
import { idOf, plainName, SESSION_SURVEY_ID } from '../ids';

const COMPONENT = 'Vorlan.Online.Components.Client';

/** The platform's numbers for the ways to answer. */
const ANSWER = {
  yesOrNo: 2,
  agreement: 4,
  ratingTo5: 5,
  oneOf: 6,
  oneOrOther: 7,
  shortText: 14,
  longText: 15,
  anyOf: 16,
  severalOrOther: 17,
  date: 18,
  number: 19,
};

/**
 * What a question has to say for itself; questionRecord fills in the rest. Left out, options
 * become an empty list and the question is optional.
 */
interface Question {
  question: string;
  type: number;
  /**
   * The value is what an answer stores, the label is what people read. They end up as m_Item1 and
   * m_Item2.
   */
  options?: readonly (readonly [value: string, label: string])[];
  isMandatory?: boolean;
}

/**
 * The id is made from the wording alone, so rewording a question changes its id, while changing
 * its type or options doesn't.
 */
const questionRecord = ({ question, type, options = [], isMandatory = false }: Question) => ({
  QuestionId: idOf(`question ${question}`),
  QuestionType: type,
  Question: question,
  Instructions: '',
  IsMandatory: isMandatory,
  ValidResponses: null,
  ValidResponseOptions: options.map(([value, label]) => ({ m_Item1: value, m_Item2: label })),
  ShowAdditionalFeedback: false,
});

/**
 * Unlike a bare questionRecord, this makes the answer mandatory.
 */
export const oneOf = (question: string, options: Question['options']) =>
  questionRecord({ question, type: ANSWER.oneOf, options, isMandatory: true });

/**
 * The name goes in twice: 'Heading' gives
 * 'Vorlan.Online.Components.Client.Heading.HeadingComponent'. The settings become a string here,
 * so any change to a question has to happen before it is passed in.
 */
const part = (name: 'Heading' | 'Question', settings: unknown) => ({
  ComponentTypeName: `${COMPONENT}.${name}.${name}Component`,
  SerializedComponentSettings: JSON.stringify(settings),
});

/** Asked after every session. */
export const SESSION_SURVEY = {
  Id: idOf('session survey definition'),
  SurveyConfigurationId: SESSION_SURVEY_ID,
  ShowQuestionNumber: false,
  Components: [
    part('Heading', {
      HeadingText: 'How was it?',
      Details: 'Four questions, one minute. The speakers read every answer.',
    }),
    part(
      'Question',
      questionRecord({ question: 'How much did you enjoy this session?', type: ANSWER.ratingTo5, isMandatory: true }),
    ),
    part('Question', questionRecord({ question: 'Will you try something from it at home?', type: ANSWER.yesOrNo })),
    part(
      'Question',
      oneOf('How long was it?', [
        ['short', 'Too short'],
        ['right', 'Just right'],
        ['long', 'Too long'],
      ]),
    ),
    part('Question', questionRecord({ question: 'What would you like to tell the speaker?', type: ANSWER.longText })),
  ],
};

/**
 * Kept as a plain record, because the options can't be read back from the string that part makes.
 */
const INTERESTS = questionRecord({
  question: 'What would you like to talk about?',
  type: ANSWER.anyOf,
  options: [
    ['trees', 'Street trees'],
    ['cycling', 'Cycling'],
    ['rain', 'Rain and drains'],
  ],
});

/** What attendees tell about themselves in their settings. */
export const PROFILE_SURVEY = {
  Id: idOf('profile survey'),
  Components: [
    part('Question', INTERESTS),
    part('Question', questionRecord({ question: 'Which street do you love most?', type: ANSWER.shortText })),
  ],
};

/** What one of the made-up people has answered. Every third has told nothing yet. */
export function profileAnswersOf(position: number): ProfileAnswer[] {
  // The divisor is one more than the number of options, so with three options every fourth
  // position (3, 7, 11) lands behind the end and finds undefined.
  const interest = INTERESTS.ValidResponseOptions[position % (INTERESTS.ValidResponseOptions.length + 1)];
  // Multiples of three give no answer either. Position 1 says cycling, 2 rain, 4 trees and 5
  // cycling, while 0, 3, 6 and 7 stay empty. Of twelve positions in a row, six have answered.
  return interest && position % 3 ? [{ QuestionId: INTERESTS.QuestionId, Value: interest.m_Item1 }] : [];
}

/**
 * Derives the stored value from the label, so changing a label can change the value too. The const
 * assertion keeps each pair a tuple, as Question's options demand; without it they would widen to
 * arrays of strings.
 */
const labelled = (...labels: string[]) => labels.map((label) => [plainName(label), label] as const);

/** Asked once, in every way that there is to ask. */
export const CONFERENCE_SURVEY = {
  Id: idOf('conference survey definition'),
  SurveyConfigurationId: idOf('conference survey'),
  ShowQuestionNumber: false,
  Components: [
    part('Heading', { HeadingText: 'Help us plan next year', Details: 'Answer as much or as little as you like.' }),
    ...[
      {
        ...questionRecord({ question: 'I met people I want to work with.', type: ANSWER.agreement, isMandatory: true }),
        Instructions: 'Old friends count, too.',
        ShowAdditionalFeedback: true,
      },
      questionRecord({
        question: 'How did you get here?',
        type: ANSWER.oneOrOther,
        options: labelled('By train', 'By bicycle', 'On foot'),
      }),
      questionRecord({
        question: 'What should there be more of?',
        type: ANSWER.severalOrOther,
        options: labelled('Walks', 'Workshops', 'Time to talk'),
      }),
      questionRecord({ question: 'When did you arrive?', type: ANSWER.date }),
      questionRecord({ question: 'How many trees stand in your street?', type: ANSWER.number }),
      questionRecord({ question: 'Which city should be next?', type: ANSWER.shortText }),
    ].map((question) => part('Question', question)),
  ],
};
