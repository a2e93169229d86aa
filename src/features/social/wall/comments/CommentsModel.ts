/*
 * Reads the comments of one post and sends or deletes the attendee's own. The draft is kept on the
 * device along with the last try that got no answer, so that the same words are sent again under
 * the same key. Readings take turns, and one that has been overtaken, or whose page is gone, shows
 * nothing. A change made here alters the list and the shared PostReactions at once, and a new
 * reading then confirms both. Whoever creates a model has to call `dispose`.
 */
import { signal } from '@preact/signals';
import { getMessage } from '../../../../core/app';
import { logFailure } from '../../../../core/log';
import * as MessageBox from '../../../../core/MessageBox';
import { Turns } from '../../../../core/waiting/Turns';
import { tellFailure, underBriefMask } from '../../../../core/waiting/underMask';
import { whenBehind } from '../../../../core/waiting/whenBehind';
import { where } from '../../../../data/cloud/values';
import { keepDraft, mayDiscardDraft } from '../../../../data/drafts';
import { chooseAction } from '../../../../ui/layers/ActionSheet';
import { type Draft, toContent } from '../editor/draft';
import type { Editor } from '../editor/Editor';
import { followWriting, storeWritten, tellUnstored } from '../editor/writing';
import type { PostReactions } from '../PostReactions';
import { type Comment, type Post, readComment } from '../storage/rows';
import { addNewComment, deleteRow } from '../storage/SocialWallHelper';
import type { TimeStamp, WallStorage } from '../storage/WallStorage';

/** A try to store a comment. */
interface Try {
  /**
   * What `toContent` made of the draft. It is compared with the present words to tell a repeated
   * try from a new comment.
   */
  content: string;
  stamp: TimeStamp;
}

/** As it lies on the device. */
interface KeptComment {
  draft: Draft;
  unanswered?: Try;
}

/** The comments of one post, newest first, and the one that the attendee writes. */
export class CommentsModel {
  readonly comments = signal<readonly Comment[]>([]);
  private readonly turns = new Turns();
  readonly isLoading = this.turns.isWaiting;
  readonly isSending = signal(false);
  /** Of a comment that may have arrived without an answer: sent again, it must not stand twice. */
  private unanswered: Try | undefined;
  private readonly draftName: string;
  private readonly stopKeeping: () => void;
  /** Null until the first answer. A failure is told once: from then on the page says it. */
  readonly isRead = signal<boolean | null>(null);
  private readonly stopFollowing = whenBehind(() => this.load());

  constructor(
    private readonly wall: WallStorage,
    private readonly post: Post,
    private readonly reactions: PostReactions,
    readonly editor: Editor,
  ) {
    this.draftName = `wallComment-${post.RowKey}`;
    // Needs `draftName`, so it comes after it. The kept draft and the first reading may arrive in
    // either order: both end in `finishUnanswered`, and the later of the two finds what it needs.
    this.stopKeeping = this.keepWriting();
    this.load();
  }

  dispose() {
    this.stopKeeping();
    // A reading still on its way then neither changes the list nor tells of a failure.
    this.turns.outdate();
    this.stopFollowing();
  }

  /** What is being sent arrives without its page. */
  mayLeave() {
    return mayDiscardDraft(this.draftName, !this.editor.isEmpty && !this.isSending.value);
  }

  /** Answers whether the list has a new comment. */
  async send() {
    // Ignores a second tap during a sending, and also one while `lock` holds the page. A text that
    // fails the length check stays in the field.
    if (this.isSending.value || !this.editor.checkLength()) return false;
    if (this.editor.isEmpty) {
      MessageBox.alert(getMessage('Error'), getMessage('PleaseEnterComment'));
      return false;
    }
    this.isSending.value = true;
    try {
      const draft = this.editor.draft.value;
      // `write` has already begun when `storeWritten` receives its promise. A row that
      // `readComment` can't use comes out as null, which `onAdded` allows for.
      this.onAdded(readComment(await storeWritten(this.draftName, { draft }, this.write(draft))));
      // A comment that awaits a moderator isn't in the list yet, so there is nothing to scroll to.
      return !this.wall.isModerated;
    } catch (error) {
      const report = { what: 'Commenting', text: getMessage('UnableToAddComment') };
      // `unanswered` is set once a stamp was had. If it is undefined, the failure came before
      // anything was sent; otherwise the comment may have arrived.
      tellUnstored(this.wall, this.unanswered !== undefined, report, error);
      return false;
    } finally {
      // Released after a failure as well, or the field and the button would stay locked.
      this.isSending.value = false;
    }
  }

