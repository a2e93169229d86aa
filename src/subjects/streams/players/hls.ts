/*
 * Plays an HLS playlist in a video element, natively where the browser says it can and otherwise
 * with hls.js, which is loaded only then. Both ways try again RETRY_MS after a failure, until the
 * signal aborts. Billing waits for the first playing event.
 */
import { guid } from '../../../core/random';
import type { HlsSource } from '../sources';
import { atEnd, later, type Socket } from './contract';
import { addVideo } from './ownVideo';

/** A live playlist isn't there before its stream is, and neither player tries for long by itself. */
const RETRY_MS = 2000;

export async function openHls(socket: Socket, { address }: HlsSource) {
  const { video, controls } = addVideo(socket, `hls-player${guid()}`);
  if (video.canPlayType('application/vnd.apple.mpegurl')) playNatively(video, address, socket.signal);
  else await playWithLibrary(video, address, socket.signal);
  video.addEventListener('playing', socket.startBilling, { once: true, signal: socket.signal });
  return controls;
}

function playNatively(video: HTMLVideoElement, address: string, signal: AbortSignal) {
  const load = () => {
    video.src = address;
  };
  // The listener stays, so a new try that fails leads to another.
  video.addEventListener('error', () => later(signal, RETRY_MS, load), { signal });
  load();
}

async function playWithLibrary(video: HTMLVideoElement, address: string, signal: AbortSignal) {
  const { default: Hls } = await import('hls.js');
  signal.throwIfAborted();
  let hls = connect();
  // Reads hls at the time of the abort, and so destroys the instance of the latest reconnect, not
  // the first.
  atEnd(signal, () => hls.destroy());

  function connect() {
    const made = new Hls();
    // Errors that aren't fatal are left to hls.js; a fatal one replaces the whole instance.
    made.on(Hls.Events.ERROR, (_event, { fatal }) => fatal && later(signal, RETRY_MS, reconnect));
    made.loadSource(address);
    made.attachMedia(video);
    return made;
  }

  function reconnect() {
    hls.destroy();
    hls = connect();
  }
}
