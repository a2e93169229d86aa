/*
 * Turns the stored text of the leaderboard into groups of rows for one time span. readBoards
 * parses the text, and boardsOf filters, sorts and converts the boards. The data comes from
 * outside, so the lists at both levels pass through listIn, which drops whatever isn't an object.
 */
import { membersOf, textOf } from '../../../core/outsideData';
import type { Attendee } from '../../../data/records/people';
import type { SocialLeaderBoard } from '../../../data/records/social';
import type { ListGroup } from '../../../ui/list/lines';
import type { ColouredPost, ColourRotation } from '../wall/post/ColourRotation';
import { type Places, readPost } from '../wall/storage/rows';

export type Entry = { key: string } & (
  | { Index: number; attendee: Attendee; showsPoints: boolean }
  | { Index: number; tag: string }
  | { post: ColouredPost; isLiked: boolean }
);

/** A text that can't be read holds no boards. */
export function readBoards(json: unknown): SocialLeaderBoard[] {
  try {
    // The type is a claim that JSON.parse can't check; listIn ensures just that the result is an
    // array of objects.
    return listIn(JSON.parse(textOf(json)));
  } catch {
    return [];
  }
}

/** The boards of one time span that have anything to show, in the organiser's order. */
export function boardsOf(boards: SocialLeaderBoard[], timeSpan: string, places: Places, colours: ColourRotation) {
  // A board without an Order counts as 0 and so precedes one with 1. Empty boards go last of all,
  // because unreadable entries are known only after conversion.
  return boards
    .filter(({ TimeSpan }) => TimeSpan === timeSpan)
    .toSorted((one, other) => (one.Order ?? 0) - (other.Order ?? 0))
    .map((board): ListGroup<Entry> => ({ heading: textOf(board.Name), items: entriesOf(board, places, colours) }))
    .filter(({ items }) => items.length > 0);
}

function entriesOf({ Id, Type, Attendees, Tags, Posts }: SocialLeaderBoard, places: Places, colours: ColourRotation) {
  const showsPoints = Type === 'Top10Points';
  // Numbers start at 1 for people and again for tags. They are given after listIn has filtered, so
  // a null in the data leaves no gap.
  const entries = [
    ...listIn(Attendees).map((attendee, index) => ({ Index: index + 1, attendee, showsPoints })),
    ...listIn(Tags).map(({ Tag }, index) => ({ Index: index + 1, tag: textOf(Tag) })),
    ...listIn(Posts).flatMap((entry) => {
      const post = readPost(membersOf(entry), places);
      // A colour is taken only for a post that could be read, so skipped ones don't disturb the
      // rotation.
      return post ? [{ post: { ...post, RowColor: colours.next() }, isLiked: entry.Liked === true }] : [];
    }),
  ];
  // Keys use the position in the joined list because Index repeats: two people and a tag have
  // Index 1, 2, 1 but positions 0, 1, 2.
  return entries.map((entry, position): Entry => ({ ...entry, key: `${Id} ${position}` }));
}

const listIn = <Item>(list: Item[] | null | undefined) =>
  Array.isArray(list) ? list.filter((item) => typeof item === 'object' && item !== null) : [];