  async onOwnCommentTap(comment: Comment) {
    const chosen = await chooseAction({
      label: getMessage('Options', 'Options'),
      actions: [{ id: 'delete', text: getMessage('DeleteComment'), isMain: true }],
      cancelText: getMessage('Cancel', 'Cancel'),
    });
    if (!chosen || !(await MessageBox.confirm(getMessage('Confirm'), getMessage('DeleteCommentConfirmation')))) return;
    const work = async () => {
      // The count goes down only if `deleteRow` says so, but the comment leaves the list either
      // way. If the call throws, both stay as they were.
      if (await deleteRow(this.wall, 'swc', comment)) this.reactions.countComment(-1);
      this.comments.value = this.without(comment);
      this.load();
    };
    const report = { what: 'Deleting a comment', text: getMessage('UnableToDeleteComment') };
    await underBriefMask(work).catch((error) => tellFailure(report, error));
  }

  private keepWriting() {
    return followWriting<KeptComment>(this.draftName, {
      current: () => (this.editor.isEmpty ? null : { draft: this.editor.draft.value, unanswered: this.unanswered }),
      restore: ({ draft, unanswered }) => {
        // What has been typed in the meantime wins over the kept draft.
        if (!this.editor.isEmpty) return;
        this.unanswered = unanswered;
        this.editor.draft.value = draft;
        this.finishUnanswered();
      },
      lock: (isLocked) => {
        this.isSending.value = isLocked;
        if (!isLocked) this.load(); // It was stored behind the back of this page.
      },
    });
  }

  private async write(draft: Draft) {
    const content = toContent(draft);
    // 'Hello' sent again after a failure takes the old stamp and thus the same key. Changed to
    // 'Hello!', it is another comment and gets a stamp of its own.
    const stamp = this.unanswered?.content === content ? this.unanswered.stamp : await this.wall.getTimeStamp();
    this.unanswered = { content, stamp };
    // Kept before the row is sent. If the app were killed in between without this, it would later
    // take the draft for a new comment and could store it twice.
    await keepDraft(this.draftName, { draft, unanswered: this.unanswered });
    return addNewComment(this.wall, stamp, this.post, draft);
  }

  /** The app may have been killed before the answer came. What is listed isn't there to be written once more. */
  private finishUnanswered() {
    // Without an unanswered try `stamp` is undefined, matches no listed comment, and nothing
    // happens. Words changed since the try are left in the field, too.
    const { content, stamp } = this.unanswered ?? {};
    const isListed = this.comments.value.some(({ RowKey }) => RowKey === stamp?.RowKey);
    if (!isListed || toContent(this.editor.draft.value) !== content) return;
    // What belongs to a comment follows, such as its tags. One that the moderator has approved would wait once more.
    if (this.wall.isModerated) this.clear();
    else this.send();
  }

  /**
   * The try is dropped with the words, so that the next comment gets a new stamp even if it says
   * the same.
   */
  private clear() {
    this.unanswered = undefined;
    this.editor.clear();
  }

  private onAdded(comment: Comment | null) {
    this.clear();
    if (this.wall.isModerated) {
      MessageBox.alert(getMessage('Success'), getMessage('CommentSubmittedForReview'));
      return;
    }
    // A comment that was sent again may be listed already, so its old entry is taken out before it
    // goes on top.
    if (comment) this.comments.value = [comment, ...this.without(comment)];
    this.reactions.countComment(1);
    this.load();
  }

  private without({ RowKey }: Comment) {
    return this.comments.value.filter((other) => other.RowKey !== RowKey);
  }

  private async load() {
    const isInTurn = this.turns.beginAnew();
    try {
      const condition = where`PartitionKey eq ${this.post.RowKey}`;
      const { rows, next } = await this.wall.table('swc').page({ condition });
      if (!isInTurn()) return;
      // Rows that `readComment` can't use are dropped here and so don't count below, either.
      this.comments.value = rows.flatMap((row) => readComment(row) ?? []).sort(newestFirst);
      this.isRead.value = true;
      // Only a complete reading may correct the count. If `next` points to further comments, the
      // length of this page would be too low.
      if (!next) this.reactions.comments.value = this.comments.value.length;
      this.finishUnanswered();
    } catch (error) {
      const what = 'Loading comments';
      // Once the first answer is in, a failure is only logged and the comments on show stay. The
      // same goes for a reading that has been overtaken.
      if (!isInTurn() || this.isRead.peek() !== null) return logFailure(what, error);
      this.isRead.value = false;
      tellFailure({ what, text: getMessage('UnableToLoadComments') }, error);
    }
  }
}

/**
 * Compares the dates as texts, which fits only a form whose text order is the order of time, as
 * with ISO dates. An empty date comes last.
 */
const newestFirst = (one: Comment, other: Comment) => other.date.localeCompare(one.date);
