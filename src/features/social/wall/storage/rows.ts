import { webAddressOf } from '../../../../core/outsideData';
import type { Keys } from '../../../../data/cloud/CloudTable';

/** Rows as the screens may trust them: texts are texts, counts are counts, addresses are the web's. */

export interface Written extends Keys {
  ContactId: string;
  /** As the row claims it: `signed` knows better. */
  ContactName: string;
  ContactPhoto: string;
  /** ISO 8601, or empty. */
  date: string;
}

export interface Post extends Written {
  /** As the row claims it, too. */
  PostType: string;
  Content: string;
  /** As the row names them. */
  Photo: string;
  Video: string;
  VideoPoster: string;
  /** Where they are; empty where the post has none. */
  addresses: { photo: string; video: string; poster: string; advert: string };
  Likes: number;
  Comments: number;
}

export interface Comment extends Written {
  Comment: string;
}

/** Where pictures lie: those of attendees, and those that the organiser has published. */
export interface Places {
  media: string;
  published: string;
}

type Cells = Readonly<Record<string, unknown>>;

/** Enough for a post that is all tags. */
const LONGEST_TEXT = 8000;
const LONGEST_NAME = 100;
const GREATEST_COUNT = 2 ** 31 - 2;

/** Null for a broken row, and for one with nothing to show. */
export function readPost(row: Cells, places: Places): Post | null {
  const written = readWritten(row, row.PostedDate);
  const own = textsOf(row, ['PostType', 'Content', 'Photo', 'Video', 'VideoPoster', 'AdUri']);
  if (!written || !own) return null;
  const [PostType = '', Content = '', Photo = '', Video = '', VideoPoster = '', AdUri = ''] = own;
  const isAdvert = PostType === 'Advertisement';
  const addresses = {
    photo: PostType === 'SocialMedia' ? webAddress(Photo) : below(isAdvert ? places.published : places.media, Photo),
    video: below(places.media, Video),
    poster: below(places.media, VideoPoster),
    advert: webAddress(AdUri),
  };
  if (!addresses.photo && (isAdvert || !(Content || addresses.video))) return null;
  const counts = { Likes: readCount(row.Likes), Comments: readCount(row.Comments) };
  return { ...written, PostType, Content, Photo, Video, VideoPoster, addresses, ...counts };
}

export function readComment(row: Cells): Comment | null {
  const written = readWritten(row, row.CommentDate);
  const [Comment] = textsOf(row, ['Comment']) ?? [];
  return written && Comment ? { ...written, Comment } : null;
}

/** Whatever is no count counts as none. */
export const readCount = (cell: unknown) =>
  typeof cell === 'number' && cell > 0 ? Math.min(Math.floor(cell), GREATEST_COUNT) : 0;

function readWritten(row: Cells, date: unknown): Written | null {
  const texts = textsOf(row, ['PartitionKey', 'RowKey', 'ContactId', 'ContactName', 'ContactPhoto']);
  if (!texts) return null;
  const [PartitionKey = '', RowKey = '', ContactId = '', name = '', photo = ''] = texts;
  const author = { ContactId, ContactName: name.slice(0, LONGEST_NAME), ContactPhoto: webAddress(photo) };
  return { PartitionKey, RowKey, ...author, date: readDate(date) || readDate(row.Timestamp) };
}

/** A missing cell is an empty text; one of another kind spoils them all. */
function textsOf(row: Cells, names: string[]) {
  const cells = names.map((name) => row[name] ?? '');
  return cells.every((cell) => typeof cell === 'string') ? cells.map((cell) => cell.slice(0, LONGEST_TEXT)) : null;
}

/** Years of more than four digits can't be written out, and sort wrongly. */
function readDate(cell: unknown) {
  const date = (typeof cell === 'string' && new Date(cell).toJSON()) || '';
  return /^\d{4}-/.test(date) ? date : '';
}

const webAddress = (text: string) => webAddressOf(text) ?? '';

/** The name can't lead out of the place. */
function below(place: string, name: string) {
  const steps = name.split('/');
  const isSound = name && !steps.includes('..') && !/\p{Surrogate}/u.test(name);
  return isSound ? `${place}/${steps.map(encodeURIComponent).join('/')}` : '';
}
