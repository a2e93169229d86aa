import type { WebSocket } from 'ws';

const MESSAGES_KEPT = 1000;

/** One device on the hub. It outlives its socket: what a device misses while its network is away follows later. */
export class HubConnection {
  readonly groups = new Set<string>();
  private socket: WebSocket | undefined;
  private lostAt = 0;
  private readonly recent: { number: number; frame: string }[] = [];

  /** `lastNumber` counts the messages so far; a device may remember more of them than a platform that started anew. */
  constructor(
    readonly contactId: string,
    private lastNumber: number,
  ) {}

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

  tell(hub: string, event: string, fields: object) {
    this.lastNumber += 1;
    const frame = JSON.stringify({ C: String(this.lastNumber), M: [{ H: hub, M: event, A: [fields] }] });
    this.recent.push({ number: this.lastNumber, frame });
    if (this.recent.length > MESSAGES_KEPT) this.recent.shift();
    this.socket?.send(frame);
  }
}
