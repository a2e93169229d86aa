import type { Attendee, SocialMediaLink } from './people';
import { flag, listOf, number, type RecordOf, record, type Sent, text, texts, type UtcText } from './record';

const company = {
  Id: text,
  ContactId: text,
  FirstName: text,
  LastName: text,
  Organization: text,
  /** The name as it is sorted, without an article. */
  SortOrganization: text,
  Position: text,
  Country: text,
  /** The logo. */
  Photo: text,
  WebSite: text,
  Profile: text,
  Rank: number,
  /** Takes the place of the first letter as the heading. */
  RankHeading: text,
  RankTextColor: text,
  RankBackgroundColor: text,
  RankIsBold: flag,
  Brochures: listOf<Brochure>(),
  SocialMedia: listOf<SocialMediaLink>(),
};

export const Exhibitor = record({
  ...company,
  State: text,
  BoothNumber: text,
  Contacts: listOf<Attendee>(),
  MarketingIds: texts,
});
export type Exhibitor = RecordOf<typeof Exhibitor>;

export const Sponsor = record({
  ...company,
  /** Further representatives beside `ContactId`. */
  GroupMemberContactIds: texts,
});
export type Sponsor = RecordOf<typeof Sponsor>;

/** A stand that the attendee captures leads for. */
export const Stand = record(
  {
    ExhibitionId: text,
    Name: text,
    StandName: text,
  },
  'ExhibitionId',
);
export type Stand = RecordOf<typeof Stand>;

/** Rows of a table, of which every column but the keys may be missing. */
export interface ExhibitorLivePresentation {
  /** Also the partition of those who take part, and their group on the hub. */
  Id: string;
  ExhibitionId: string;
  Topic: string;
  StartDateTimeUtc: UtcText;
  EndDateTimeUtc: UtcText;
  Description?: string;
  /** 1 for a webinar, in which only the presenters are seen. */
  Format?: number;
  EnableForumAndChat?: boolean;
  EnableLiveQuestion?: boolean;
  EnableRaiseHand?: boolean;
}

/** Of an exhibitor or a sponsor. */
export type Brochure = Sent<{
  Id: string;
  Name: string;
  Description: string;
  /** "Document", "Link" or "VideoUrl". */
  BrochureType: string;
  DocumentFormat: string;
  Document: string;
  Link: string;
}>;
