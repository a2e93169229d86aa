/*
 * Writes posts, comments and tags to the wall's tables, and removes rows or changes counts there.
 * Adding something goes in a fixed order: the row is awaited first, then come rewards, tags and
 * messages to others, which nobody waits for. A failure in tagging or announcing is therefore told
 * or logged on its own and doesn't undo the row. On a moderated wall new posts and comments go to
 * tables of their own, while edits, deletions and counts work on the open ones.
 */
import { getMessage } from '../../../../core/app';
import { getMyContactId } from '../../../../core/attendee';
import { getEventId } from '../../../../core/event';
import type { HubMethods } from '../../../../core/hub/hubEvents';
import { send } from '../../../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../../../core/log';
import { tellFailure } from '../../../../core/waiting/underMask';
import type { Keys } from '../../../../data/cloud/CloudTable';
import { insertOrFind, mergeOrFind } from '../../../../data/cloud/insertOrFind';
import { getMyDisplayName, getMySignature, nameOf } from '../../../../subjects/people/appearance';
import { checkIfRewardAvailable, rewardOtherContact } from '../../../../subjects/rewards/GamificationHelper';
import { type Draft, toContent } from '../editor/draft';
import { type Post, readCount } from './rows';
import type { TimeStamp, WallStorage } from './WallStorage';

/** What an attendee does to the wall's tables, and who hears of it. Each throws when its own row can't be written. */

export interface Attachments {
  /** Names in the media container, or empty. */
  Photo: string;
  Video: string;
  VideoPoster: string;
  CheckInId?: string;
}

/** Without consent the others get an initial and no photo. */
export function getAuthor() {
  const me = getMySignature();
  return { ContactId: getMyContactId(), ContactPhoto: me.Photo ?? '', ContactName: nameOf(me) };
}

/**
 * Every text includes the empty string, so without the first check an attendee who has no id would
 * own every row.
 */
export const namesMe = (text: string) => getMyContactId() !== '' && text.includes(getMyContactId());
/**
 * Ownership is read from the row's key, not from its ContactId field.
 */
export const isOwn = ({ RowKey }: Keys) => namesMe(RowKey);

/** Whoever tries again brings the same stamp: the first try may have arrived without an answer. */
export async function addNewPost(wall: WallStorage, { RowKey, date }: TimeStamp, draft: Draft, attached: Attachments) {
  const Content = toContent(draft);
  const table = wall.table(wall.isModerated ? 'swm' : 'swp');
  const post = { PartitionKey: getEventId(), RowKey, ...getAuthor(), Content, ...attached, PostType: 'Post' };
  const isNew = await insertOrFind(table, { ...post, PostedDate: date, Likes: 0, Comments: 0 });
  // The row is there from an earlier try, and the text may have been changed since. The merge
  // leaves out the date and both counts, so likes that came in between are kept.
  if (!isNew && !wall.isModerated) await mergeOrFind(table, post);

  addTags(wall, RowKey, draft, 'post');
  checkIfRewardAvailable('EventStreamPost');
  if (attached.Photo) checkIfRewardAvailable('EventStreamPostWithPhoto');
  if (attached.Video) checkIfRewardAvailable('EventStreamPostWithVideo');
  announce('eventStreamMessage', { post: Content, contact: getMyDisplayName(), contactId: getMyContactId() });
}

export async function editPost(wall: WallStorage, post: Post, draft: Draft, attached: Attachments) {
  const { PartitionKey, RowKey, ContactName } = post;
  // The order matters: the post's own ContactName comes after the author's and wins, so an edit
  // doesn't change the name in the row, though the photo is renewed.
  const written = { ...getAuthor(), ContactName, Content: toContent(draft), ...attached, PostType: 'Post' };
  await mergeOrFind(wall.table('swp'), { PartitionKey, RowKey, ...written });
  addTags(wall, RowKey, draft, 'post');
}

/** Its comments, likes, tags and media stay. */
export const deletePost = (wall: WallStorage, post: Post) => wall.table('swp').delete(post);

export async function addNewComment(wall: WallStorage, { RowKey, date }: TimeStamp, post: Post, draft: Draft) {
  // Comments are partitioned by the key of their post, so those of one post lie together.
  const row = { PartitionKey: post.RowKey, RowKey, ...getAuthor(), CommentDate: date, Comment: toContent(draft) };
  await insertOrFind(wall.table(wall.isModerated ? 'swcm' : 'swc'), row);

  checkIfRewardAvailable('EventStreamCommentOnPost');
  // Commenting on one's own post rewards nobody else, and a post without a ContactId has nobody to
  // reward.
  if (post.ContactId && post.ContactId !== getMyContactId()) {
    rewardOtherContact('EventStreamOthersCommentOnYourPost', post.ContactId);
  }
  // The joined key sets a comment's tags apart from the post's: post "P" and comment "C" give
  // "P_C". Somebody tagged in both is told of both.
  addTags(wall, `${post.RowKey}_${RowKey}`, draft, 'comment');
  return row;
}

/** Answers whether the row was there: only who removes it may lower the count. */
export async function deleteRow(wall: WallStorage, prefix: 'swc' | 'swl', keys: Keys) {
  const table = wall.table(prefix);
  // The look comes first because the answer depends on it. When the row is already gone, false
  // keeps the caller from lowering the count a second time.
  if (!(await table.get(keys))) return false;
  await table.delete(keys);
  return true;
}

/** Answers the new count. */
export async function changeCount(wall: WallStorage, post: Keys, counter: 'Likes' | 'Comments', step: number) {
  // The step is added to the value the table hands in, not to the one on the caller's screen,
  // which may be older.
  const row = await wall.table('swp').change(post, (was) => ({ [counter]: readCount(readCount(was[counter]) + step) }));
  return readCount(row[counter]);
}

const TAGGED = { post: 'YouHaveBeenTaggedInAPostBy', comment: 'YouHaveBeenTaggedInACommentBy' };

/** Nobody is told twice of the same post. */
function addTags(wall: WallStorage, PartitionKey: string, { tags }: Draft, type: keyof typeof TAGGED) {
  const ContactId = getMyContactId();
  const message = `${getMessage(TAGGED[type]) ?? ''} ${getMyDisplayName()}`;
  const addTag = async (TagId: string) => {
    // The key is made of who tags and who is tagged, so the same pair meets its earlier row after
    // an edit or a second try, and no message goes out.
    const isNew = await wall.table('swt').insert({ PartitionKey, RowKey: `${ContactId}_${TagId}`, ContactId, TagId });
    if (isNew) announce('eventStreamTagMessage', { contactId: TagId, message });
  };
  // The set makes one insert of a person tagged twice in the text. Nothing is returned to wait
  // for, so one message tells of a failure, however many tags fail.
  Promise.all([...new Set(tags.map(({ id }) => id))].map(addTag)).catch((error) =>
    tellFailure({ what: 'Tagging', text: getMessage('UnableToAddTags') }, error),
  );
}

function announce<Method extends 'eventStreamMessage' | 'eventStreamTagMessage'>(
  method: Method,
  fields: HubMethods[Method],
) {
  // A message that can't be sent is only logged: what it tells of is already written.
  send(method, { groupId: getEventId(), ...fields }).catch((error) => logFailure(method, error));
}
