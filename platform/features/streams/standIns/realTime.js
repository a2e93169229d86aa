/*
 * Plays a clip as if it were a subscribed media stream. `Director` asks the server about a stream
 * name; `View.connect` learns the clip from its token generator, plays it muted in a video outside
 * the page and hands the captured stream to the listener. One abort signal for each view ends its
 * video and its capture.
 */
import { liveVideoOf, play } from './clips.js';

const RECONNECT_MS = 1000;

export const Director = {
  async getSubscriber({ streamName }) {
    const reply = await fetch(`/streams/director/${encodeURIComponent(streamName)}`);
    if (!reply.ok) throw new Error('The stream is not being published');
    return reply.json();
  },
};

/** Hands out a clip as a media stream, the way a WebRTC subscription does. */
export class View {
  life = new AbortController();

  constructor(_streamName, tokenGenerator) {
    this.tokenGenerator = tokenGenerator;
  }

  on(_event, onTrack) {
    this.onTrack = onTrack;
  }

  async connect() {
    const { clip } = await this.tokenGenerator();
    const { signal } = this.life;
    // `stop` may have run during the wait. An aborted signal fires no further event, so a video
    // made now would never be released.
    if (signal.aborted) return;
    const video = Object.assign(liveVideoOf(clip, signal), { muted: true });
    video.addEventListener('playing', () => this.onTrack({ streams: [capture(video, signal)] }), {
      once: true,
      signal,
    });
    play(video);
  }

  async reconnect() {
    // A failed attempt schedules the next, a second later, until one succeeds or `stop` is called.
    const again = () => this.life.signal.aborted || this.connect().catch(() => this.reconnect());
    setTimeout(again, RECONNECT_MS);
  }

  stop() {
    this.life.abort();
  }
}

function capture(video, signal) {
  const stream = video.captureStream?.() ?? video.mozCaptureStream?.() ?? painted(video, signal);
  signal.addEventListener('abort', () => {
    for (const track of stream.getTracks()) track.stop();
  });
  return stream;
}

/** Safari captures only a canvas, so there the demo has no sound. */
function painted(video, signal) {
  const canvas = Object.assign(document.createElement('canvas'), { width: 640, height: 360 });
  const timer = setInterval(() => canvas.getContext('2d').drawImage(video, 0, 0, 640, 360), 50);
  signal.addEventListener('abort', () => clearInterval(timer));
  return canvas.captureStream();
}
