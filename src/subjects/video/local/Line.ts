import { AWAY_MS, SIGNALLING_PATH, SILENCE_MS, type ToBrowser, type ToPlatform } from './signalling';

const RETRY_MS = 1000;

interface Listener {
  onOpen(): void;
  onMessage(message: ToBrowser): void;
  onInterrupted(): void;
  /** Nothing has been heard for so long that the line has given up. */
  onLost(): void;
}

/** The socket to the local platform, opened anew whenever it closes or falls silent. */
export class Line {
  private socket: WebSocket | undefined;
  private heardAt = Date.now();
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly listener: Listener) {
    window.addEventListener('offline', this.interrupt);
    this.open();
  }

  /** What can't be sent is said anew when the line is back. */
  send(message: ToPlatform) {
    if (this.socket?.readyState === WebSocket.OPEN) this.socket.send(JSON.stringify(message));
  }

  close() {
    window.removeEventListener('offline', this.interrupt);
    this.hangUp();
  }

  private open() {
    if (Date.now() - this.heardAt > AWAY_MS) return this.listener.onLost();
    if (!navigator.onLine) return this.interrupt();
    const socket = new WebSocket(location.origin.replace('http', 'ws') + SIGNALLING_PATH);
    socket.onopen = () => this.listener.onOpen();
    socket.onmessage = ({ data }) => this.hear(JSON.parse(data));
    socket.onclose = this.interrupt;
    this.socket = socket;
    this.wait(SILENCE_MS, this.interrupt);
  }

  private hear(message: ToBrowser) {
    this.heardAt = Date.now();
    this.wait(SILENCE_MS, this.interrupt);
    if (message.type === 'beat') this.send(message);
    else this.listener.onMessage(message);
  }

  private readonly interrupt = () => {
    this.hangUp();
    this.wait(RETRY_MS, () => this.open());
    this.listener.onInterrupted();
  };

  private wait(milliseconds: number, then: () => void) {
    clearTimeout(this.timer);
    this.timer = setTimeout(then, milliseconds);
  }

  private hangUp() {
    clearTimeout(this.timer);
    if (this.socket) Object.assign(this.socket, { onopen: null, onmessage: null, onclose: null }).close();
    this.socket = undefined;
  }
}
