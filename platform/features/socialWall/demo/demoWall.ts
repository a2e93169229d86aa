/*
 * Turns the demo posts into table rows and files with which the wall can start. Each attendee's
 * post becomes one row, followed by a row for each of its comments, and three posts that no
 * attendee wrote are added. All times count back from the event's `madeAt`. Photos, clip and
 * poster are given as functions, so nothing is read before somebody calls them.
 */
import { readFile } from 'node:fs/promises';
import { EMPTY_DRAFT, toContent, withTag } from '../../../../src/features/social/wall/editor/draft';
import { timeKey } from '../../../../src/features/social/wall/storage/timeKey';
import { contactIdOf, idOf } from '../../../event/ids';
import { portraitOf } from '../../../event/people/Person';
import { fileOf } from '../../../files/pictures';
import type { RunningEvent } from '../../../RunningEvent';
import type { FirstFile, TableRow } from '../../../storage/EventStorage';
import { DEMO_POSTS, type DemoPost } from './demoPosts';

const MINUTE = 60_000;
/**
 * The keys are cells of a post's row, the values names of files in `swb`. The files are listed
 * below under the same names, which is how a post finds its video.
 */
const CLIP = { Video: 'quay', VideoPoster: 'quay-poster' };

/** A wall on which the first day and a half have left their marks. */
export function demoWall({ origin, madeAt, content }: RunningEvent): { rows: TableRow[]; files: FirstFile[] } {
  const { EventId: PartitionKey, ApplicationName } = content.configuration.MobileAppPreferences;

  // Key and date come from the same moment, so the order of the rows agrees with the dates shown.
  // For 4 minutes that is `madeAt` minus 240,000 ms.
  function stamp(minutesAgo: number, author: string, text: string) {
    const time = madeAt - minutesAgo * MINUTE;
    return { RowKey: timeKey(time, author, idOf(text)), date: new Date(time).toISOString() };
  }

  const authorOf = (name: string) => ({
    ContactId: contactIdOf(name),
    ContactName: name,
    ContactPhoto: portraitOf(origin, name),
  });

  function attendeesRows({ by, minutesAgo, text, photo = '', hasVideo, likes, comments = [] }: DemoPost) {
    const { RowKey: postKey, date: PostedDate } = stamp(minutesAgo, contactIdOf(by), text);
    // Without a video `hasVideo && CLIP` is no object, and spreading it adds no cells.
    const written = { ...authorOf(by), PostedDate, Content: contentOf(text), Photo: photo, ...(hasVideo && CLIP) };
    const post = {
      PartitionKey,
      RowKey: postKey,
      ...written,
      Likes: likes,
      Comments: comments.length,
      PostType: 'Post',
    };
    // Each comment is a minute younger than the one before: under a post from 120 minutes ago they
    // are 119, 118 and 117 minutes old. The post's key as PartitionKey ties them to it, and
    // `Moderation` counts them by it.
    const commentRows = comments.map(([name, words], index) => {
      const { RowKey, date } = stamp(minutesAgo - index - 1, contactIdOf(name), words);
      const row = { PartitionKey: postKey, RowKey, ...authorOf(name), CommentDate: date, Comment: contentOf(words) };
      return { prefix: 'swc', row };
    });
    return [{ prefix: 'swp', row: post }, ...commentRows];
  }

  // The type stands in for the text in the key, so two rows of one type need different times.
  function platformsRow(minutesAgo: number, PostType: string, cells: object) {
    const { RowKey, date } = stamp(minutesAgo, 'organiser', PostType);
    return { prefix: 'swp', row: { PartitionKey, RowKey, PostedDate: date, PostType, ...cells } };
  }

  const picture = (name: string) => file(name, () => fileOf(content.picture(`stories/${name}`) ?? ''));
  return {
    rows: [
      ...DEMO_POSTS.flatMap(attendeesRows),
      platformsRow(25, 'AutoPostInfo', {
        ContactName: ApplicationName,
        Content: 'Coffee and cardamom buns are waiting in the Market Hall. Bring your cup!',
      }),
      platformsRow(45, 'Advertisement', {
        ContactName: 'Rootline',
        Photo: 'pictures/adverts/rootline',
        AdUri: 'https://rootline.example.org',
      }),
      platformsRow(150, 'SocialMedia', {
        ContactName: 'Harbour Post',
        ContactPhoto: `${origin}/pictures/icon`,
        Content:
          'Four hundred people have come to town to talk about kerbs. We went along, and were converted. #kerbandcanopy',
        Photo: `${origin}/pictures/stage`,
      }),
    ],
    files: [
      ...DEMO_POSTS.flatMap(({ photo }) => (photo ? [picture(photo)] : [])),
      file(CLIP.Video, () => readBeside('quay.mp4', 'video/mp4')),
      file(CLIP.VideoPoster, () => readBeside('quay.jpg', 'image/jpeg')),
    ],
  };
}

const file = (name: string, make: FirstFile['make']): FirstFile => ({ prefix: 'swb', name, make });

/**
 * Looked for next to this module, wherever the process was started.
 */
const readBeside = async (name: string, type: string) =>
  new Blob([await readFile(new URL(name, import.meta.url))], { type });

function contentOf(text: string) {
  let draft = { ...EMPTY_DRAFT, text };
  // Taken from the last to the first, because every index refers to the text as it was: replacing
  // an earlier mark would shift the later ones. The mark includes one space after the brace, so
  // "@{Name} " at index 5 is replaced from 5 to 13.
  for (const { 0: mark, 1: name = '', index } of [...text.matchAll(/@\{(.+?)\} ?/g)].reverse()) {
    draft = withTag(draft, { start: index, end: index + mark.length }, contactIdOf(name), name);
  }
  return toContent(draft);
}
