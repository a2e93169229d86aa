import { batch, computed, signal } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import { logFailure } from '../../../core/log';
import { tellFailure } from '../../../core/waiting/underMask';
import type { Post } from './storage/rows';
import { changeCount, deleteRow } from './storage/SocialWallHelper';
import type { WallStorage } from './storage/WallStorage';

/** The likes and comments of one post, wherever it is drawn. A like shows at the tap; the tables follow. */
export class PostReactions {
  readonly isLiked = signal(false);
  readonly comments;
  private readonly storedLikes;
  /** Whether `storedLikes` includes the attendee's own. */
  private readonly isCounted = signal(false);
  readonly likes = computed(() =>
    Math.max(0, this.storedLikes.value + Number(this.isLiked.value) - Number(this.isCounted.value)),
  );
  private isStoring = false;
  /** What was asked of the tables before this moment may not know of the attendee's last change. */
  private changedAt = -1;

  constructor(
    private readonly wall: WallStorage,
    private readonly post: Post,
  ) {
    this.storedLikes = signal(post.Likes);
    this.comments = signal(post.Comments);
  }

  onCountsRead({ Likes, Comments }: Post, askedAt: number) {
    if (this.knowsBetter(askedAt)) return;
    this.storedLikes.value = Likes;
    this.comments.value = Comments;
  }

  onLikeRead(isLiked: boolean, askedAt: number) {
    if (!this.knowsBetter(askedAt)) this.settle(isLiked);
  }

  /** However fast the taps come, one change travels at a time, and the last tap wins. */
  async likePost() {
    this.isLiked.value = !this.isLiked.value;
    if (this.isStoring) return;
    this.isStoring = true;
    try {
      while (this.isLiked.value !== this.isCounted.value) await (this.isLiked.value ? this.like() : this.unlike());
    } catch (error) {
      const text = getMessage(this.isCounted.value ? 'UnableToUnLikePost' : 'UnableToLikePost');
      this.settle(this.isCounted.value);
      tellFailure({ what: 'Liking a post', text }, error);
    } finally {
      this.isStoring = false;
      this.changedAt = performance.now();
    }
  }

  /** Whoever has read all comments of the post knows their number better than its row: they set `comments`. */
  async countComment(step: number) {
    this.comments.value = Math.max(0, this.comments.value + step);
    await this.count('Comments', step);
    this.changedAt = performance.now();
  }

  private async like() {
    const isNew = await this.wall.table('swl').insert({ ...this.likeKeys, ContactId: getMyContactId() });
    if (isNew) return this.countLike(true, 1);
    // It was liked already, on another device for one: then the tap takes the like back.
    this.isCounted.value = true;
    this.isLiked.value = false;
  }

  private async unlike() {
    await this.countLike(false, (await deleteRow(this.wall, 'swl', this.likeKeys)) ? -1 : 0);
  }

  private async countLike(isCounted: boolean, step: number) {
    const likes = await this.count('Likes', step);
    batch(() => {
      this.storedLikes.value = likes ?? this.storedLikes.value + step;
      this.isCounted.value = isCounted;
    });
  }

  /** The like or the comment itself stands, whatever becomes of its count. */
  private count(counter: 'Likes' | 'Comments', step: number) {
    return changeCount(this.wall, this.post, counter, step).catch((error) => logFailure(`Counting ${counter}`, error));
  }

  private get likeKeys() {
    return { PartitionKey: getMyContactId(), RowKey: this.post.RowKey };
  }

  private settle(isLiked: boolean) {
    batch(() => {
      this.isLiked.value = isLiked;
      this.isCounted.value = isLiked;
    });
  }

  private knowsBetter(askedAt: number) {
    return this.isStoring || askedAt <= this.changedAt;
  }
}
