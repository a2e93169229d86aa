import type { Attendee } from './people';
import { anything, epochMs, flag, listOf, type RecordOf, record, type Sent, text } from './record';

export const NewsItem = record({
  Id: text,
  CompId: text,
  HeadLine: text,
  Image: text,
  HtmlBody: text,
  PlainTextBody: text,
  Alert: anything,
  PostedDateTime: text,
  /** See `isPublished`. */
  EventTimeZonePublish: epochMs,
});
export type NewsItem = RecordOf<typeof NewsItem>;

export const Alert = record({
  Id: text,
  HeadLine: text,
  Message: text,
  From: text,
  Posted: text,
  /** See `isPublished`. */
  EventTimeZonePublish: epochMs,
});
export type Alert = RecordOf<typeof Alert>;

const message = {
  Id: text,
  Subject: text,
  Message: text,
  From: text,
  Photo: text,
  Posted: text,
  /** The attendee wrote it. */
  Me: flag,
  OrganizerMessage: flag,
};

/** A conversation with its messages, which have the same members. */
export const Message = record({ ...message, Messages: listOf<Sent<typeof message>>() });
export type Message = RecordOf<typeof Message>;

export type SocialLeaderBoard = Sent<{
  Id: string;
  Name: string;
  Order: number;
  /** "Top10Points" or another ranking. */
  Type: string;
  /** "Overall" or "Today". */
  TimeSpan: string;
  Icon: string;
  Attendees: Attendee[];
  Posts: SocialWallPost[];
  Tags: SocialWallTag[];
}>;

type SocialWallPost = Sent<
  {
    Id: string;
    PartitionKey: string;
    /** Begins with a number that shrinks with time, so that rows come newest first. */
    RowKey: string;
    ContactId: string;
    ContactName: string;
    ContactPhoto: string;
    PostedDate: string;
    Timestamp: string;
    Content: string;
    Country: string;
    /** The attached file's name, as for videos. */
    Photo: string;
    Video: string;
    VideoPoster: string;
    Likes: number;
    Comments: number;
    Index: number;
    Liked: boolean;
    AdUri: string;
    /** "Post", "SocialMedia", "Advertisement" or "AutoPostInfo". */
    PostType: string;
    RowColor: string;
    CheckInId: string;
    ContactInitials: string;
  },
  'RowKey'
>;

type SocialWallTag = Sent<{
  Id: string;
  Tag: string;
  Count: number;
  /** The place in the ranking, from 1. */
  Index: number;
}>;
