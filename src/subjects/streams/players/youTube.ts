/// <reference types="youtube" />
import { settings } from '../../../core/settings';
import type { VideoSource } from '../sources';
import { atEnd, type Controls, FRAME_SOUND_DELAY_MS, type Socket, startOf } from './contract';
import { loadScript } from './loadScript';

const ENDED = 0;

/** The script calls one function of the page when it is ready, so all players wait for the same call. */
let apiReady: Promise<void> | undefined;

export async function openYouTube({ host, signal, onEnded }: Socket, source: VideoSource): Promise<Controls> {
  // The function has to be on the window before the script is requested, because the script calls
  // it once. A second player finds the promise already made; a new one would wait for a call that
  // doesn't come again.
  apiReady ??= new Promise((onYouTubeIframeAPIReady) => Object.assign(window, { onYouTubeIframeAPIReady }));
  await Promise.all([loadScript(settings.YouTubeScriptUri), apiReady]);
  signal.throwIfAborted();

  const player = await new Promise<YT.Player>((resolve) => {
    const controls = source.controls ? 1 : 0;
    const made: YT.Player = new YT.Player(host.appendChild(document.createElement('div')), {
      videoId: source.id,
      width: '100%',
      height: '100%',
      playerVars: { playsinline: 1, modestbranding: 1, disablekb: 1, controls, start: startOf(source) },
      events: { onReady: () => resolve(made), onStateChange: ({ data }) => data === ENDED && onEnded() },
    });
    // Registered here rather than after the wait, so that a player which never gets ready is
    // destroyed too.
    atEnd(signal, () => made.destroy());
  });
  return {
    play: () => player.playVideo(),
    pause: () => player.stopVideo(),
    // Only silence and sound are told apart: 0.3 and 1 both just unmute.
    setVolume: (volume) => (volume === 0 ? player.mute() : player.unMute()),
    soundDelay: FRAME_SOUND_DELAY_MS,
  };
}
