import { logFailure } from '../../../core/log';
import { atEnd, type Controls, type Socket } from './contract';

/** A video element for a stream that comes, and may come again after a gap. */
export function addVideo({ host, signal, onSoundRefused }: Socket, id: string) {
  const video = host.appendChild(Object.assign(document.createElement('video'), { id, playsInline: true }));
  let isPlaying = false;

  async function resume() {
    if (!isPlaying) return;
    try {
      await video.play();
    } catch (error) {
      if (isNamed(error, 'AbortError')) return; // a newer stream has taken its place
      if (!isNamed(error, 'NotAllowedError') || video.muted) return logFailure('Playing a stream', error);
      video.muted = true;
      onSoundRefused();
      await resume();
    }
  }

  video.addEventListener('loadedmetadata', resume, { signal });
  atEnd(signal, () => {
    video.srcObject = null;
    video.removeAttribute('src');
    video.load();
  });

  const controls: Controls = {
    play() {
      isPlaying = true;
      resume();
    },
    pause() {
      isPlaying = false;
      video.pause();
    },
    setVolume(volume) {
      video.volume = volume;
      video.muted = volume === 0; // iPhones leave the volume to their keys
      if (video.paused) resume();
    },
  };
  return { video, controls };
}

const isNamed = (error: unknown, name: string) => error instanceof DOMException && error.name === name;
