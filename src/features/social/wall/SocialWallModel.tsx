/*
 * Joins a card to the store of its posts and turns taps into readings, further pages or deletions.
 * A reading from the top goes through the store's `load` with the current search text: `read`
 * notes the time and reports a failure, while `catchUp` works in the background and only logs one.
 * What survives a reading depends on its cause: nothing for a refresh, the colours after a new
 * post, the reader's place after an edit, a deletion or a catch-up. The constructor starts the
 * first reading itself.
 */
import { computed, signal } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { logFailure } from '../../../core/log';
import * as MessageBox from '../../../core/MessageBox';
import { getServerInstant } from '../../../core/time/TimeProvider';
import { tellFailure, underBriefMask } from '../../../core/waiting/underMask';
import { whenBehind } from '../../../core/waiting/whenBehind';
import { RecordStore } from '../../../data/stores/RecordStore';
import { SocialWallAttendees } from '../../../data/stores/stores';
import type { Card } from '../../../navigation/cards/Card';
import { chooseAction } from '../../../ui/layers/ActionSheet';
import type { ListSource } from '../../../ui/list/lines';
import { CommentsPage } from './comments/CommentsPage';
import { ComposerPage } from './composer/ComposerPage';
import type { ColouredPost } from './post/ColourRotation';
import { type Kept, SocialWall } from './SocialWall';
import type { Post } from './storage/rows';
import { deletePost } from './storage/SocialWallHelper';
import { WallStorage } from './storage/WallStorage';

/** An open wall: its list, its search, and the ways to its other pages. */
export class SocialWallModel {
  readonly wall;
  readonly store;
  readonly list: ListSource<ColouredPost>;
  /** Null while the search bar is closed. */
  readonly searchText = signal<string | null>(null);
  readonly refreshed = signal<Date | null>(null);
  private readonly attendees;
  /**
   * Lets the same text be searched again after a failure. Without it `search` would see no change
   * and read nothing.
   */
  private hasFailed = false;
  /**
   * The constructor has already begun a reading, so the first `onShow` only sets this, and each
   * later one reads again.
   */
  private wasShown = false;
  readonly dispose;

  constructor(readonly card: Card) {
    this.wall = new WallStorage(card.component);
    this.store = new SocialWall(this.wall);
    this.attendees = new RecordStore(SocialWallAttendees, card.component.Id);
    this.list = {
      // The heading is the bar that opens the composer: it stands above no posts, too.
      groups: computed(() => [{ heading: 'newPost', items: this.store.posts.value }]),
      question: this.store.readings,
      keyOf: ({ RowKey }) => RowKey,
      // A further page that fails is reported like any reading but leaves `hasFailed` alone, as
      // the posts already listed are still good.
      nextPage: () => this.store.loadMore().catch((error) => this.onFailure(error)),
    };
    this.dispose = whenBehind(() => this.catchUp());
    this.onRefresh(); // the posts travel while the empty page is drawn
  }

  onShow() {
    if (this.wasShown) this.onRefresh();
    this.wasShown = true;
  }

  readonly onRefresh = () => this.read();

  /**
   * Turns a failed reading into false instead of a rejection, so that callers such as `onShow` and
   * `delete` needn't wait for it or catch anything.
   */
  private async read(keeps?: Kept) {
    this.hasFailed = false;
    try {
      await this.store.load(this.searchText.peek() ?? '', keeps);
      this.refreshed.value = new Date(getServerInstant());
      return true;
    } catch (error) {
      this.hasFailed = true;
      this.onFailure(error);
      return false;
    }
  }

  /** Null closes the search bar. */
  search(text: string | null) {
    // Null and '' count as the same text: opening or closing an empty bar reads nothing. Closing
    // it over 'abc' compares '' with 'abc' and reads the whole wall again.
    const isNew = (text ?? '') !== (this.searchText.value ?? '') || this.hasFailed;
    // Must be set before the reading starts, which takes its text from this signal.
    this.searchText.value = text;
    if (isNew) this.onRefresh();
  }

  /** Opens the composer: without a post for a new one. */
  onPostTap(post?: Post) {
    const props = { place: this.card, wall: this.wall, attendees: () => this.readAttendees(), post };
    // With 120 posts shown, an edit asks for 120 again, so the list doesn't shrink under the
    // reader. A new post goes back to the first 50, where the posts that were shown before keep
    // their colours.
    const onSaved = () => this.read(post ? 'place' : 'colours');
    this.card.stack.push(() => <ComposerPage {...props} onSaved={onSaved} />);
  }

  onSocialWallCommentTap(post: ColouredPost) {
    const props = { card: this.card, wall: this.wall, attendees: () => this.readAttendees() };
    // The same object that the post's row uses, so a comment counted on the page is counted on the
    // wall, too.
    const reactions = this.store.reactionsTo(post);
    // Its author may change it while it is being read.
    const latest = () => this.store.posts.value.find(({ RowKey }) => RowKey === post.RowKey) ?? post;
    // `latest` is called inside the function, so each rendering looks the post up again. One that
    // has left the list falls back on the post that was tapped.
    this.card.stack.push(() => <CommentsPage {...props} post={latest()} reactions={reactions} />);
  }

  async onOwnPostTap(post: Post) {
    // A moderated wall offers no editing, which makes deleting the main action there.
    const { isModerated } = this.wall;
    const edit = { id: 'edit', text: getMessage('EditPost'), isMain: true };
    const remove = { id: 'delete', text: getMessage('DeletePost'), isMain: isModerated };
    const chosen = await chooseAction({
      label: getMessage('Options', 'Options'),
      actions: isModerated ? [remove] : [edit, remove],
      cancelText: getMessage('Cancel', 'Cancel'),
    });
    if (chosen === edit.id) this.onPostTap(post);
    if (chosen === remove.id) await this.delete(post);
  }

  private async delete(post: Post) {
    if (!(await MessageBox.confirm(getMessage('Confirm'), getMessage('DeletePostConfirmation')))) return;
    // The post leaves the list only once the service has deleted it; if that fails, it stays and
    // the failure is told. The reading afterwards isn't awaited, so the mask doesn't stay for it.
    const work = async () => {
      await deletePost(this.wall, post);
      this.store.remove(post);
      this.read('place');
    };
    const report = { what: 'Deleting a post', text: getMessage('UnableToDeletePost') };
    await underBriefMask(work).catch((error) => tellFailure(report, error));
  }

  private async readAttendees() {
    // The attendees are opened when a page first asks for them, not together with the wall.
    await this.attendees.open();
    return this.attendees.records;
  }

  private catchUp() {
    // A card out of sight is passed over, because `onShow` reads again when it returns.
    if (!this.card.shown.peek()) return;
    this.store.load(this.searchText.peek() ?? '', 'place').catch((error) => logFailure(LOADING, error));
  }

  /** Whoever has gone on to another card isn't troubled there. */
  private onFailure(error: unknown) {
    if (this.card.shown.peek()) tellFailure({ what: LOADING, text: getMessage('UnableToLoadEventStream') }, error);
    else logFailure(LOADING, error);
  }
}

const LOADING = 'Loading the wall';
