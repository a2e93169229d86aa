/*
 * Keeps a video room going over direct connections between browsers, with a `Line` to the platform
 * for signalling. The platform's list of members drives it: `hear` passes the list to `meet`,
 * which drops the peers of those who left and calls those who stand earlier in the list.
 * Handshakes then travel over the line to the matching `Peer`, and its media flow back through
 * `list` into `participants`. A timer compares how loud the peers are to find the speaker.
 * Everything stops in `end`.
 */
import { signal } from '@preact/signals';
import { getUserDetails } from '../../../core/attendee';
import type { ConnectionState, Ending, Participant, Publication, TrackName, VideoRoom } from '../VideoRoom';
import { Line } from './Line';
import { Peer } from './Peer';
import type { Handshake, Member, ToBrowser, Tracks } from './signalling';

const LISTENING_MS = 500;
const SPEECH_LEVEL = 0.02;
/** A speaker stays marked through the pauses between words. */
const PAUSE_MS = 1500;

/**
 * Waits for the first state other than "reconnecting". A subscription reports the current value at
 * once, when `stop` isn't assigned yet; the early return for the initial "reconnecting" keeps it
 * from being used too soon.
 */
export function connect(token: string) {
  return new Promise<VideoRoom>((resolve, reject) => {
    const room = new LocalRoom(token);
    const stop = room.state.subscribe((state) => {
      if (state === 'reconnecting') return;
      stop();
      if (state === 'connected') resolve(room);
      else reject(new Error('The room did not let us in'));
    });
  });
}

/** A room of the local platform: every browser is connected to every other, and whoever came later calls. */
class LocalRoom implements VideoRoom {
  sid = '';
  localParticipant = { sid: '', identity: '' };
  readonly participants = signal<readonly Participant[]>([]);
  readonly dominantSpeaker = signal<string | null>(null);
  readonly state = signal<ConnectionState>('reconnecting');
  /**
   * Each `Peer` holds this same map, so a change here reaches them with their next `sendTracks`.
   */
  private readonly published = new Map<TrackName, MediaStreamTrack>();
  private readonly peers = new Map<string, Peer>();
  private readonly listening = setInterval(() => this.findSpeaker(), LISTENING_MS);
  private readonly line: Line;
  private others: Member[] = [];
  /**
   * Kept between lists of members, so that `callUnreached` can run again when a connection is
   * interrupted.
   */
  private toCall: { sid: string; occasion: string }[] = [];
  private spokeAt = 0;

  constructor(token: string) {
    const sessionId = getUserDetails()?.SessionId;
    this.line = new Line({
      // Runs at each opening of the socket. The tracks go along because the line drops what it is
      // given while it is closed.
      onOpen: () =>
        this.line.send({ type: 'join', token, sessionId, sid: this.localParticipant.sid, tracks: this.tracks }),
      onMessage: (message) => this.hear(message),
      onInterrupted: () => {
        this.state.value = 'reconnecting';
      },
      onLost: () => this.end('lost'),
    });
  }

  publish(name: TrackName, track: MediaStreamTrack): Publication {
    this.published.set(name, track);
    this.sendTracks();
    return {
      published: Promise.resolve(),
      // The track object stays the same, so the peers need no replacement; only the others'
      // knowledge of it changes.
      enable: (isEnabled) => {
        track.enabled = isEnabled;
        this.tellTracks();
      },
      stop: () => {
        track.stop();
        // A newer track may have been published under this name meanwhile, and has to stay.
        if (this.published.get(name) === track) this.published.delete(name);
        this.sendTracks();
      },
    };
  }

  disconnect() {
    // Has to come before `end`, which closes the line.
    this.line.send({ type: 'leave' });
    this.end('ended');
  }

  /**
   * A key means published, its value enabled: a sounding microphone and a disabled camera give `{
   * audio: true, camera: false }`.
   */
  private get tracks(): Tracks {
    return Object.fromEntries([...this.published].map(([name, { enabled }]) => [name, enabled]));
  }

  private sendTracks() {
    for (const peer of this.peers.values()) peer.sendTracks();
    this.tellTracks();
  }

  private tellTracks() {
    this.line.send({ type: 'tracks', tracks: this.tracks });
  }

  private hear(message: ToBrowser) {
    if (message.type === 'over') return this.end(message.state);
    if (message.type === 'handshake') return this.shakeHands(message.from, message.handshake);
    if (message.type !== 'members') return;
    const me = message.members.find(({ sid }) => sid === message.sid);
    if (!me) return;
    this.sid = message.roomSid;
    this.localParticipant = me;
    this.meet(me, message.members);
    this.state.value = 'connected';
  }

