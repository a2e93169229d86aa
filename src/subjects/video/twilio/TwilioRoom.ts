/*
 * Adapts a Twilio room to `VideoRoom`. The room object stays the source of truth: after a change
 * to participants or tracks, `list` derives all of `participants` anew through `toParticipant`.
 * The connection's own events go through `become` into `state`, and the dominant speaker has a
 * signal of its own. Publishing wraps the browser's track in one of Twilio's.
 */
import { signal } from '@preact/signals';
import * as Twilio from 'twilio-video';
import type { ConnectionState, Ending, Participant, Publication, TrackName, VideoRoom } from '../VideoRoom';

const SIZE = { width: 480, height: 270 };

/**
 * The empty `tracks` keeps Twilio from opening a camera and microphone by itself; tracks are sent
 * only through `publish`.
 */
const OPTIONS: Twilio.ConnectOptions = {
  tracks: [],
  bandwidthProfile: {
    video: {
      mode: 'grid',
      trackSwitchOffMode: 'detected',
      renderDimensions: { high: SIZE, standard: SIZE, low: SIZE },
    },
  },
  maxAudioBitrate: 16_000,
  preferredVideoCodecs: ['VP8'],
  dominantSpeaker: true,
};

/**
 * Events after which the list is rebuilt. A change that isn't named here stays unseen until one of
 * these follows.
 */
const CHANGES = [
  'participantConnected',
  'participantDisconnected',
  'participantReconnecting',
  'participantReconnected',
  'trackSubscribed',
  'trackUnsubscribed',
  'trackUnpublished',
  'trackEnabled',
  'trackDisabled',
  'trackSwitchedOn',
  'trackSwitchedOff',
];

/** The service's reasons for ending a connection on purpose. */
const ENDINGS: Record<number, Ending> = { 53118: 'ended', 53205: 'replaced' };

/**
 * The connection is already made when the room object is created, hence its initial state
 * "connected".
 */
export const connect = async (token: string) => new TwilioRoom(await Twilio.connect(token, OPTIONS));

class TwilioRoom implements VideoRoom {
  readonly sid: string;
  readonly localParticipant: Twilio.LocalParticipant;
  readonly participants = signal<readonly Participant[]>([]);
  readonly dominantSpeaker = signal<string | null>(null);
  readonly state = signal<ConnectionState>('connected');

  constructor(private readonly room: Twilio.Room) {
    this.sid = room.sid;
    this.localParticipant = room.localParticipant;
    const events: { on(event: string, listener: () => void): unknown } = room;
    // The client tells of some changes just before it makes them.
    for (const change of CHANGES) events.on(change, () => queueMicrotask(() => this.list()));
    room.on('dominantSpeakerChanged', () => {
      this.dominantSpeaker.value = room.dominantSpeaker?.sid ?? null;
    });
    room.on('reconnecting', () => this.become('reconnecting'));
    room.on('reconnected', () => this.become('connected'));
    // No error means a regular end. An error is looked up by its code: 53205 gives "replaced", and
    // an unlisted code "lost".
    room.on('disconnected', (_room, error) => this.become(error ? (ENDINGS[error.code] ?? 'lost') : 'ended'));
    // Those who were in the room before would otherwise be missing until the first change.
    this.list();
  }

  publish(name: TrackName, source: MediaStreamTrack): Publication {
    const options = { name, logLevel: 'warn' } as const;
    // The name goes along as an option, since the other clients tell a camera from a screen by it.
    const track =
      name === 'audio' ? new Twilio.LocalAudioTrack(source, options) : new Twilio.LocalVideoTrack(source, options);
    return {
      published: this.localParticipant.publishTrack(track),
      enable: (isEnabled) => track.enable(isEnabled),
      // Stopping ends the capture, and unpublishing takes the track away from the others.
      stop: () => {
        track.stop();
        this.localParticipant.unpublishTrack(track);
      },
    };
  }

  disconnect() {
    this.room.disconnect();
  }

  private become(state: ConnectionState) {
    this.state.value = state;
  }

  private list() {
    this.participants.value = [...this.room.participants.values()].map(toParticipant);
  }
}

function toParticipant({ sid, identity, state, audioTracks, videoTracks }: Twilio.RemoteParticipant): Participant {
  // These are publications, whose `track` is null until it is subscribed to. They know whether the
  // sound is enabled even then, so `isMuted` reads it from them; somebody without any sound counts
  // as muted.
  const sounds = [...audioTracks.values()];
  // Leaves out pictures that haven't arrived or are disabled, so a disabled camera becomes null
  // below.
  const pictures = [...videoTracks.values()].flatMap(({ track }) => (track?.isEnabled ? [track] : []));
  return {
    sid,
    identity,
    audio: sounds.flatMap(({ track }) => track ?? []),
    // A camera that the service has switched off would stand still.
    camera: pictures.find(({ name, isSwitchedOff }) => name === 'camera' && !isSwitchedOff) ?? null,
    screen: pictures.find(({ name }) => name === 'screen') ?? null,
    isMuted: !sounds.some(({ isTrackEnabled }) => isTrackEnabled),
    isReconnecting: state === 'reconnecting',
  };
}
