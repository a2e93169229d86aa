import { oneOf } from '../../event/pages/surveys';

/** The demo's companies all ask the same. */
export const LEAD_QUESTIONS = [
  oneOf('What would you like from us?', [
    ['brochure', 'A brochure'],
    ['call', 'A call next week'],
    ['visit', 'A visit to our street'],
  ]),
  {
    ...oneOf('When does your project begin?', [
      ['now', 'It has begun'],
      ['year', 'Within a year'],
      ['dream', 'It is still a dream'],
    ]),
    IsMandatory: false,
    ShowAdditionalFeedback: true,
  },
].map((question, SortOrder) => ({
  ...question,
  SortOrder,
  IncludeInExhibition: true,
  IncludeInSponsored: true,
  SessionIds: null,
  ValidResponseSessionIds: [],
}));
