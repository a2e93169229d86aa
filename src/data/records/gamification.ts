import type { QuestionComponent } from './live';
import { dateText, epochMs, flag, number, one, type RecordOf, record, text, texts } from './record';

/** A goal: something to do for points. */
export const Gamification = record({
  Id: text,
  EventId: text,
  Name: text,
  Description: text,
  GoalType: text,
  IsUniqueByItem: flag,
  HasInventoryPerItem: flag,
  IconCss: text,
  AssetId: text,
  CustomIconCdnUri: text,
  IconColor: text,
  RestrictDisplayTime: flag,
  DisplayFrom: dateText,
  DisplayTo: dateText,
  /** 0 leaves the side open, as for the other bounds. */
  EventTimeZoneDisplayFrom: epochMs,
  EventTimeZoneDisplayTo: epochMs,
  RestrictActiveTime: flag,
  ActiveFrom: dateText,
  ActiveTo: dateText,
  EventTimeZoneActiveFrom: epochMs,
  EventTimeZoneActiveTo: epochMs,
  ReminderAlertInterval: number,
  /** 0 stands for no limit. */
  Available: number,
  /** 0 stands for no limit. */
  PersonalAvailable: number,
  Points: number,
  DisplayAsMysteryPoints: flag,
  Instructions: text,
  /** The beacon's uuid, major and minor, with commas between them. */
  BeaconId: text,
  /** Between two rewards on one device. 0 stands for once only, and none for no pause. */
  RescanBeaconAfterSeconds: number,
  TriviaQuestion: text,
  TriviaCorrectAnswer: text,
  TriviaIncorrectAnswer1: text,
  TriviaIncorrectAnswer2: text,
  TriviaIncorrectAnswer3: text,
  TriviaQuestionSurveyQuestion: one<QuestionComponent>(),
  UniqueCode: text,
  /** The app sets this for goals that the attendee has earned. */
  PointsRewarded: flag,
  GoalOrder: number,
});
export type Gamification = RecordOf<typeof Gamification>;

/** Earned with a number of goals. */
export const GamificationBadge = record({
  Id: text,
  EventId: text,
  GameGoalIds: texts,
  Name: text,
  Description: text,
  IconCss: text,
  AssetId: text,
  CustomIconCdnUri: text,
  IconColor: text,
  BadgeBackGroundColor: text,
  RequiredGoalCompletions: number,
  UniqueCode: text,
  /** The app counts this and sets `Rewarded`. */
  RewardCount: number,
  Rewarded: flag,
  BadgeOrder: number,
});
export type GamificationBadge = RecordOf<typeof GamificationBadge>;

export const GamificationPrize = record({
  Id: text,
  EventId: text,
  Name: text,
  Description: text,
  IconCss: text,
  AssetId: text,
  CustomIconCdnUri: text,
  IconAssetId: text,
  IconCdnUri: text,
  IconColor: text,
  PrizeNumber: number,
  AdditionalInformation: text,
  UniqueCode: text,
  PointsRequired: number,
  PointsRequiredToReceiveTicket: number,
  /** "Prizes" are drawn among tickets, "Redemptions" are bought with coins. */
  PrizeType: text,
});
export type GamificationPrize = RecordOf<typeof GamificationPrize>;

/** An attendee's place in the published ranking. */
export interface GamificationRanking {
  ContactId: string;
  /** 1 is the best. */
  Rank: number;
  Points: number;
}
