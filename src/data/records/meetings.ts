import type { Attendee, RegistrationCategory, SocialMediaLink } from './people';
import { clockTime, dateText, flag, listOf, number, type RecordOf, record, text, utcText } from './record';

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
  /** "Confirmed" or "Requested". */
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
