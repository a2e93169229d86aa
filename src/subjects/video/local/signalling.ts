import type { Ending, TrackName } from '../VideoRoom';

/** What browsers and the local platform tell each other about a room. Pictures and sound go from browser to browser. */

export const SIGNALLING_PATH = '/rooms';

/** The platform asks so often whether a browser is still there. */
export const BEAT_MS = 2000;
/** After this silence the other side counts as away. */
export const SILENCE_MS = 7000;
/** So long a place in the room is kept for somebody who is away. */
export const AWAY_MS = 30_000;

/** The published tracks, and whether each is enabled. */
export type Tracks = Partial<Record<TrackName, boolean>>;

export interface Member {
  sid: string;
  identity: string;
  tracks: Tracks;
  /** Counts how often they have reached the platform. */
  arrivals: number;
  isAway: boolean;
}

/** From one browser to another. `call` tells a connection from the earlier ones between the two. */
export interface Handshake {
  call: string;
  description?: RTCSessionDescriptionInit;
  candidate?: RTCIceCandidateInit;
}

export type ToPlatform =
  /** With a `sid`: back after a loss. `sessionId` is that of the sign-in, which a guest doesn't have. */
  | { type: 'join'; token: string; sessionId?: string; sid?: string; tracks: Tracks }
  | { type: 'tracks'; tracks: Tracks }
  | { type: 'handshake'; to: string; handshake: Handshake }
  | { type: 'beat' }
  | { type: 'leave' };

export type ToBrowser =
  | { type: 'members'; roomSid: string; sid: string; members: Member[] }
  | { type: 'handshake'; from: string; handshake: Handshake }
  | { type: 'beat' }
  | { type: 'over'; state: Ending };
