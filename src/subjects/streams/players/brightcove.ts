/*
 * Loads the account's Brightcove script, adds an element that names the video in its data
 * attributes, and turns it into a player. The controls are handed over only after the metadata has
 * loaded, so no order reaches the player before that.
 */
import { settings } from '../../../core/settings';
import type { VideoSource } from '../sources';
import { atEnd, type Controls, type Socket, startOf } from './contract';
import { loadScript } from './loadScript';

interface BrightcovePlayer {
  on(event: 'loadedmetadata' | 'ended', listener: () => void): void;
  play(): void;
  pause(): void;
  muted(isMuted: boolean): void;
  dispose(): void;
}

declare const bc: (element: HTMLElement) => BrightcovePlayer;

const SOUND_DELAY_MS = 100;

export async function openBrightcove({ host, signal, onEnded }: Socket, source: VideoSource): Promise<Controls> {
  const { id, account = '', controls } = source;
  await loadScript(`${settings.BrightcovePlayersUri}/${encodeURIComponent(account)}/default_default/index.min.js`);
  signal.throwIfAborted();

  const element = host.appendChild(Object.assign(document.createElement('video-js'), { id: 'myPlayer' }));
  const start = startOf(source);
  Object.assign(element.dataset, { videoId: id, account, player: 'default', embed: 'default' });
  if (start > 0) element.dataset.startTime = String(start);
  element.toggleAttribute('controls', controls);
  element.toggleAttribute('playsinline', true);

  // The player takes its video and settings from the element, so all attributes have to be set by
  // now.
  const player = bc(element);
  // Registered before the wait below, so that a player destroyed while its metadata loads is
  // disposed of too.
  atEnd(signal, () => player.dispose());
  player.on('ended', onEnded);
  await new Promise<void>((resolve) => player.on('loadedmetadata', resolve));
  return {
    play: () => player.play(),
    pause: () => player.pause(),
    // Sound is only on or off here: 0 mutes, and any other volume unmutes.
    setVolume: (volume) => player.muted(volume === 0),
    soundDelay: SOUND_DELAY_MS,
  };
}
