/*
 * Describes one programme entry twice over from a single declaration: as a run-time descriptor and
 * as a compile-time type. `record` takes the member names from the example object's keys, and
 * those names decide what the app stores of an entry. The nested details exist for the compiler
 * alone: `one` returns undefined, so the descriptor knows such a member by its name but nothing of
 * its inside. `Sent` wraps the entry and its details, so code that reads them must expect missing
 * and null members.
 */
import type { Agenda, Keyword, SessionRole, SessionSpeaker, TrackHeading, TrackId } from './agenda';
import type { AttachedDocument } from './content';
import type { RegistrationCategory, SocialMediaLink } from './people';
import {
  anything,
  type ClockTime,
  clockTime,
  dateText,
  epochMs,
  flag,
  listOf,
  one,
  type RecordOf,
  record,
  type Sent,
  text,
  type UtcText,
  utcText,
} from './record';

/** One entry of the attendee's own programme. */
export const MyAgenda = record({
  /** The entry's own id. */
  Id: text,
  /** The item that the entry stands for. */
  AgendaItemId: text,
  Date: dateText,
  EventTimeZoneStartDate: epochMs,
  EventTimeZoneEndDate: epochMs,
  DateString: dateText,
  StartTime: clockTime,
  EndTime: clockTime,
  StartDateTimeUtc: utcText,
  EndDateTimeUtc: utcText,
  Name: text,
  Track: one<TrackId>(),
  TrackName: text,
  TrackHeadings: listOf<TrackHeading>(),
  AdditionalTracks: anything,
  Keywords: listOf<Keyword>(),
  Location: text,
  AgendaType: text,
  LocalStorageId: text,
  SessionSurveyId: text,
  AgendaTextColor: text,
  AgendaBackgroundColor: text,
  EventId: text,
  SessionNotes: text,
  SessionSpeakers: listOf<SessionSpeaker>(),
  SessionRoles: listOf<SessionRole>(),
  Sponsors: text,
  CheckInMethod: text,
  CheckInBeaconMajorId: anything,
  CheckInBeaconMinorId: anything,
  CheckOutMethod: text,
  CheckOutBeaconMajorId: anything,
  CheckOutBeaconMinorId: anything,
  AccessDeniedMessage: text,
  Sort: one<string | number>(),
  /** The entry comes from a star, and goes when the star goes. */
  AddToMyAgenda: flag,
  Synched: flag,
  Removed: flag,
  AgendaItemDetails: one<Agenda>(),
  FunctionDetails: one<FunctionDetails>(),
  AccommodationDetails: one<AccommodationDetails>(),
  TravelDetails: one<TravelDetails>(),
  PresentationDetails: one<PresentationDetails>(),
  MeetingDetails: one<MeetingDetails>(),
  IsMeetingHubScheduledMeeting: flag,
  /** Set for meetings of the meeting hub, whose times these are. */
  ScheduledMeetingStartDateTimeUtc: utcText,
  ScheduledMeetingEndDateTimeUtc: utcText,
});
/**
 * Derived from the descriptor above, so a member added or removed there changes the stored names
 * and this type together. Only `Id` is sure to be present.
 */
export type MyAgenda = RecordOf<typeof MyAgenda>;

/**
 * Has no `Id` member, so the default id of `Sent` comes to `never` and even the first member may
 * be missing or null.
 */
type FunctionDetails = Sent<{
  PaymentStatusDescription: string;
  PaymentStatus: string;
  NumberOfTickets: number;
  FeeType: string;
  /**
   * The inner `Sent` covers the members of each row; the outer one covers only the list itself.
   */
  TableAllocations: Sent<{ FirstName: string; LastName: string; TableNumber: number }>[];
  Overview: string;
  Details: string;
  Itinerary: string;
}>;

type AccommodationDetails = Sent<{
  CheckoutDate: string;
  AddressLineOne: string;
  AddressLineTwo: string;
  AddressLineThree: string;
  City: string;
  State: string;
  Postcode: string;
  Country: string;
  HotelPhoneNumber: string;
  MapLink: string;
  NumberOfRooms: number;
  RoomType: string;
  SharingWith: string;
  Itinerary: string;
}>;

/** Misspelt by the platform. */
type TravelDetails = Sent<{
  /**
   * The key has to match the received data letter for letter: under a corrected spelling the value
   * would read as undefined.
   */
  DepaturePort: string;
  DepatureTerminal: string;
  DepatureDate: string;
  ArrivePort: string;
  ArriveTerminal: string;
  ArriveDate: string;
  ArriveTime: ClockTime;
  Carrier: string;
  Service: string;
  BookingReference: string;
  AirlineReference: string;
  Itinerary: string;
}>;

export type PresentationDetails = Sent<{
  Id: string;
  AgendaItemId: string;
  FirstName: string;
  LastName: string;
  Organization: string;
  Position: string;
  State: string;
  Country: string;
  Photo: string;
  SocialMedia: SocialMediaLink[];
  Biography: string;
  PaperTitle: string;
  /**
   * Four digits such as "0930", with no day or zone. The compiler rejects it where the `UtcText`
   * of a meeting is expected.
   */
  StartTime: ClockTime;
  EndTime: ClockTime;
  PresentationAttachedDocuments: AttachedDocument[];
  Overview: string;
  Details: string;
  Title: string;
}>;

/** The other party: of a scheduled meeting, or of one from the meeting hub. */
type MeetingDetails = Sent<{
  Id: string;
  /** The connection in the meeting hub. */
  MeetingId: string;
  StartDateTimeUtc: UtcText;
  EndDateTimeUtc: UtcText;
  Name: string;
  FirstName: string;
  LastName: string;
  Organization: string;
  Details: string;
  Position: string;
  Country: string;
  Photo: string;
  Exhibitor: boolean;
  MeetingType: string;
  DiaryName: string;
  ContactId: string;
  /**
   * The list may be null or absent, but an entry in it has its id and name, as
   * `RegistrationCategory` isn't wrapped in `Sent`.
   */
  RegistrationTypeGroups: RegistrationCategory[];
}>;
