import type { TableAccess } from '../cloud/CloudTable';
import type { AttachedDocument } from './content';
import type { Exhibitor } from './exhibitors';
import {
  anything,
  type ClockTime,
  clockTime,
  dateText,
  epochMs,
  flag,
  listOf,
  number,
  one,
  type RecordOf,
  record,
  type Sent,
  text,
  texts,
  utcText,
} from './record';

/** One item of the programme: a session, a function, a break, a heading. */
export const Agenda = record({
  Id: text,
  AgendaItemId: text,
  EventId: text,
  /** "Session", "Function", "Heading", "BreakActivity", "Information" or another. */
  AgendaType: text,
  AgendaTypeName: text,
  LocalStorageId: text,
  /** The day, beginning with YYYY-MM-DD. */
  Date: dateText,
  /** The day as the attendee reads it. */
  DateString: dateText,
  StartTime: clockTime,
  EndTime: clockTime,
  StartDateTimeUtc: utcText,
  EndDateTimeUtc: utcText,
  EventTimeZoneStartDate: epochMs,
  EventTimeZoneEndDate: epochMs,
  Name: text,
  Overview: text,
  Details: text,
  AdditionalInformation: text,
  Location: text,
  LocationId: text,
  Sponsors: text,
  SponsorLogoUris: texts,
  ExhibitorSponsors: listOf<Exhibitor>(),
  /** Absent: times show unless the item is a heading. */
  ShowTimes: flag,
  /** Null hides every track of the item. */
  Track: one<TrackId>(),
  TrackName: text,
  TrackHeadings: listOf<TrackHeading>(),
  AdditionalTracks: anything,
  Keywords: listOf<Keyword>(),
  AgendaTextColor: text,
  AgendaBackgroundColor: text,
  SessionSpeakers: listOf<SessionSpeaker>(),
  SessionRoles: listOf<SessionRole>(),
  AllowAddToAgenda: flag,
  /** The app sets this and the notes. */
  AddedToMyAgenda: flag,
  SessionNotes: text,
  /** "None", or a text that names one or more of "QRCode", "ScanViaApp" and "Beacon". */
  CheckInMethod: text,
  CheckOutMethod: text,
  CheckInBeaconMajorId: anything,
  CheckInBeaconMinorId: anything,
  CheckOutBeaconMajorId: anything,
  CheckOutBeaconMinorId: anything,
  AccessDeniedMessage: text,
  ScanEntry: anything,
  ScanExit: anything,
  EnableEntryTerms: flag,
  EntryTermsHeading: text,
  EntryTermsText: text,
  EntryTermsButtonText: text,
  EnableLivePolling: flag,
  EnableLiveQuestions: flag,
  SessionPin: text,
  /** The survey's `SurveyConfigurationId`. */
  SessionSurveyId: text,
  DiscussionForumConfiguration: one<Omit<TableAccess, 'TableName'>>(),
  EnableLiveStreaming: flag,
  LiveStreamApiMode: text,
  Platform: text,
  StreamZoomviaWebcast: flag,
  StreamviaAVPartner: flag,
  AvChannel: text,
  /** A leading "!" makes the rest the whole name of the stream. */
  StreamName: text,
  WowzaStreamName: text,
  StreamId: text,
  VideoType: text,
  VideoId: text,
  VideoAccountId: text,
  LiveStreamApiRecording: flag,
  RecordingVideoId: text,
  RecordingVideoType: text,
  RecordingVideoAccountId: text,
  RecordingUrl: text,
  DisableAutomaticSessionEnd: flag,
  /** "AnyTime", "SpecifiedMinutesBeforeStart", or "OneMinuteBeforeStart", which stands for fifteen. */
  PreOpeningAccessibility: text,
  PreOpeningAccessibilityMinutes: number,
  PreOpeningVideoPlatform: text,
  /** Joined by commas. */
  PreOpeningVideoIds: text,
  PreOpeningStaticImageUrl: text,
  PostClosingDisplayType: text,
  PostClosingVideoIds: text,
  PostClosingStaticImageUrl: text,
  Translations: listOf<Translation>(),
  EnableClosedCaptioning: flag,
  ClosedCaptionConfiguration: one<Omit<TableAccess, 'SasToken'> & { SasToken?: string | null }>(),
  KelmoraDeliveryMode: text,
  ConversationDuration: number,
  AttendeesPerConversation: number,
});
export type Agenda = RecordOf<typeof Agenda>;

export type SessionSpeaker = Sent<{
  Id: string;
  FirstName: string;
  LastName: string;
  Organization: string;
  Position: string;
  Country: string;
  Photo: string;
  PaperTitle: string;
  Keywords: string;
  ThemeId: string;
  Theme: string;
  Biography: string;
  StartTime: ClockTime;
  EndTime: ClockTime;
  PresentationAttachedDocuments: AttachedDocument[];
  /** Numbers of `AuthorAffiliations`, joined by commas. */
  Affiliations: string;
  /** Only a speaker with this list, even an empty one, presents a paper. */
  CoAuthors: SessionSpeaker[];
  CoAuthorsNonPresenting: SessionSpeaker[];
  AuthorAffiliations: { Number: number; Affiliation: string }[];
  AddedToMyAgenda: boolean;
}>;

/** Speakers under a heading such as "Chair". */
export type SessionRole = Sent<{
  Id: string;
  Role: string;
  SessionId: string;
  SessionSpeakers: SessionSpeaker[];
}>;

/** Waits on the device until there is a network. */
export interface OfflineCheckInCheckOut {
  AgendaItemId: string;
  Name: string;
  EventId: string;
  ContactId: string;
  /** Server time, as "YYYY-MM-DDTHH:mm+00:00". */
  Date: string;
  /** Names "CheckIn" for a check-in; anything else is a check-out. */
  Action: string;
}

/** Compared only; the platform sends numbers or texts. */
export type TrackId = number | string;

export interface TrackHeading {
  Track: TrackId;
  Name: string;
  TextColor?: string | null;
  BackgroundColor?: string | null;
  Bold?: boolean | null;
}

export interface Keyword {
  Id: string;
  Name: string;
  ColorCoding?: {
    EnableColorCoding?: boolean | null;
    Bold?: boolean | null;
    TextColor?: string | null;
    BackgroundColor?: string | null;
  } | null;
}

/** One channel of interpretation. */
export interface Translation {
  LanguageId: string;
  DisplayName: string;
  Order?: number;
  CanPublishAudio?: boolean;
  CanPublishVideo?: boolean;
  WowzaStreamName?: string | null;
}
