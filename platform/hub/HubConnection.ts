import type { WebSocket } from 'ws';
import type { Caller } from './connectionToken';

const MESSAGES_KEPT = 1000;

/** One device on the hub. It outlives its socket: what a device misses while its network is away follows later. */
export class HubConnection {
  /** Empty while nobody is signed in on the device. */
  readonly contactId: string;
  readonly sessionName: string;
  readonly groups = new Set<string>();
  /** What the device opened the connection with, such as a `sessionId`. */
  readonly query: URLSearchParams;
  private readonly hubs: string[];
  private socket: WebSocket | undefined;
  private lostAt = 0;
  /** Counts the messages so far; a device may remember more of them than a platform that started anew. */
  private lastNumber: number;
  private readonly recent: { number: number; frame: string }[] = [];

  constructor({ contactId, sessionName }: Caller, query: URLSearchParams) {
    this.contactId = contactId;
    this.sessionName = sessionName;
    this.query = query;
    this.hubs = subscribedHubs(query);
    this.lastNumber = Number(query.get('messageId'));
  }

  isSubscribedTo(hub: string) {
    return this.hubs.includes(hub.toLowerCase());
  }

  open(socket: WebSocket, lastReceived: number) {
    this.drop();
    this.socket = socket;
    socket.on('close', () => {
      this.lostAt = Date.now();
    });
    for (const { number, frame } of this.recent) if (number > lastReceived) socket.send(frame);
  }

  /** Ends the socket without a word, as a failing network does. */
  drop() {
    this.socket?.terminate();
  }

  isLostFor(milliseconds: number) {
    return this.socket?.readyState !== this.socket?.OPEN && Date.now() - this.lostAt > milliseconds;
  }

  /** Tells the device that the platform is still there. */
  keepAlive() {
    this.socket?.send('{}');
  }

  tell(hub: string, event: string, ...values: unknown[]) {
    this.lastNumber += 1;
    const frame = JSON.stringify({ C: String(this.lastNumber), M: [{ H: hub, M: event, A: values }] });
    this.recent.push({ number: this.lastNumber, frame });
    if (this.recent.length > MESSAGES_KEPT) this.recent.shift();
    this.socket?.send(frame);
  }
}

/** A client names the hubs that had a listener when it started. */
function subscribedHubs(query: URLSearchParams): string[] {
  try {
    const hubs: { name: string }[] = JSON.parse(query.get('connectionData') ?? '[]');
    return hubs.map(({ name }) => name.toLowerCase());
  } catch {
    return [];
  }
}
