import { batch, computed, signal } from '@preact/signals';
import { logFailure } from '../../../core/log';
import { type Media, type Publication, type TrackName, toMedia, type VideoRoom } from '../../video/VideoRoom';

/** The attendee's microphone or camera, from the request for it until it is free again. */
export class OwnTrack {
  /** There while the track is published. */
  readonly media = signal<Media | null>(null);
  readonly isEnabled = signal(true);
  private readonly attempt = signal<object | null>(null);
  readonly isStarting = computed(() => this.attempt.value !== null);
  readonly isSent = computed(() => this.media.value !== null && this.isEnabled.value);
  private publication: Publication | undefined;

  constructor(
    private readonly name: TrackName,
    /** The device was unplugged, or the attendee has withdrawn the permission. */
    private readonly onTakenAway = () => {},
  ) {}

  /** The attendee may take a minute to allow it, and may have left or switched it off by then. */
  async start(room: VideoRoom, opening: Promise<MediaStreamTrack | undefined>) {
    const attempt = {};
    const isWanted = () => this.attempt.peek() === attempt;
    this.attempt.value = attempt;
    const track = await opening;
    try {
      if (track && isWanted()) await this.publish(room, track);
    } catch (error) {
      logFailure(`Publishing the ${this.name} track`, error);
      if (isWanted()) this.stop();
    }
    if (!isWanted()) return track?.stop();
    batch(() => {
      this.media.value = track ? toMedia(track) : null;
      this.attempt.value = null;
    });
  }

  enable(isEnabled: boolean) {
    this.publication?.enable(isEnabled);
    this.isEnabled.value = isEnabled;
  }

  stop() {
    const { publication } = this;
    this.publication = undefined;
    this.attempt.value = null;
    this.media.value = null;
    try {
      publication?.stop();
    } catch (error) {
      logFailure(`Unpublishing the ${this.name} track`, error);
    }
  }

  private publish(room: VideoRoom, track: MediaStreamTrack) {
    track.enabled = this.isEnabled.peek();
    const publication = room.publish(this.name, track);
    this.publication = publication;
    track.addEventListener('ended', () => {
      if (this.publication !== publication) return;
      this.stop();
      this.onTakenAway();
    });
    return publication.published;
  }
}
