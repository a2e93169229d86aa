/*
 * Opens the attendee's microphone and camera, publishes them into the room and switches them on
 * request. Each device is an OwnTrack, which knows whether it is starting, there and enabled; this
 * class decides when to ask the browser and whom to tell. The room is set by start and cleared by
 * dispose, and between the two it is what permits requests and notices.
 */
import { computed } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { logFailure } from '../../../core/log';
import type { VideoRoom } from '../../video/VideoRoom';
import type { RoomSettings } from '../RoomSettings';
import { OwnTrack } from './OwnTrack';
import type { RoomMessages } from './RoomMessages';

const CAMERA = { frameRate: 10, width: 480, height: 270, facingMode: 'user' };

type Settings = Pick<RoomSettings, 'muteMicOnRoomStart' | 'muteCameraOnRoomStart' | 'onMuteMic' | 'onUnmuteMic'>;

/** What the attendee sends into a room. Muting keeps the microphone, so that unmuting is immediate; a camera is let go. */
export class OwnMedia {
  /**
   * Runs when the device itself has ended the track. OwnTrack has stopped by then, so hasMic is
   * false and the notice can appear.
   */
  readonly mic = new OwnTrack('audio', () => {
    this.settings.onMuteMic?.();
    this.tellIfUnheard();
  });
  readonly camera = new OwnTrack('camera');
  readonly micMuted = computed(() => !this.mic.isSent.value);
  readonly cameraMuted = computed(() => !this.camera.isSent.value);
  private room: VideoRoom | undefined;

  constructor(
    private readonly settings: Settings,
    private readonly messages: Pick<RoomMessages, 'show'>,
  ) {
    // Before any track exists: publishing copies this choice to the track, so a muted start sends
    // no sound.
    this.mic.enable(!settings.muteMicOnRoomStart);
  }

  /** Asks for both at once, so that the browser asks the attendee once. One can do without the other. */
  async start(room: VideoRoom, hasCamera: boolean) {
    this.room = room;
    if (!hasCamera || this.settings.muteCameraOnRoomStart) return this.startMic(room, this.open('audio'));
    const both = this.ask({ audio: true, video: CAMERA });
    // If the joint request fails, each is asked for alone. With a microphone but no camera, both
    // gives nothing, audio then succeeds, and video is tried last and stays undefined. Video waits
    // for audio so that the two requests don't overlap.
    const audio = both.then((stream) => stream?.getAudioTracks()[0] ?? this.open('audio'));
    const video = both.then((stream) => stream?.getVideoTracks()[0] ?? audio.then(() => this.open('video')));
    await Promise.all([this.startMic(room, audio), this.camera.start(room, video)]);
  }

  toggleMic() {
    return this.isMicMeantOn ? this.muteMic() : this.unmuteMic();
  }

  muteMic() {
    const wasOn = this.isMicMeantOn;
    this.mic.enable(false);
    if (wasOn) this.settings.onMuteMic?.();
  }

  /**
   * Enabled first, so that a track opened here is published unmuted. A microphone that was merely
   * muted needs no new request. The attendee may mute again during the wait, hence the second
   * check before the owner is told.
   */
  async unmuteMic() {
    const { mic, room } = this;
    if (this.isMicMeantOn) return;
    mic.enable(true);
    if (room && !this.hasMic) await this.startMic(room, this.open('audio'));
    if (this.isMicMeantOn) this.settings.onUnmuteMic?.();
  }

  /**
   * A tap while the camera is starting is ignored. After a failed request the room is checked
   * again, so that nobody who has left gets the notice.
   */
  async toggleCamera() {
    const { camera, room } = this;
    if (!room || camera.isStarting.peek()) return;
    if (camera.isSent.peek()) return camera.stop();
    const track = this.open('video');
    await camera.start(room, track);
    if (this.room && !(await track)) this.tell(getMessage('CameraNotAvailable', 'The camera is not available'));
  }

  fallSilent() {
    this.camera.stop();
    this.muteMic();
  }

  dispose() {
    this.room = undefined;
    this.mic.stop();
    this.camera.stop();
  }

  private async startMic(room: VideoRoom, opening: Promise<MediaStreamTrack | undefined>) {
    await this.mic.start(room, opening);
    this.tellIfUnheard();
  }

  /** Whoever means to be heard would talk into nothing. */
  private tellIfUnheard() {
    if (!this.room || this.hasMic || !this.mic.isEnabled.peek()) return;
    this.tell(getMessage('MicrophoneNotAvailable', 'The microphone is not available'));
  }

  private tell(content: string) {
    this.messages.show({ content });
  }

  /**
   * A microphone still being opened counts as present, so another tap mutes it and doesn't open a
   * second one.
   */
  private get hasMic() {
    return this.mic.isStarting.peek() || this.mic.media.peek() !== null;
  }

  private get isMicMeantOn() {
    return this.hasMic && this.mic.isEnabled.peek();
  }

  private async open(kind: 'audio' | 'video') {
    return (await this.ask(kind === 'audio' ? { audio: true } : { video: CAMERA }))?.getTracks()[0];
  }

  /** Answers nothing without permission or device. */
  private async ask(constraints: MediaStreamConstraints) {
    // Once dispose has cleared the room the browser isn't asked any more. A refusal is logged and
    // becomes undefined, so callers needn't catch.
    try {
      return this.room && (await navigator.mediaDevices.getUserMedia(constraints));
    } catch (error) {
      logFailure('create local track failed', error);
    }
  }
}
