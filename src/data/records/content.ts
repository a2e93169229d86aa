import type { RegistrationCategory } from './people';
import {
  anything,
  clockTime,
  dateText,
  epochMs,
  flag,
  listOf,
  number,
  type RecordOf,
  record,
  type Sent,
  text,
  texts,
  utcText,
} from './record';

const pageEntry = {
  Id: text,
  Heading: text,
  Name: text,
  Address: text,
  Telephone: text,
  /** An address, or for a "Map" the place to look up. */
  Url: text,
  Details: text,
  Order: number,
  /** What a tap does: "Document", "Url", "Map", "MapLink" or nothing. */
  Type: text,
  /** Makes the entry a line of text. */
  Text: text,
  /** "Heading" or "Image". */
  Label: text,
  CdnUri: text,
  DisplayLabel: text,
  Alignment: anything,
};

/** One entry of the contact-information page. */
export const Contact = record({ ...pageEntry, GoogleApiKey: text });
export type Contact = RecordOf<typeof Contact>;

/** One entry of the ticket page. */
export const InAppPurchase = record({
  ...pageEntry,
  /** Without it the entry sells nothing and looks like a `Contact`. */
  FunctionId: text,
  FunctionName: text,
  FunctionFeeTypeId: text,
  FunctionFeeTypeName: text,
  GroupingLabel: text,
  FieldName: text,
  TicketCount: number,
  MaximumTicketCount: number,
  MinimumTicketCount: number,
  PaymentStatus: number,
  DisplayAmount: flag,
  Amount: number,
  CurrencyCode: text,
  HasNoCurrencyEnabled: flag,
  RecordGuestNames: flag,
  RecordGuestTitle: flag,
  RecordGuestFirstName: flag,
  RecordGuestLastName: flag,
  RecordGuestOrganization: flag,
  RecordGuestPosition: flag,
  RecordGuestEmail: flag,
  DefaultGuestNameToContactName: flag,
  UnlimitedInventory: flag,
  VisibilityPreference: text,
  VisibleFrom: dateText,
  VisibleTo: dateText,
  Date: dateText,
  StartTime: clockTime,
  EndTime: clockTime,
  EventTimeZoneVisibleFrom: epochMs,
  EventTimeZoneVisibleTo: epochMs,
});
export type InAppPurchase = RecordOf<typeof InAppPurchase>;

export const Information = record({
  Id: text,
  Heading: text,
  Details: text,
  Order: number,
});
export type Information = RecordOf<typeof Information>;

/** A document that the platform writes for one contact. */
export const DynamicDocument = record({
  Id: text,
  Html: text,
});
export type DynamicDocument = RecordOf<typeof DynamicDocument>;

export const ResourceGalleryDocument = record({
  Id: text,
  DisplayName: text,
  /** The tab: 0 presenter documents, 1 sessions on demand, 2 posters, 3 brochures. */
  GalleryType: number,
  PresentationId: text,
  Link: text,
  Uri: text,
  BrochureType: text,
  Overview: text,
  /** "None" shows a picture instead. */
  DocumentFormat: text,
  LinkImageUri: text,
  Categories: listOf<unknown>(),
  DocumentUri: text,
  Description: text,
  Profile: text,
  Organization: text,
  ExhibitionId: text,
  CompanyLogoUri: text,
  SessionName: text,
  SessionId: text,
  Keywords: texts,
  Theme: text,
  Subtheme: text,
  /** The same, as some platforms write it. */
  SubTheme: text,
  /** The presenter. */
  ContactId: text,
  PhotoUri: text,
  FirstName: text,
  LastName: text,
  Bio: text,
  Date: dateText,
  StartTime: clockTime,
  EndTime: clockTime,
  PosterBoard: text,
  DocumentId: text,
  PlainText: text,
  StartDateTime: utcText,
  EndDateTime: utcText,
  AuthorFirstNames: texts,
  AuthorLastNames: texts,
  Organizations: texts,
  Authors: listOf<GalleryAuthor>(),
  Affiliations: listOf<Affiliation>(),
  AttachedAuthors: listOf<AttachedAuthor>(),
  AuthorNames: text,
});
export type ResourceGalleryDocument = RecordOf<typeof ResourceGalleryDocument>;

export type GalleryAuthor = Partial<
  Sent<
    {
      ContactId: string;
      IsPresenter: boolean;
      Title: string;
      FirstName: string;
      LastName: string;
      DisplayName: string;
      ShortName: string;
      Position: string;
      Organization: string;
      PhotoUri: string;
      Bio: string;
      /** The numbers of the author's affiliations: "1, 3". */
      Affiliations: string;
    },
    'ContactId'
  >
>;

/** An author as the list of attendees has them. The device adds these. */
export type AttachedAuthor = Pick<
  GalleryAuthor,
  'ContactId' | 'FirstName' | 'LastName' | 'Position' | 'Organization' | 'PhotoUri'
> & {
  readonly RegistrationTypeGroups: RegistrationCategory[];
};

interface Affiliation {
  Number: number;
  Affiliation?: string | null;
}

/** What a presentation comes with. */
export type AttachedDocument = Sent<{
  Id: string;
  /** "Pdf", "UploadedDocument", "Link", "Image" or "PlainText"; anything else opens as a link. */
  PresentationDocumentFormatType: string;
  /** The address, or the text itself for "PlainText". */
  PresentationAttachedDocument: string;
  PresentationAttachedDocumentName: string;
  OriginalFileName: string;
  Organization: string;
}>;
