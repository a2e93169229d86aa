import type { AudioOutput } from '../Device';

declare global {
  interface Window {
    /** Put there by the plugin cordova-plugin-audiotoggle. */
    AudioToggle?: { setAudioMode(mode: 'speaker' | 'earpiece'): void };
  }
}

export const audioOutput: AudioOutput = {
  use: (route) => window.AudioToggle?.setAudioMode(route),
};
