/*
 * Plays a Vimeo video in a frame, steered through Vimeo's client. This import is of the type
 * alone, so the client is not loaded until a video is opened.
 */
import type VimeoPlayer from '@vimeo/player';
import { logFailure } from '../../../core/log';
import { settings } from '../../../core/settings';
import type { VideoSource } from '../sources';
import { atEnd, type Controls, FRAME_SOUND_DELAY_MS, type Socket, startOf } from './contract';
import { addFrame } from './frame';

/** Vimeo is louder than the other players. */
const FULL_VOLUME = 0.5;

const loadClient = (): Promise<{ default: typeof VimeoPlayer }> =>
  settings.VimeoClientUri ? import(/* @vite-ignore */ settings.VimeoClientUri) : import('@vimeo/player');

/**
 * Logs a failed order instead of rejecting, so callers of the controls need not wait for them or
 * catch anything.
 */
const told = (order: Promise<unknown>) => order.catch((error) => logFailure('Steering a video', error));

export async function openVimeo({ host, signal, onEnded }: Socket, source: VideoSource): Promise<Controls> {
  const { default: Player } = await loadClient();
  signal.throwIfAborted();
  const address = `${settings.VimeoPlayerUri}/${encodeURIComponent(source.id)}?controls=${source.controls ? 1 : 0}`;
  const player = new Player(addFrame(host, address, 'autoplay; fullscreen'));
  // Registered before the wait for `ready`, so that an end during that wait destroys the player
  // too.
  atEnd(signal, () => told(player.destroy()));
  player.on('ended', onEnded);
  await player.ready();

  // The jump is finished before the controls are handed out, so the first `play` starts there.
  const start = startOf(source);
  if (start > 0) await told(player.setCurrentTime(start));
  return {
    play: () => told(player.play()),
    pause: () => told(player.pause()),
    // iPhones ignore the volume.
    setVolume: (volume) => told(Promise.all([player.setVolume(volume * FULL_VOLUME), player.setMuted(volume === 0)])),
    soundDelay: FRAME_SOUND_DELAY_MS,
  };
}
