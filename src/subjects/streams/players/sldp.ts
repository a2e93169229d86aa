/*
 * Loads the SLDP script, builds a player inside a new element of the host and returns controls
 * that forward to it. Two callbacks drive the rest: when there is no playable source or no stream
 * yet, the same address is set again after a pause, and a connection that lists streams starts the
 * billing.
 */
import { logFailure } from '../../../core/log';
import { guid } from '../../../core/random';
import { settings } from '../../../core/settings';
import type { SldpSource } from '../sources';
import { atEnd, type Controls, later, type Socket } from './contract';
import { loadScript } from './loadScript';

interface SldpPlayer {
  setCallbacks(callbacks: { onError(code: string): void; onConnectionEstablished(streams?: unknown[]): void }): void;
  setStreamURL(address: string): void;
  /** From 0 to 100. */
  setVolume(volume: number): void;
  play(): void;
  pause(): void;
  destroy(): void;
}

declare const SLDP: { init(options: Record<string, unknown>): SldpPlayer };

const NO_SOURCE_PAUSE_MS = 1000;
const NO_STREAMS_PAUSE_MS = 250;
const LOOKS = { initial_resolution: '720p', width: 'parent', height: 'parent', aspect_ratio: '16:9', controls: false };
const MANNER = { latency_tolerance: 4000, muted: false, muteable: true, autoplay: true };

/** The low-latency player for streams that reach the platform from outside. */
export async function openSldp(socket: Socket, { address, buffering }: SldpSource): Promise<Controls> {
  const { host, signal } = socket;
  await loadScript(settings.SldpScriptUri);
  // An end during the load rejects here, before there is an element or a player to clear away.
  signal.throwIfAborted();
  const { id } = host.appendChild(Object.assign(document.createElement('div'), { id: `sldpPlayerHost${guid()}` }));
  const player = SLDP.init({ container: id, stream_url: address, buffering, ...LOOKS, ...MANNER });
  atEnd(signal, () => player.destroy());

  // Setting the same address again is the whole retry, so the player itself is kept.
  const askAgain = (pause: number) => later(signal, pause, () => player.setStreamURL(address));
  player.setCallbacks({
    onError: (code) =>
      code === 'NO_PLAYABLE_SOURCE_FOUND' ? askAgain(NO_SOURCE_PAUSE_MS) : logFailure('Playing a stream', code),
    // A missing list counts like an empty one: neither is billed.
    onConnectionEstablished: (streams) => (streams?.length ? socket.startBilling() : askAgain(NO_STREAMS_PAUSE_MS)),
  });
  return {
    play: () => player.play(),
    pause: () => player.pause(),
    // The controls count from 0 to 1, so 0.5 becomes 50.
    setVolume: (volume) => player.setVolume(volume * 100),
  };
}
