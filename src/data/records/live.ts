import type { TrackId } from './agenda';
import {
  clockTime,
  dateText,
  epochMs,
  flag,
  one,
  type RecordOf,
  record,
  type Sent,
  text,
  type UtcText,
  utcText,
} from './record';

const session = {
  Id: text,
  Date: dateText,
  EventTimeZoneStartDate: epochMs,
  EventTimeZoneEndDate: epochMs,
  DateString: dateText,
  StartTime: clockTime,
  EndTime: clockTime,
  Name: text,
  /** Where the session is. */
  Details: text,
  Track: one<TrackId>(),
  TrackName: text,
  AgendaType: text,
  AdditionalInformation: text,
  Overview: text,
  LocalStorageId: text,
};

/** A session whose polls are open to attendees. */
export const LivePolling = record({ ...session, SessionPin: text });
export type LivePolling = RecordOf<typeof LivePolling>;

/** A session that takes questions. */
export const LiveQuestion = record({ ...session, SessionPin: text });
export type LiveQuestion = RecordOf<typeof LiveQuestion>;

/** A question with everybody's votes and the attendee's own. */
export interface LiveQuestionVote {
  readonly PartitionKey: string;
  /** The asker's contact id, "_", and an id of its own. */
  readonly RowKey: string;
  readonly Question: string;
  /** Who asks; null for an anonymous question. */
  readonly Details: { FirstName: string; LastName: string; PhotoUri: string | null } | null;
  readonly ThumbsUp: number;
  readonly ThumbsDown: number;
  readonly MyThumbsUp: boolean;
  readonly MyThumbsDown: boolean;
  readonly Date: UtcText;
  /** Thumbs up less thumbs down, as last read or relayed: a row doesn't jump away from the finger that votes. */
  readonly Score: number;
  readonly Approved: boolean;
  readonly Answered: boolean;
  readonly Answer: string | null;
}

export const SessionSurvey = record({
  ...session,
  AgendaItemId: text,
  StartDateTimeUtc: utcText,
  EndDateTimeUtc: utcText,
  /** The survey's `SurveyConfigurationId`. */
  SessionSurveyId: text,
  EnableNotNow: flag,
});
export type SessionSurvey = RecordOf<typeof SessionSurvey>;

/** A survey as the organiser built it. */
export type SurveyConfiguration = Sent<{
  Id: string;
  SurveyConfigurationId: string;
  Components: SurveyComponent[];
  ShowQuestionNumber: boolean;
}>;

/** Answers that wait on the device until there is a network. */
export interface SurveyResponse {
  /** Someone else may be signed in when there is one. */
  ContactId: string;
  EventId: string;
  /** The row, entry or agenda item from which the survey was opened. */
  ItemId: string;
  SessionId: string;
  SurveyId: string;
  /** The answers as JSON text. */
  ResponseValues: string;
  EventSlug: string;
  Slug: string;
}

/** One item of a survey. */
export interface SurveyComponent {
  ComponentTypeName: string;
  /** JSON text. */
  SerializedComponentSettings: string;
}

/** A question of a survey, of a lead form, of a quiz or of a live poll. Its texts are organiser's markup. */
export type QuestionComponent = Sent<
  {
    QuestionId: string;
    /** How it is answered: a number from 1 to 19, or that kind's name. */
    QuestionType: number | string;
    Question: string;
    Instructions: string;
    IsMandatory: boolean;
    /** What the form starts with. */
    ValidResponses: (string | number | null)[];
    ValidResponseOptions: ResponseOption[];
    ShowAdditionalFeedback: boolean;
  },
  'QuestionId'
>;

/** A value and its label, in either of the platform's two spellings. */
type ResponseOption = Partial<Record<'m_Item1' | 'm_Item2' | 'Item1' | 'Item2', string | number | null>>;
