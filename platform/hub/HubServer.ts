/*
 * Keeps the live connections of devices and carries calls and messages over them. A client first
 * negotiates a signed token over HTTP, then opens a WebSocket with it; the token's connection id
 * leads to a `HubConnection`, which is kept when the socket is lost and taken up again on return.
 * Incoming texts are matched to the methods given to `serve`, and outgoing ones go to the members
 * of a group or to an audience. A heartbeat keeps sockets alive and forgets devices that stay
 * away.
 */
import type { IncomingMessage, Server } from 'node:http';
import type { Duplex } from 'node:stream';
import { type WebSocket, WebSocketServer } from 'ws';
import { nameOfSession, type Sessions } from '../rest/Sessions';
import { Refusal } from '../webServer';
import { createToken, readToken } from './connectionToken';
import { HubConnection } from './HubConnection';
import type { HubMethod, HubMethods } from './HubMethod';
import { sessionIdOf } from './hubCookie';

/** The connections that are subscribed to a hub, and were opened with these values. */
interface Audience {
  hub: string;
  /**
   * Each pair must equal what the connection was opened with; without any, all subscribers of the
   * hub are meant.
   */
  query?: Record<string, string>;
}

interface Invocation {
  id: unknown;
  hub: string;
  method: string;
  values: unknown[];
}

/** In seconds, as clients are told. */
const KEEP_ALIVE_TIMEOUT = 20;
/**
 * Also how long a lost connection is kept here, with its groups and recent messages.
 */
const DISCONNECT_TIMEOUT = 30;
const CONNECT_TIMEOUT = 5;

const LARGEST_MESSAGE = 64 * 1024;
const UNSUPPORTED_DATA = 1003;

/** Speaks the SignalR 2 protocol over WebSockets, whatever the hubs are about. */
export class HubServer {
  private readonly methods = new Map<string, HubMethod>();
  /**
   * By the connection id in the token, so that a returning device finds its groups again.
   */
  private readonly connections = new Map<string, HubConnection>();
  private readonly sockets = new WebSocketServer({ noServer: true, maxPayload: LARGEST_MESSAGE });
  /**
   * Beats every 10 seconds, twice within the 20 that clients are told, and runs until `close`
   * clears it.
   */
  private readonly heartbeat = setInterval(() => this.beat(), (KEEP_ALIVE_TIMEOUT / 2) * 1000);

  constructor(private readonly sessions: Sessions) {}

  /** Gives a hub these methods, beside those that it has. */
  serve(hub: string, methods: HubMethods) {
    for (const [method, answer] of Object.entries(methods)) {
      // A second method under the same key would silently replace the first.
      if (this.methods.has(keyOf(hub, method))) throw new Error(`${hub} has ${method} twice.`);
      this.methods.set(keyOf(hub, method), answer);
    }
  }

  /** The ordinary requests around a connection. */
  answer(request: Request, path: string) {
    switch (path) {
      case 'negotiate':
        return Response.json(this.negotiate(request));
      case 'start':
        return Response.json({ Response: 'started' });
      case 'ping':
        return Response.json({ Response: 'pong' });
      case 'abort':
        return this.abort(new URL(request.url).searchParams.get('connectionToken'));
      default:
        throw new Refusal(404, 'The hub has no such address.');
    }
  }

  listen(server: Server) {
    server.on('upgrade', (request, socket, head) => this.accept(request, socket, head));
  }

  /**
   * Includes devices whose socket is lost for the moment: what they are told is kept for their
   * return.
   */
  members(groupId: string) {
    return [...this.connections.values()].filter(({ groups }) => groups.has(groupId));
  }

  audience({ hub, query = {} }: Audience) {
    const asked = Object.entries(query);
    return [...this.connections.values()].filter(
      (connection) =>
        connection.isSubscribedTo(hub) && asked.every(([name, value]) => connection.query.get(name) === value),
    );
  }

  /** Needs no group. The listeners get the values as their arguments. */
  tell(audience: Audience, event: string, ...values: unknown[]) {
    for (const connection of this.audience(audience)) connection.tell(audience.hub, event, ...values);
  }

  /** Whoever has signed out hears nothing more, and can't come back with the same token. */
  endSession(sessionId: string) {
    for (const [id, connection] of this.connections) {
      // Connections know only the name derived from a session's id, so names are compared.
      if (connection.sessionName !== nameOfSession(sessionId)) continue;
      connection.drop();
      this.connections.delete(id);
    }
  }

