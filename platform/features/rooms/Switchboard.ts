/*
 * Runs the signalling for video rooms over WebSockets. A connection comes in through listen, has
 * to join with a room token before anything else it says counts, and then holds a seat. Changes to
 * the seats are told to everybody in the room by tellMembers. A regular beat finds the connections
 * that have gone silent, and the recorded endings tell a returning browser why its seat is gone.
 */
import { randomUUID } from 'node:crypto';
import type { Server } from 'node:http';
import { type WebSocket, WebSocketServer } from 'ws';
import {
  AWAY_MS,
  BEAT_MS,
  type Member,
  SIGNALLING_PATH,
  SILENCE_MS,
  type ToBrowser,
  type ToPlatform,
} from '../../../src/subjects/video/local/signalling';
import type { Ending } from '../../../src/subjects/video/VideoRoom';
import type { Sessions } from '../../rest/Sessions';
import { readRoomToken, sidOf } from './roomTokens';

/**
 * A person's place in a room. It outlives its socket: whoever comes back in time gets the same
 * seat with a new socket.
 */
interface Seat extends Member {
  roomName: string;
  socket: WebSocket;
  heardAt: number;
}

const LARGEST_MESSAGE = 256 * 1024;
/** As WebSockets number their reasons to end. */
const UNREADABLE = 1007;

/** Stands in for the video service: knows who is in which room, and passes on what their browsers need to meet. */
export class Switchboard {
  /**
   * `remove` puts a new array here instead of changing the old one, so `beat` can remove seats
   * while it loops.
   */
  private seats: Seat[] = [];
  /** By their sids, how the seats were given up: who was away comes back and hears it. */
  private readonly endings = new Map<string, Ending>();
  private readonly sockets = new WebSocketServer({ noServer: true, maxPayload: LARGEST_MESSAGE });

  constructor(private readonly sessions: Sessions) {}

  /** Answers the function that ends it. */
  listen(server: Server) {
    server.on('upgrade', (request, socket, head) => {
      if (request.url === SIGNALLING_PATH)
        this.sockets.handleUpgrade(request, socket, head, (open) => this.accept(open));
    });
    const heartbeat = setInterval(() => this.beat(), BEAT_MS);
    return () => {
      clearInterval(heartbeat);
      for (const socket of this.sockets.clients) socket.terminate();
    };
  }

  /** The rooms that somebody is in. */
  get rooms() {
    // Somebody who is away still has a seat, so their room stays in the list.
    const names = new Set(this.seats.map(({ roomName }) => roomName));
    return [...names].map((roomName) => ({ roomName, sid: sidOf(roomName), members: this.members(roomName) }));
  }

  members(roomName: string): Member[] {
    // Picks the fields one by one because the result goes to browsers: the socket and the token's
    // holder must stay here.
    return this.seatsIn(roomName).map(({ sid, identity, tracks, arrivals, isAway }) => {
      return { sid, identity, tracks, arrivals, isAway };
    });
  }

  /** For everybody in it. */
  end(roomName: string) {
    for (const seat of this.seatsIn(roomName)) this.remove(seat, 'ended');
  }

  private accept(socket: WebSocket) {
    // Without a listener, Node would throw the error of a socket as an uncaught exception.
    socket.on('error', (failure) => console.error('A connection to a room failed:', failure.message));
    // A socket whose seat was removed or taken over by a newer socket finds no seat here, so its
    // late close marks nobody as away.
    socket.on('close', () => this.markAway(this.seatOf(socket)));
    socket.on('message', (text) => {
      // Covers `hear` too: a message that parses but makes it throw also ends the connection.
      try {
        this.hear(socket, JSON.parse(String(text)));
      } catch {
        socket.close(UNREADABLE, 'Unreadable');
      }
    });
  }

