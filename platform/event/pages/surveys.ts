import { idOf, SESSION_SURVEY_ID } from '../ids';

const COMPONENT = 'Vorlan.Online.Components.Client';

/** The platform's numbers for the ways to answer. */
const ANSWER = { yesOrNo: 2, ratingTo5: 5, oneOf: 6, shortText: 14, anyOf: 16, longText: 15 };

interface Question {
  question: string;
  type: number;
  options?: readonly (readonly [value: string, label: string])[];
  isMandatory?: boolean;
}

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

export const oneOf = (question: string, options: Question['options']) =>
  questionRecord({ question, type: ANSWER.oneOf, options, isMandatory: true });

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

/** What attendees tell about themselves in their settings. */
export const PROFILE_SURVEY = {
  Id: idOf('profile survey'),
  Components: [
    part(
      'Question',
      questionRecord({
        question: 'What would you like to talk about?',
        type: ANSWER.anyOf,
        options: [
          ['trees', 'Street trees'],
          ['cycling', 'Cycling'],
          ['rain', 'Rain and drains'],
        ],
      }),
    ),
    part('Question', questionRecord({ question: 'Which street do you love most?', type: ANSWER.shortText })),
  ],
};
