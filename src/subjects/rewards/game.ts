import { getComponentsOf } from '../../core/event';

/** What a goal rewards. */
export type GoalType =
  | 'EventStreamPost'
  | 'EventStreamPostWithPhoto'
  | 'EventStreamPostWithVideo'
  | 'EventStreamCommentOnPost'
  | 'EventStreamOthersCommentOnYourPost'
  | 'LivePollParticipation'
  | 'LiveQuestionParticipation'
  | 'UploadPhoto'
  | 'ContactScanExchangeContactInformation'
  | 'LocationQrCode'
  | 'ExhibitorStandVisit'
  | 'LocationBeacon'
  | 'TriviaQuestion';

export const allGames = () => getComponentsOf('Gamification');

/** Of several games, the first one counts what attendees do elsewhere in the app. */
export const firstGame = () => allGames().at(0);