  private hear(socket: WebSocket, message: ToPlatform) {
    const seat = this.seatOf(socket);
    if (!seat) return message.type === 'join' && this.join(socket, message);
    seat.heardAt = Date.now();
    if (message.type === 'leave') this.remove(seat, 'ended');
    if (message.type === 'tracks') {
      seat.tracks = { ...message.tracks };
      this.tellMembers(seat.roomName);
    }
    if (message.type === 'handshake') {
      // Looks only among the sender's own room. A handshake for somebody who has left is dropped.
      const other = this.seatsIn(seat.roomName).find(({ sid }) => sid === message.to);
      if (other) tell(other.socket, { type: 'handshake', from: seat.sid, handshake: message.handshake });
    }
  }

  private join(socket: WebSocket, { token, sessionId, sid, tracks }: ToPlatform & { type: 'join' }) {
    const ticket = readRoomToken(token);
    // A token with a holder works only together with a session of that same contact.
    const isStolen = ticket?.holder && ticket.holder !== this.sessions.find(String(sessionId))?.details.Id;
    if (!ticket || isStolen) return tell(socket, { type: 'over', state: 'lost' });
    const earlier = this.seatsIn(ticket.roomName).find(({ identity }) => identity === ticket.identity);
    // A sid asks for an earlier seat back. If that seat is gone or has been replaced, the browser
    // hears how it ended instead of getting a new one.
    if (sid && earlier?.sid !== sid) return tell(socket, { type: 'over', state: this.endings.get(sid) ?? 'lost' });

    const now = { socket, tracks: { ...tracks }, heardAt: Date.now(), isAway: false };
    if (sid && earlier) {
      // Has to come before the assignment, which overwrites the old socket. The seat keeps its
      // sid, and arrivals goes from 1 to 2 on the first return.
      earlier.socket.terminate();
      Object.assign(earlier, now, { arrivals: earlier.arrivals + 1 });
    } else {
      if (earlier) this.remove(earlier, 'replaced'); // One person is in a room once: the later device wins.
      this.seats.push({ ...ticket, ...now, sid: `PA${randomUUID().replaceAll('-', '')}`, arrivals: 1 });
    }
    this.tellMembers(ticket.roomName);
  }

  private markAway(seat: Seat | undefined) {
    if (!seat || seat.isAway) return;
    seat.isAway = true;
    this.tellMembers(seat.roomName);
  }

  /**
   * Records the ending before telling it, since a closed socket hears nothing and learns it from
   * `join` later. The socket itself stays open and may join again.
   */
  private remove(seat: Seat, state: Ending) {
    this.seats = this.seats.filter((other) => other !== seat);
    this.endings.set(seat.sid, state);
    tell(seat.socket, { type: 'over', state });
    this.tellMembers(seat.roomName);
  }

  private beat() {
    for (const seat of this.seats) {
      const silence = Date.now() - seat.heardAt;
      // The longer silence is tested first, or the shorter one would catch it and the seat would
      // never be given up. Terminating leads to the close event, which marks the seat as away.
      if (silence > AWAY_MS + SILENCE_MS) this.remove(seat, 'lost');
      else if (silence > SILENCE_MS) seat.socket.terminate();
      else tell(seat.socket, { type: 'beat' });
    }
  }

  private tellMembers(roomName: string) {
    const told = { type: 'members', roomSid: sidOf(roomName), members: this.members(roomName) } as const;
    // The list is the same for everybody, but each browser gets its own sid with it, which it
    // needs to come back.
    for (const { socket, sid } of this.seatsIn(roomName)) tell(socket, { ...told, sid });
  }

  private seatsIn(roomName: string) {
    return this.seats.filter((seat) => seat.roomName === roomName);
  }

  private seatOf(socket: WebSocket) {
    return this.seats.find((seat) => seat.socket === socket);
  }
}

function tell(socket: WebSocket, message: ToBrowser) {
  if (socket.readyState === socket.OPEN) socket.send(JSON.stringify(message));
}
