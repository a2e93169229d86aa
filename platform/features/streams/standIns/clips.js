/** What the stand-ins share. They run in the browser, in place of the providers' own scripts. */

/** A video element with the clip that a provider would have under this id. */
export function videoOf(id, { controls = false, start = 0 } = {}) {
  const video = document.createElement('video');
  Object.assign(video, { src: `/streams/videos/${encodeURIComponent(id)}`, playsInline: true, controls });
  video.loop = id.startsWith('live');
  video.style.cssText = 'width: 100%; height: 100%';
  video.addEventListener('loadedmetadata', () => seek(video, start), { once: true });
  // Providers' players outlast a gap in the network.
  const reload = () => video.error && play(Object.assign(video, { src: video.src }));
  video.addEventListener('error', () => setTimeout(() => video.src && reload(), 1000));
  return video;
}

/** Clips are shorter than sessions. */
export function seek(video, seconds) {
  video.currentTime = seconds % video.duration;
}

export const play = (video) =>
  video.play().catch((error) => error.name === 'AbortError' || console.warn(error.message));

export function release(video) {
  video.removeAttribute('src');
  video.load();
  video.remove();
}

/** The video in a frame on "/streams/frame", once it can play. */
export function videoIn(frame) {
  return new Promise((resolve) => frame.addEventListener('clipready', ({ detail }) => resolve(detail), { once: true }));
}

/** A stream that runs whether anybody watches or not, and stands still without a network. */
export function liveVideoOf(id, signal) {
  const video = Object.assign(videoOf(id, { start: Date.now() / 1000 }), { loop: true });
  addEventListener('offline', () => video.pause(), { signal });
  addEventListener('online', () => play(video), { signal });
  signal.addEventListener('abort', () => release(video));
  return video;
}
