import { play, videoOf } from './clips.js';

/** The page in a provider's frame. One that nobody steers plays by itself. */
const query = new URLSearchParams(location.search);
const id = query.get('id') ?? decodeURIComponent(location.pathname.split('/').at(-1));
const isSteered = location.pathname.startsWith('/streams/frame/');
const video = videoOf(id, { controls: query.get('controls') !== '0', start: Number(query.get('start')) });
document.body.prepend(video);

if (isSteered) {
  const tell = () => frameElement.dispatchEvent(new CustomEvent('clipready', { detail: video }));
  video.addEventListener('loadedmetadata', tell, { once: true });
} else {
  play(Object.assign(video, { muted: true, loop: true }));
}
