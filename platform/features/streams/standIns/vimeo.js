/*
 * Steers the video inside a frame. The methods that touch the video first await the `clipready`
 * event, which brings it.
 */
import { play, seek, videoIn } from './clips.js';

export default class Player {
  constructor(frame) {
    this.frame = frame;
    // Listens from the start, because the event comes once and a later listener would miss it.
    this.video = videoIn(frame);
  }

  async ready() {
    await this.video;
  }

  async on(event, listener) {
    (await this.video).addEventListener(event, listener);
  }

  async play() {
    await play(await this.video);
  }

  async pause() {
    (await this.video).pause();
  }

  async setCurrentTime(seconds) {
    seek(await this.video, seconds);
  }

  async setVolume(volume) {
    (await this.video).volume = volume;
  }

  async setMuted(muted) {
    (await this.video).muted = muted;
  }

  async destroy() {
    this.frame.remove();
  }
}