  private meet(me: Member, members: Member[]) {
    this.others = members.filter((member) => member !== me);
    for (const sid of this.peers.keys()) if (!members.some((member) => member.sid === sid)) this.drop(sid);
    // The order of the list settles who calls, so two browsers don't call each other at once. In
    // the list A, B, me, D this one calls A and B, and waits for D's offer.
    const earlier = members.slice(0, members.indexOf(me));
    // With my second arrival and their first this is "2 1 ", and the first call is "2 1 0". The
    // closing space keeps "2 1 " from matching a call such as "2 10 0".
    this.toCall = earlier.map(({ sid, arrivals }) => ({ sid, occasion: `${me.arrivals} ${arrivals} ` }));
    this.callUnreached();
    this.list();
  }

  /**
   * Handshakes may have been lost while one of two was away: they start anew after an arrival. Not where the two are
   * still connected: a phone that fell silent because it was busy would be kept busy by it for ever.
   */
  private callUnreached() {
    for (const { sid, occasion } of this.toCall) {
      const peer = this.peers.get(sid);
      // A call of the same occasion is still being tried, and `onFailed` takes care of it. One
      // from an earlier occasion is replaced as soon as it isn't connected.
      if (!peer?.isConnected && !peer?.call.startsWith(occasion)) this.call(sid, occasion);
    }
  }

  /**
   * Each failure starts a fresh connection under a new name: "2 1 0" is followed by "2 1 1".
   */
  private call(sid: string, occasion: string, tries = 0) {
    this.addPeer(sid, occasion + tries, () => this.call(sid, occasion, tries + 1)).offer();
  }

  /**
   * An offer replaces whatever connection there was. Other handshakes must carry the current call,
   * so that late candidates or answers of a dropped connection are ignored. The side that was
   * called does nothing on failure, since the caller tries again.
   */
  private shakeHands(sid: string, handshake: Handshake) {
    const peer = handshake.description?.type === 'offer' ? this.addPeer(sid, handshake.call) : this.peers.get(sid);
    if (peer?.call === handshake.call) peer.hear(handshake);
  }

  private addPeer(sid: string, call: string, onFailed = () => {}) {
    this.drop(sid);
    const send = (handshake: Handshake) => this.line.send({ type: 'handshake', to: sid, handshake });
    const peer = new Peer(call, {
      published: this.published,
      send,
      onMedia: () => this.list(),
      onInterrupted: () => this.callUnreached(),
      onFailed,
    });
    this.peers.set(sid, peer);
    return peer;
  }

  private drop(sid: string) {
    this.peers.get(sid)?.close();
    this.peers.delete(sid);
  }

  private list() {
    this.participants.value = this.others.map(({ sid, identity, tracks, isAway }) => {
      // A connection has media for all three places even if nothing is published there, so the
      // member's own `tracks` decide what is shown.
      const mediaOf = (name: TrackName) => (name in tracks && !isAway && this.peers.get(sid)?.media.get(name)) || null;
      const [audio, camera, screen] = [mediaOf('audio'), mediaOf('camera'), mediaOf('screen')];
      return {
        sid,
        identity,
        audio: audio ? [audio] : [],
        camera,
        screen,
        isMuted: !tracks.audio,
        isReconnecting: isAway,
      };
    });
  }

  /**
   * The marked speaker keeps the mark while heard, even if somebody else is louder. Last heard at
   * 0 ms, they still have it at 1000 ms; from 1500 ms on the loudest takes over, or nobody if all
   * are quiet.
   */
  private async findSpeaker() {
    await Promise.all([...this.peers.values()].map((peer) => peer.listen()));
    const levels = [...this.peers].map(([sid, { loudness }]) => ({ sid, loudness }));
    const heard = levels.filter(({ loudness }) => loudness > SPEECH_LEVEL).sort((a, b) => b.loudness - a.loudness);
    if (heard.some(({ sid }) => sid === this.dominantSpeaker.peek())) this.spokeAt = Date.now();
    if (Date.now() - this.spokeAt < PAUSE_MS) return;
    this.dominantSpeaker.value = heard[0]?.sid ?? null;
    if (heard[0]) this.spokeAt = Date.now();
  }

  /**
   * The state changes last, when the line and the peers are already closed for those who follow
   * it.
   */
  private end(state: Ending) {
    clearInterval(this.listening);
    this.line.close();
    for (const sid of this.peers.keys()) this.drop(sid);
    this.state.value = state;
  }
}
