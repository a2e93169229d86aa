import type { IncomingMessage, Server } from 'node:http';
import type { Duplex } from 'node:stream';
import { type WebSocket, WebSocketServer } from 'ws';
import type { PhoneCommand, PhoneState, SentPush } from '../../../src/shell/simulated/PhoneCommand';

/** A simulated phone whose page is open. */
interface Phone {
  socket: WebSocket;
  /** Unknown until the phone has told it. */
  state: PhoneState | null;
}

/** For whom a phone receives pushes, as tags by the phone's id. */
export type Registrations = Map<string, string[]>;

/** As WebSockets number their reasons to end. */
const UNREADABLE = 1007;

/** The simulated phones, and the push service that reaches them. */
export class Phones {
  private readonly phones = new Map<string, Phone>();
  private readonly sockets = new WebSocketServer({ noServer: true });

  constructor(private readonly registrations: Registrations) {}

  listen(server: Server) {
    server.on('upgrade', (request, socket, head) => this.accept(request, socket, head));
  }

  get connected() {
    return [...this.phones].flatMap(([id, { state }]) => (state ? [{ id, ...state }] : []));
  }

  /** Does something to a phone, as its owner or the world around it would. */
  tell(id: string, command: PhoneCommand) {
    this.phones.get(id)?.socket.send(JSON.stringify(command));
  }

  /** Whether a push for the tag would arrive: a phone registers only some time after its app shows the event. */
  reaches(tag: string) {
    return this.connected.some(({ id }) => this.registrations.get(id)?.includes(tag));
  }

  /** Reaches every phone that is registered for the tag. A phone that is off misses it. */
  push(tag: string, notification: SentPush) {
    for (const [id, tags] of this.registrations) {
      if (tags.includes(tag)) this.tell(id, { type: 'push', notification });
    }
  }

  close() {
    for (const { socket } of this.phones.values()) socket.terminate();
  }

  private accept(request: IncomingMessage, socket: Duplex, head: Buffer) {
    const [, id] = /^\/phones\?id=([\w-]+)$/.exec(request.url ?? '') ?? [];
    if (!id) return;
    this.sockets.handleUpgrade(request, socket, head, (webSocket) => {
      const phone: Phone = { socket: webSocket, state: null };
      this.phones.set(id, phone);
      webSocket.on('message', (text) => {
        try {
          phone.state = JSON.parse(String(text));
        } catch {
          webSocket.close(UNREADABLE, 'Unreadable');
        }
      });
      webSocket.on('error', (failure) => console.error('A simulated phone failed:', failure.message));
      webSocket.on('close', () => {
        if (this.phones.get(id) === phone) this.phones.delete(id);
      });
    });
  }
}
