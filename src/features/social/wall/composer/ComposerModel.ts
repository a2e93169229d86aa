import { signal, untracked } from '@preact/signals';
import { getMessage } from '../../../../core/app';
import { getEventId } from '../../../../core/event';
import { logFailure } from '../../../../core/log';
import * as MessageBox from '../../../../core/MessageBox';
import { mayDiscard } from '../../../../core/mayDiscard';
import { guid } from '../../../../core/random';
import { tellFailure } from '../../../../core/waiting/underMask';
import { keepDraft } from '../../../../data/drafts';
import type { Draft } from '../editor/draft';
import { Editor, type ReadAttendees } from '../editor/Editor';
import { readContent } from '../editor/readContent';
import { followWriting, isOnlyDraft, storeWritten, tellUnstored } from '../editor/writing';
import type { Post } from '../storage/rows';
import { type Attachments, addNewPost, editPost } from '../storage/SocialWallHelper';
import type { CheckInLocation, TimeStamp, WallStorage } from '../storage/WallStorage';
import { Medium } from './media/Medium';
import { keepMedium, restoreMedium, type Slot } from './media/mediumDraft';
import { capturePhoto } from './media/photo';
import { type Step, Transfer } from './media/Transfer';
import { drawPoster, prepareVideo, recordVideo } from './media/video';

/** A try to store a new post. */
interface Try {
  stamp: TimeStamp;
  written: string;
}

/** As it lies on the device, beside its photo and its video. */
interface KeptPost {
  draft: Draft;
  media?: string;
  checkInId?: string;
  unanswered?: Try;
}

/**
 * A new post, or a change of one. Nothing of it counts before it is saved. Until then it is there again when the app was
 * killed; whoever leaves the page throws it away.
 */
export class ComposerModel {
  readonly editor;
  readonly photo: Slot;
  readonly video: Slot;
  /** Null unless the attendee waits for something. */
  readonly transfer = signal<Transfer | null>(null);
  private checkInId: string | undefined;
  private saved: string;
  /** Kept, so that a post that is tried again can't stand twice. */
  private unanswered: Try | undefined;
  /** By an earlier run of the app. */
  private isTriedLongAgo = false;
  private readonly draftName: string;
  /** Of a photo and a video that are kept: those of another window's post have another. */
  private media = guid();
  private readonly stopKeeping: () => void;

  constructor(
    private readonly wall: WallStorage,
    attendees: ReadAttendees,
    private readonly post?: Post,
  ) {
    this.editor = new Editor(attendees, post && readContent(post.Content));
    this.photo = signal(post?.Photo ? Medium.stored(post.Photo, post.addresses.photo) : null);
    this.video = signal(post?.Video ? Medium.stored(post.Video, post.addresses.video) : null);
    this.saved = untracked(() => this.written());
    this.draftName = `wallPost-${post?.RowKey ?? wall.settings.Id}`;
    this.stopKeeping = this.keepWriting();
  }

  /** What is being stored arrives without its page. */
  async mayLeave() {
    if (this.transfer.peek()?.step.peek() === 'saving') return true;
    const { isChanged } = this;
    const isLeaving = await mayDiscard(isChanged);
    if (isLeaving && isChanged) this.forget(); // Unchanged, it may not be back from the device yet.
    return isLeaving;
  }

  dispose() {
    this.stopKeeping();
    this.cancel();
    this.photo.peek()?.dispose();
    this.video.peek()?.dispose();
  }

  cancel() {
    this.transfer.peek()?.cancel();
    this.transfer.value = null;
  }

  async addPhoto() {
    const photo = await capturePhoto();
    if (photo) this.put(this.photo, photo);
  }

  async addVideo() {
    const clip = await recordVideo();
    const failure = (step: Step) => (step === 'preparing' ? 'UnableToProcessVideo' : 'UnableToUploadVideo');
    const video = clip && (await this.run(failure, (transfer) => prepareVideo(clip, transfer)));
    if (video) this.put(this.video, video);
  }

  /** Null takes away what is there. */
  put(slot: Slot, medium: Medium | null) {
    slot.value?.dispose();
    slot.value = medium;
    keepMedium(this.nameOf(slot), slot);
  }

  checkIn({ Id, Name, Location }: CheckInLocation) {
    this.checkInId = Id;
    this.editor.append(`${getMessage('CheckedInAt') ?? ''} ${Name ?? ''} (${Location ?? ''})`);
  }

  /** Answers whether the post is stored. If not, the attendee knows why and has lost nothing. */
  async save() {
    if (this.transfer.value || !this.editor.checkLength()) return false;
    const failure = () => (this.post ? 'UnableToUpdatePost' : 'UnableToPostToTheWall');
    const written = this.written();
    const isSaved = (await this.run(failure, (transfer) => this.send(transfer))) ?? false;
    if (isSaved) this.saved = written;
    return isSaved;
  }

  private get isChanged() {
    return this.written() !== this.saved;
  }

  private written() {
    return JSON.stringify([this.editor.draft.value.text, this.photo.value?.address, this.video.value?.address]);
  }

  private keepWriting() {
    return followWriting<KeptPost>(this.draftName, {
      current: () => (this.isChanged ? this.kept() : null),
      restore: (kept) => {
        if (this.isChanged || this.transfer.peek()) return;
        this.restore(kept).catch((error) => logFailure('Bringing back a post', error));
      },
      lock: (isLocked) => {
        this.transfer.value = isLocked ? new Transfer(this.wall) : null;
        this.transfer.value?.begin('saving');
      },
    });
  }

