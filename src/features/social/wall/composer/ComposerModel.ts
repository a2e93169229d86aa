import { type Signal, signal } from '@preact/signals';
import { getMessage } from '../../../../core/app';
import { logFailure } from '../../../../core/log';
import * as MessageBox from '../../../../core/MessageBox';
import { tellFailure } from '../../../../core/waiting/underMask';
import { Editor, type ReadAttendees } from '../editor/Editor';
import { readContent } from '../editor/readContent';
import type { Post } from '../storage/rows';
import { type Attachments, addNewPost, editPost } from '../storage/SocialWallHelper';
import type { CheckInLocation, TimeStamp, WallStorage } from '../storage/WallStorage';
import { Medium } from './media/Medium';
import { capturePhoto } from './media/photo';
import { type Step, Transfer } from './media/Transfer';
import { drawPoster, prepareVideo, recordVideo } from './media/video';

type Slot = Signal<Medium | null>;

/** A new post, or a change of one. Nothing of it counts before it is saved, and all of it ends with the page. */
export class ComposerModel {
  readonly editor;
  readonly photo: Slot;
  readonly video: Slot;
  /** Null unless the attendee waits for something. */
  readonly transfer = signal<Transfer | null>(null);
  private checkInId: string | undefined;
  private saved: string;
  /** Kept, so that a post that is tried again can't stand twice. */
  private unanswered: { stamp: TimeStamp; written: string } | undefined;

  constructor(
    private readonly wall: WallStorage,
    attendees: ReadAttendees,
    private readonly post?: Post,
  ) {
    this.editor = new Editor(attendees, post && readContent(post.Content));
    this.photo = signal(post?.Photo ? Medium.stored(post.Photo, post.addresses.photo) : null);
    this.video = signal(post?.Video ? Medium.stored(post.Video, post.addresses.video) : null);
    this.saved = this.written();
  }

  get isChanged() {
    return this.written() !== this.saved;
  }

  dispose() {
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

  private written() {
    return JSON.stringify([this.editor.draft.peek().text, this.photo.peek()?.address, this.video.peek()?.address]);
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
    await this.write({ Photo: Photo ?? '', Video: Video ?? '', VideoPoster, ...place }, transfer);
    return true;
  }

  private async write(attached: Attachments, transfer: Transfer) {
    const draft = this.editor.draft.value;
    if (this.post) {
      transfer.begin('saving');
      return editPost(this.wall, this.post, draft, attached);
    }
    transfer.begin('uploading');
    // What waits for the moderator can't be changed: other words need a row of their own. Posters are new each time.
    const written = JSON.stringify([draft, { ...attached, VideoPoster: '' }]);
    if (this.wall.isModerated && this.unanswered?.written !== written) this.unanswered = undefined;
    const stamp = this.unanswered?.stamp ?? (await this.wall.getTimeStamp());
    transfer.begin('saving');
    this.unanswered = { stamp, written };
    await addNewPost(this.wall, stamp, draft, attached);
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
      if (!isGivenUp) tellFailure({ what: 'Posting', text: getMessage(failure(transfer.step.value)) }, error);
    } finally {
      if (this.transfer.value === transfer) this.transfer.value = null;
    }
  }
}
