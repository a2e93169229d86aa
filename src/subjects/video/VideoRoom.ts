import type { ReadonlySignal } from '@preact/signals';

/** All that the app asks of a video service. */
export interface VideoRoom {
  readonly sid: string;
  readonly localParticipant: { sid: string; identity: string };
  /** The others, in the order in which they came. */
  readonly participants: ReadonlySignal<readonly Participant[]>;
  /** The sid of the other participant who is heard most. */
  readonly dominantSpeaker: ReadonlySignal<string | null>;
  readonly state: ReadonlySignal<ConnectionState>;
  publish(name: TrackName, track: MediaStreamTrack): Publication;
  disconnect(): void;
}

export type ConnectionState = 'connected' | 'reconnecting' | Ending;

/** "ended" for everybody; "replaced" by another device of the same person. "lost" is for good too, but nobody wanted it. */
export type Ending = 'ended' | 'replaced' | 'lost';

/** Every client of the platform's rooms calls its tracks so. */
export type TrackName = 'audio' | 'camera' | 'screen';

export interface Participant {
  sid: string;
  identity: string;
  audio: readonly Media[];
  camera: Media | null;
  screen: Media | null;
  isMuted: boolean;
  isReconnecting: boolean;
}

/** A picture or a sound. It is the same object for as long as it is the same track. */
export interface Media {
  attach(element: HTMLMediaElement): unknown;
  detach(element: HTMLMediaElement): unknown;
}

export interface Publication {
  /** Fails when the service doesn't take the track. */
  readonly published: Promise<unknown>;
  /** A disabled track stays published, and sends silence. */
  enable(isEnabled: boolean): void;
  /** Also frees the device. */
  stop(): void;
}

export const toMedia = (track: MediaStreamTrack): Media => ({
  attach(element) {
    element.srcObject = new MediaStream([track]);
  },
  detach(element) {
    element.srcObject = null;
  },
});
