/*
 * Wraps one `RTCPeerConnection` to another browser. The caller starts with `offer`; the called
 * side answers from `hear`, and both send their description through `describe`. Tracks are
 * recognised by their position among the transceivers, which is why the order of `PLACES` must be
 * the same in both browsers. What happens on the connection is reported through `Surroundings`.
 */
import { logFailure } from '../../../core/log';
import { type Media, type TrackName, toMedia } from '../VideoRoom';
import type { Handshake } from './signalling';

/** Each connection has a place for every track, in this order: nothing is negotiated when one comes or goes. */
const PLACES: TrackName[] = ['audio', 'camera', 'screen'];

interface Surroundings {
  published: ReadonlyMap<TrackName, MediaStreamTrack>;
  send(handshake: Handshake): void;
  onMedia(): void;
  onInterrupted(): void;
  onFailed(): void;
}

/** The connection to one other browser. */
export class Peer {
  readonly media = new Map<TrackName, Media>();
  /** From 0 to 1. */
  loudness = 0;
  /**
   * The browser's totals at the last measurement; the next one subtracts them.
   */
  private heard = { energy: 0, seconds: 0 };
  private readonly connection = new RTCPeerConnection();

  constructor(
    readonly call: string,
    private readonly surroundings: Surroundings,
  ) {
    const { connection } = this;
    // As they come: waiting for all of them takes seconds.
    connection.onicecandidate = ({ candidate }) =>
      candidate && surroundings.send({ call, candidate: candidate.toJSON() });
    connection.onconnectionstatechange = () => {
      // This state can still heal by itself, whereas "failed" needs a new connection.
      if (connection.connectionState === 'disconnected') surroundings.onInterrupted();
      if (connection.connectionState === 'failed') surroundings.onFailed();
    };
    connection.ontrack = ({ transceiver, track }) => {
      const name = PLACES[connection.getTransceivers().indexOf(transceiver)];
      if (name) this.media.set(name, toMedia(track));
      surroundings.onMedia();
    };
  }

  get isConnected() {
    return this.connection.connectionState === 'connected';
  }

  offer() {
    // The order of these calls fixes the positions that `ontrack` and `sendTracks` rely on.
    for (const name of PLACES) this.connection.addTransceiver(name === 'audio' ? 'audio' : 'video');
    this.describe().catch(this.log);
  }

  hear(handshake: Handshake) {
    this.take(handshake).catch(this.log);
  }

  /**
   * Swaps tracks without a new handshake. A place with nothing published gets null and sends
   * nothing. Before an offer has arrived, the called side has no transceivers yet and this does
   * nothing.
   */
  sendTracks() {
    const transceivers = this.connection.getTransceivers();
    for (const [place, name] of PLACES.entries()) {
      transceivers[place]?.sender.replaceTrack(this.surroundings.published.get(name) ?? null).catch(this.log);
    }
  }

  /** Measures `loudness` since the last time. The browser's other way to it makes the page wait for the answer. */
  async listen() {
    // The first receiver is the one for audio, as "audio" leads `PLACES`.
    const reports = await this.connection.getReceivers()[0]?.getStats().catch(this.log);
    reports?.forEach(({ type, totalAudioEnergy: energy, totalSamplesDuration: seconds }) => {
      if (type !== 'inbound-rtp') return;
      // An energy that grew by 0.0008 within 0.5 seconds gives the root of 0.0016, which is 0.04.
      // Without new samples 0 / 0 is NaN, and counts as silence.
      this.loudness = Math.sqrt((energy - this.heard.energy) / (seconds - this.heard.seconds)) || 0;
      this.heard = { energy, seconds };
    });
  }

  close() {
    this.connection.close();
  }

  private async take({ description, candidate }: Handshake) {
    if (!description) return this.connection.addIceCandidate(candidate);
    await this.connection.setRemoteDescription(description);
    if (description.type !== 'offer') return;
    // Transceivers that come from an offer only receive by default; without this the answer would
    // refuse to send.
    for (const transceiver of this.connection.getTransceivers()) transceiver.direction = 'sendrecv';
    await this.describe();
  }

  private async describe() {
    this.sendTracks();
    // Without an argument the browser makes an offer or an answer, whichever is due.
    await this.connection.setLocalDescription();
    this.surroundings.send({ call: this.call, description: this.connection.localDescription?.toJSON() });
  }

  private readonly log = (error: unknown) => {
    // Closing makes pending steps fail, which is no news.
    if (this.connection.signalingState !== 'closed') logFailure('Reaching another participant', error);
  };
}