  private kept(): KeptPost {
    const { media, checkInId, unanswered } = this;
    return { draft: this.editor.draft.value, media, checkInId, unanswered };
  }

  private async restore({ draft, media = '', checkInId, unanswered }: KeptPost) {
    this.media = media;
    this.editor.draft.value = draft;
    this.checkInId = checkInId;
    this.unanswered = unanswered;
    this.isTriedLongAgo = unanswered !== undefined;
    await Promise.all(this.slots.map((slot) => restoreMedium(this.nameOf(slot), slot, this.wall)));
    if (unanswered) await this.finish(unanswered);
  }

  /** The app was killed before the answer came. What stands on the wall isn't there to be written once more. */
  private async finish({ stamp: { RowKey } }: Try) {
    const written = this.written();
    const hasArrived = await this.wall.table('swp').get({ PartitionKey: getEventId(), RowKey });
    if (!hasArrived || this.written() !== written) return;
    // What belongs to a post follows, such as its tags. One that the moderator has approved would wait once more.
    if (!this.wall.isModerated && !(await this.save())) return;
    this.editor.clear();
    for (const slot of this.slots) this.put(slot, null);
    this.saved = this.written();
    this.forget();
  }

  private get slots() {
    return [this.photo, this.video];
  }

  private nameOf(slot: Slot) {
    return `${this.draftName}${this.media}-${slot === this.photo ? 'photo' : 'video'}`;
  }

  private forgetMedia() {
    for (const slot of this.slots) keepDraft(this.nameOf(slot), null);
  }

  private async forget() {
    this.forgetMedia();
    if (await isOnlyDraft(this.draftName, this.kept())) keepDraft(this.draftName, null);
  }

  private async send(transfer: Transfer) {
    const Photo = await this.upload(this.photo.value, transfer, 'UnableToUploadPhoto');
    const Video = await this.upload(this.video.value, transfer, 'UnableToUploadVideo');
    // A new post goes on without what the storage has refused; a change would lose what the post had.
    if (this.post && (Photo === null || Video === null)) return false;
    if (this.editor.isEmpty && !Photo && !Video) {
      MessageBox.alert(getMessage('Error'), getMessage('PleaseEnterMessagePhotoVideo'));
      return false;
    }
    const VideoPoster = Video ? await this.uploadVideoPoster(Video, transfer) : '';
    const place = this.checkInId === undefined ? {} : { CheckInId: this.checkInId };
    for (const slot of this.slots) keepMedium(this.nameOf(slot), slot); // by name: a further try needn't send it
    await this.write({ Photo: Photo ?? '', Video: Video ?? '', VideoPoster, ...place }, transfer);
    this.forgetMedia();
    return true;
  }

  private async write(attached: Attachments, transfer: Transfer) {
    const draft = this.editor.draft.value;
    if (this.post) {
      transfer.begin('saving');
      return storeWritten(this.draftName, this.kept(), editPost(this.wall, this.post, draft, attached));
    }
    transfer.begin('uploading');
    // What waits for the moderator can't be changed, and another day other words are another post: they need a row of
    // their own. Posters are new each time.
    const written = JSON.stringify([draft, { ...attached, VideoPoster: '' }]);
    const isFinal = this.wall.isModerated || this.isTriedLongAgo;
    if (isFinal && this.unanswered?.written !== written) this.unanswered = undefined;
    const stamp = this.unanswered?.stamp ?? (await this.wall.getTimeStamp());
    transfer.begin('saving');
    this.unanswered = { stamp, written };
    if (await isOnlyDraft(this.draftName, this.kept())) await keepDraft(this.draftName, this.kept());
    await storeWritten(this.draftName, this.kept(), addNewPost(this.wall, stamp, draft, attached));
  }

  /** Answers its name, the empty text for no medium, and null for a refusal. */
  private async upload(medium: Medium | null, transfer: Transfer, failure: string) {
    try {
      return (await medium?.upload(transfer)) ?? '';
    } catch (error) {
      transfer.signal.throwIfAborted();
      tellFailure({ what: 'Uploading', text: getMessage(failure) }, error);
      return null;
    }
  }

  /** A video that stays keeps its poster when no new one can be had. */
  private async uploadVideoPoster(videoName: string, transfer: Transfer) {
    const kept = videoName === this.post?.Video ? this.post.VideoPoster : '';
    transfer.begin('preparing');
    const frame = await drawPoster(this.video.value?.address ?? '').catch((error) =>
      logFailure('Drawing a poster', error),
    );
    const poster = frame ? Medium.onDevice(frame) : null;
    return (await this.upload(poster, transfer, 'UnableToUploadVideoPoster').finally(() => poster?.dispose())) || kept;
  }

  /** Answers nothing when the work has failed or was given up. */
  private async run<Result>(failure: (step: Step) => string, work: (transfer: Transfer) => Promise<Result>) {
    const transfer = new Transfer(this.wall);
    this.transfer.value = transfer;
    try {
      return await work(transfer);
    } catch (error) {
      const isGivenUp = transfer.signal.aborted && transfer.step.value !== 'saving';
      const report = { what: 'Posting', text: getMessage(failure(transfer.step.value)) };
      if (!isGivenUp) tellUnstored(this.wall, this.unanswered !== undefined, report, error);
    } finally {
      if (this.transfer.value === transfer) this.transfer.value = null;
    }
  }
}
