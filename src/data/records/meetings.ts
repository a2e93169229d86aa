import type { Attendee, RegistrationCategory, SocialMediaLink } from './people';
import {
  clockTime,
  dateText,
  flag,
  listOf,
  number,
  type RecordOf,
  record,
  text,
  type UtcText,
  utcText,
} from './record';

/** One slot of the attendee's diary, with or without a meeting. */
export const Meeting = record({
  /** The slot's id. */
  Id: text,
  MeetingId: text,
  MeetingScheduleTimeSlotId: text,
  Date: dateText,
  DateString: dateText,
  StartTime: clockTime,
  EndTime: clockTime,
  StartTimeSpan: text,
  EndTimeSpan: text,
  /** The other party, "Free" or "Blocked". */
  Name: text,
  Details: text,
  Stand: text,
  DiaryName: text,
  MeetingType: text,
  /** "Confirmed" or "Requested". "Declined" for as long as the platform's next list is on its way. */
  MeetingStatus: text,
  FirstName: text,
  LastName: text,
  Position: text,
  Organization: text,
  State: text,
  Country: text,
  Photo: text,
  IsMeeting: flag,
  Blocked: flag,
  Exhibitor: flag,
  ContactId: text,
  NoShow: flag,
  PreScheduledMeeting: flag,
  GapName: text,
  CoExhibitors: text,
  TableName: text,
  SharedMeetingNames: listOf<Attendee>(),
  MeetingNotes: text,
  Rating: number,
  RequestedMeeting: flag,
  ExhibitorNoShow: flag,
  StartDateTimeUtc: utcText,
  EndDateTimeUtc: utcText,
});
export type Meeting = RecordOf<typeof Meeting>;

export const MissedMeeting = record({
  Id: text,
  Name: text,
  Details: text,
  Stand: text,
  Exhibitor: flag,
  ContactId: text,
  FirstName: text,
  LastName: text,
  Position: text,
  Organization: text,
  State: text,
  Country: text,
  Photo: text,
  Type: text,
  TableName: text,
  CompanyLogo: text,
});
export type MissedMeeting = RecordOf<typeof MissedMeeting>;

/** Someone whom the attendee can ask for a connection. */
export const MeetingHubContact = record({
  Id: text,
  FirstName: text,
  LastName: text,
  Department: text,
  Organization: text,
  Position: text,
  State: text,
  Country: text,
  Photo: text,
  SocialMedia: listOf<SocialMediaLink>(),
  RegistrationTypeGroups: listOf<RegistrationCategory>(),
  ProfileAnswers: listOf<ProfileAnswer>(),
  Bio: text,
  SortFirstName: text,
  SortLastName: text,
  SortOrganization: text,
  /** The first part of the code on the badge. */
  ContactIdentifier: text,
});
export type MeetingHubContact = RecordOf<typeof MeetingHubContact>;

export interface ProfileAnswer {
  QuestionId: string;
  Value: unknown;
}

/** Two attendees who are connected, or one who has asked the other. It travels back to the platform whole. */
export interface MeetingHubConnection {
  readonly connectionId: string;
  readonly eventId?: string;
  /** Who asked. */
  readonly fromContactId: string;
  /** Who was asked. */
  readonly toContactId: string;
  /** One that was declined, withdrawn or removed is gone. */
  readonly connectionStatus: 'Pending' | 'Accepted';
  /** Made by scanning the other one's code, which needs no answer. */
  readonly isAttendeeAppScan?: boolean;
  /** The meeting of the two. Which of them waits for an answer stands in the state. */
  readonly scheduledMeetingStatus?:
    | 'None'
    | 'FromContactRequesting'
    | 'ToContactRequesting'
    | 'Accepted'
    | 'Declined'
    | 'Cancelled';
  readonly scheduledMeetingDateTime?: UtcText | null;
  readonly scheduledMeetingEndDateTime?: UtcText | null;
  readonly requestedScheduledMeetingDateTime?: UtcText | null;
  readonly requestedScheduledMeetingEndDateTime?: UtcText | null;
  /** "Waiting" once one of them has pressed Join. */
  readonly scheduledMeetingLiveStatus?: 'None' | 'Waiting' | 'Cancelled';
  readonly callStatus?: 'None' | 'Accepted';
  /** "Accepted" once the second one has entered the room. */
  readonly videoCallStatus?: 'None' | 'Accepted';
  readonly isVideoCall?: boolean;
}
