import { getServerInstant } from '../../../core/time/TimeProvider';
import type { VideoSource } from '../sources';

/** What every kind of player is given. */
export interface Socket {
  /** On the page, and empty. */
  host: HTMLElement;
  /** Aborted when the player is destroyed, which may be while it is still opening. */
  signal: AbortSignal;
  onEnded(): void;
  onSoundRefused(): void;
  startBilling(): void;
}

/** What every kind of player answers once it is ready. */
export interface Controls {
  play(): void;
  pause(): void;
  /** From 0 to 1. */
  setVolume(volume: number): void;
  /** It begins without sound, which follows after so many milliseconds. */
  soundDelay?: number;
}

export const FRAME_SOUND_DELAY_MS = 500;

export const atEnd = (signal: AbortSignal, end: () => void) => signal.addEventListener('abort', end, { once: true });

/** A timer that ends with the player. */
export function later(signal: AbortSignal, delay: number, step: () => void) {
  if (signal.aborted) return;
  const cancel = () => clearTimeout(timer);
  const timer = setTimeout(() => {
    signal.removeEventListener('abort', cancel);
    step();
  }, delay);
  atEnd(signal, cancel);
}

/** The second at which a video is to begin now. */
export function startOf({ beganAt }: VideoSource) {
  return beganAt ? Math.max(0, Math.round((getServerInstant() - beganAt) / 1000)) : 0;
}
