import type { AttachedDocument } from './content';
import type { QuestionComponent } from './live';
import { type ClockTime, type DateText, listOf, type RecordOf, record, type Sent, text, utcText } from './record';

/** A person. Directories, rankings and exhibitors send different members. */
export type Attendee = Sent<{
  Id: string;
  FirstName: string;
  LastName: string;
  Organization: string;
  /** Searched, never shown. */
  Department: string;
  Position: string;
  State: string;
  Country: string;
  Photo: string;
  SocialMedia: SocialMediaLink[];
  RegistrationTypeGroups: RegistrationCategory[];
  bio: string;
  Initials: string;
  /** The place in a ranking, from 1. */
  Index: number;
  Count: number;
}>;

/** Whatever record stands for a person. */
export type Person = Partial<Attendee> & HubDetails & Partial<ShareFlags> & { readonly ConsentGiven?: boolean };

/** What the meeting hub's records say of the same details once more. */
type HubDetails = Sent<{ Bio: string; SortLastName: string; SortOrganization: string }>;

/** Which of their details an attendee shares with the others. */
export type ShareFlags = Record<`Share${SharedDetail}`, boolean>;

export type SharedDetail =
  | 'FullName'
  | 'Position'
  | 'Organization'
  | 'PrimaryAddress'
  | 'PrimaryEmail'
  | 'WorkPhone'
  | 'MobilePhone'
  | 'Photo'
  | 'SocialMedia';

declare module '../../core/records' {
  interface UserDetails extends Partial<ShareFlags> {
    /** False: others see a short name and initials. */
    ConsentGiven?: boolean;
    Bio?: string | null;
    WorkPhone?: string | null;
    Mobile?: string | null;
    Website?: string | null;
    AddressLine1?: string | null;
    AddressLine2?: string | null;
    AddressLine3?: string | null;
    City?: string | null;
    State?: string | null;
    Country?: string | null;
    PostCode?: string | null;
    SocialMedia?: SocialMediaLink[] | null;
    RegistrationTypeGroups?: RegistrationCategory[] | null;
    /** The address of a picture, as `QrCode` is. */
    Barcode?: string;
  }
}

export const Speaker = record({
  Id: text,
  FirstName: text,
  LastName: text,
  Organization: text,
  Position: text,
  State: text,
  Country: text,
  Photo: text,
  SocialMedia: listOf<SocialMediaLink>(),
  Biography: text,
  Presentations: listOf<SpeakerPresentation>(),
  RegistrationTypeGroups: listOf<RegistrationCategory>(),
});
export type Speaker = RecordOf<typeof Speaker>;

export type SpeakerPresentation = Sent<{
  Id: string;
  Date: DateText;
  DateString: DateText;
  StartTime: ClockTime;
  EndTime: ClockTime;
  Name: string;
  Location: string;
  Title: string;
  AgendaItemId: string;
  SessionNotes: string;
  PresentationAttachedDocuments: AttachedDocument[];
}>;

/** The person behind a scanned badge. */
export const ScanLead = record({
  Id: text,
  Name: text,
  Stand: text,
  ContactId: text,
  FirstName: text,
  LastName: text,
  Organization: text,
  State: text,
  Country: text,
  Photo: text,
});
export type ScanLead = RecordOf<typeof ScanLead>;

/** A lead that the exhibitor has captured. */
export const ViewLead = record({
  Id: text,
  Name: text,
  Details: text,
  Stand: text,
  ContactId: text,
  ExhibitionId: text,
  FirstName: text,
  LastName: text,
  Position: text,
  Organization: text,
  State: text,
  Country: text,
  Photo: text,
  Type: text,
  Questions: listOf<QuestionComponent>(),
  DateString: text,
  Date: utcText,
  RegistrationTypeGroups: listOf<RegistrationCategory>(),
});
export type ViewLead = RecordOf<typeof ViewLead>;

/** A card that two attendees exchanged. */
export const ScanContact = record({
  Id: text,
  Name: text,
  ContactId: text,
  FirstName: text,
  LastName: text,
  Position: text,
  Organization: text,
  Email: text,
  Mobile: text,
  WorkPhone: text,
  Website: text,
  AddressLine1: text,
  AddressLine2: text,
  AddressLine3: text,
  City: text,
  State: text,
  Country: text,
  PostCode: text,
  SocialMedia: listOf<SocialMediaLink>(),
  Photo: text,
  Notes: text,
  RegistrationTypeGroups: listOf<RegistrationCategory>(),
});
export type ScanContact = RecordOf<typeof ScanContact>;

export interface SocialMediaLink {
  Link: string;
  /** Style classes of the network's icon. */
  Font: string;
  Color?: string;
}

/** What an attendee registered as, shown as a coloured label. */
export interface RegistrationCategory {
  RegistrationTypeGroupId: string;
  Name: string;
  BackgroundColor?: string | null;
  TextColor?: string | null;
}