  /**
   * The connections stay in the map, so clients can come back and receive what they missed.
   */
  dropAll() {
    for (const connection of this.connections.values()) connection.drop();
  }

  close() {
    clearInterval(this.heartbeat);
    this.dropAll();
  }

  /** Throws when the caller may not use this hub at all. */
  protected admit(_caller: HubConnection, _hub: string) {}

  private negotiate(request: Request) {
    const sessionId = sessionIdOf(request);
    const contactId = this.sessions.find(sessionId)?.details.Id ?? '';
    // Without a session both the contact id and the session name are empty: the device still gets
    // a token, and `admit` decides which hubs it may use.
    return {
      Url: '/signalr',
      ConnectionToken: createToken({ contactId, sessionName: contactId && nameOfSession(sessionId) }),
      KeepAliveTimeout: KEEP_ALIVE_TIMEOUT,
      DisconnectTimeout: DISCONNECT_TIMEOUT,
      TransportConnectTimeout: CONNECT_TIMEOUT,
      TryWebSockets: true,
      ProtocolVersion: '2.1',
    };
  }

  private abort(token: string | null) {
    const device = readToken(token);
    if (device) {
      // A client that says goodbye is forgotten at once, without the 30 seconds that a lost one is
      // given.
      this.connections.get(device.connectionId)?.drop();
      this.connections.delete(device.connectionId);
    }
    return new Response();
  }

  private accept(request: IncomingMessage, socket: Duplex, head: Buffer) {
    const [, action, query] = /^\/signalr\/(connect|reconnect)\?(.*)$/.exec(request.url ?? '') ?? [];
    if (!action) return; // The development server has sockets of its own.
    const parameters = new URLSearchParams(query);
    const device = readToken(parameters.get('connectionToken'));
    if (!device || this.sessions.hasEnded(device.sessionName)) return socket.destroy();
    this.sockets.handleUpgrade(request, socket, head, (webSocket) => {
      // A token outlives the platform's memory: after a restart it is still valid, but its
      // connection is unknown and made anew, without groups.
      const connection = this.connections.get(device.connectionId) ?? new HubConnection(device, parameters);
      this.connections.set(device.connectionId, connection);
      webSocket.on('message', (text) => this.hear(connection, webSocket, String(text)));
      webSocket.on('error', (failure) => console.error('A hub connection failed:', failure.message));
      // Goes out before `open`, which sends the missed messages right away. A reconnecting client
      // gets no such greeting.
      if (action === 'connect') webSocket.send(JSON.stringify({ C: '0', S: 1, M: [] }));
      connection.open(webSocket, Number(parameters.get('messageId')));
    });
  }

  private async hear(caller: HubConnection, socket: WebSocket, text: string) {
    const invocation = readInvocation(text);
    // There is no call id to answer with, so the socket is closed instead.
    if (!invocation) return socket.close(UNSUPPORTED_DATA);
    const { id, hub, method, values } = invocation;
    try {
      const answer = this.methods.get(keyOf(hub, method));
      if (!answer) throw new Refusal(404, 'The hub has no such method.');
      // Lower case, because `admit` compares the name with constants written that way.
      this.admit(caller, hub.toLowerCase());
      // A missing or null first argument gives empty fields. The copy keeps methods from changing
      // `values` through them.
      const result = await answer({ caller, values, fields: { ...Object(values[0]) } });
      socket.send(JSON.stringify({ I: id, R: result }));
    } catch (failure) {
      // Only a refusal's words are meant for the caller; other failures are logged here and
      // reported in general terms.
      if (!(failure instanceof Refusal)) console.error(failure);
      const reason = failure instanceof Refusal ? failure.message : 'The platform failed.';
      socket.send(JSON.stringify({ I: id, E: reason }));
    }
  }

  private beat() {
    for (const [id, connection] of this.connections) {
      // Checked once per beat, so a lost device goes up to 10 seconds after its 30 are over.
      if (connection.isLostFor(DISCONNECT_TIMEOUT * 1000)) this.connections.delete(id);
      else connection.keepAlive();
    }
  }
}

/** Clients write a hub's name in small letters. */
const keyOf = (hub: string, method: string) => `${hub.toLowerCase()} ${method}`;

function readInvocation(text: string): Invocation | null {
  try {
    const { I, H, M, A } = JSON.parse(text);
    // Invalid JSON, and a message without a list of arguments, both count as unreadable.
    return Array.isArray(A) ? { id: I, hub: String(H), method: String(M), values: A } : null;
  } catch {
    return null;
  }
}
