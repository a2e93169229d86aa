/*
 * Works out the wall's leader boards from the rows of the posts table. Attendees' posts are taken
 * twice, all of them and those since midnight, and each set yields three boards: most liked posts,
 * busiest authors and most used hashtags. The last two count names with `ranked`. Everything is
 * computed from the arguments, so the same rows and time give the same boards.
 */
import { textOf } from '../../../src/core/outsideData';
import type { Person } from '../../../src/data/records/people';
import type { SocialLeaderBoard } from '../../../src/data/records/social';
import { readCount } from '../../../src/features/social/wall/storage/rows';
import type { DirectoryEntry, EventContent } from '../../EventContent';
import type { TableRow } from '../../storage/EventStorage';
import { wordsOf } from './content';

type Row = TableRow['row'];

const DAY_MS = 24 * 60 * 60 * 1000;
/** All boards share one cell of 32,000 letters, which no attendee may be able to fill. */
const PLACES = { attendees: 5, tags: 5, posts: 3 };
/**
 * Measured on the post's JSON. Two boards of three posts thus take at most 9,000 of the 32,000
 * letters.
 */
const LONGEST_POST = 1500;
/**
 * Only these cells, the key and the two counts reach a board; others, such as ContactId, stay
 * behind.
 */
const SHOWN = ['ContactName', 'ContactPhoto', 'Content', 'Photo', 'Video', 'VideoPoster', 'PostedDate', 'PostType'];

/** The wall's boards: since the beginning, and since midnight at the venue. */
export function rankings(
  rows: Row[],
  event: Pick<EventContent, 'configuration' | 'attendees'>,
  now: number,
): SocialLeaderBoard[] {
  // A missing or unreadable offset counts as 0, which makes midnight that of UTC.
  const offset = Number(event.configuration.MobileAppPreferences.EventTimeZoneMilliseconds) || 0;
  // At 22:30 UTC with an offset of two hours it is 00:30 at the venue. The remainder is 30
  // minutes, so midnight is 22:00 UTC.
  const midnight = now - ((now + offset) % DAY_MS);
  const posts = rows.filter(({ PostType }) => PostType === 'Post');
  // An unreadable date gives NaN, which fails the comparison: such a post counts only overall.
  const today = posts.filter(({ PostedDate }) => Date.parse(textOf(PostedDate)) >= midnight);
  return Object.entries({ Overall: posts, Today: today }).flatMap(([TimeSpan, counted]) =>
    [
      { Type: 'MostLiked', Name: 'Most liked', Posts: mostLiked(counted) },
      { Type: 'MostPosts', Name: 'Busiest on the wall', Attendees: busiest(counted, event.attendees) },
      { Type: 'TopTags', Name: 'Talked about', Tags: hashtags(counted) },
    ].map((board, index) => ({ ...board, Id: `${board.Type} ${TimeSpan}`, TimeSpan, Order: index + 2 })),
  );
}

const mostLiked = (posts: Row[]) =>
  posts
    .map((post) => ({
      ...Object.fromEntries(SHOWN.map((name) => [name, textOf(post[name])])),
      RowKey: post.RowKey,
      Likes: readCount(post.Likes),
      Comments: readCount(post.Comments),
    }))
    .filter((post) => post.Likes > 0 && JSON.stringify(post).length <= LONGEST_POST)
    .sort((one, other) => other.Likes - one.Likes)
    .slice(0, PLACES.posts);

const busiest = (posts: Row[], attendees: DirectoryEntry[]) =>
  ranked(posts.map(({ ContactId }) => textOf(ContactId)))
    .flatMap(([Id, Count]) => {
      // Authors who are not in the directory drop out before the cut, so the next one moves up.
      const person = attendees.find(({ ContactId }) => ContactId === Id);
      if (!person) return [];
      const {
        FirstName,
        LastName,
        Organization,
        PhotoUri: Photo,
        Position,
        RegistrationTypeGroups,
      }: DirectoryEntry & Person = person;
      return [{ Id, FirstName, LastName, Position, Organization, Photo, RegistrationTypeGroups, Count }];
    })
    .slice(0, PLACES.attendees);

/**
 * The set lets a tag count once per post, however often and in whatever case it is written. Tags
 * end after 40 letters, and a post without any gives null, which makes an empty set.
 */
const hashtags = (posts: Row[]) =>
  ranked(
    posts.flatMap(({ Content }) => [
      ...new Set(
        wordsOf(Content)
          .toLowerCase()
          .match(/(?<=#)[\p{L}\d_]{1,40}/gu),
      ),
    ]),
  )
    .map(([Tag, Count]) => ({ Id: Tag, Tag, Count }))
    .slice(0, PLACES.tags);

/** Each name with how often it occurs, the most frequent first. */
function ranked(names: string[]) {
  const counts = new Map<string, number>();
  for (const name of names) counts.set(name, (counts.get(name) ?? 0) + 1);
  // The sort is stable, so among equals the one met first stays ahead.
  return [...counts].sort(([, one], [, other]) => other - one);
}
