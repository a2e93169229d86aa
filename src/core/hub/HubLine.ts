import { logFailure } from '../log';
import { doubtPlatform, isOnline, platformAnswered, whenBackOnline } from '../offline/connection';

/** A slow line is still connected. */
export type LineState = 'connecting' | 'connected' | 'slow' | 'reconnecting' | 'disconnected';

/** As the hub's client counts them. */
const STATES: Record<number, LineState> = { 0: 'connecting', 1: 'connected', 2: 'reconnecting', 4: 'disconnected' };

const RESTART_MS = 5000;
const CALL_TIMEOUT_MS = 10_000;

/** Nobody knows whether the hub has done what it was asked. A refusal is another failure. */
export class NoAnswer extends Error {}

/** What the client says of calls that were on their way when it lost the connection. */
const LOST = /before invocation result was received/;

interface Settings {
  address: string;
  hub: string;
  query: Record<string, string> | undefined;
  events: string[];
  onMessage(event: string, received: unknown[]): void;
  onState(state: LineState): void;
  /** The page goes, and the line with it. What is said now is still sent. */
  onClosing(): void;
}

/** The protocol's own client, kept connected. It mends short losses by itself; once it has given up, it is started anew. */
export class HubLine {
  /** Whether the first start succeeded. */
  readonly opened: Promise<boolean>;
  private client: SignalR.Hub.Connection | undefined;
  private state: LineState = 'disconnected';
  private nextStart: ReturnType<typeof setTimeout> | undefined;
  private readonly closing = new AbortController();

  constructor(private readonly settings: Settings) {
    this.opened = this.start();
    const { signal } = this.closing;
    const startAtOnce = () => {
      if (this.state === 'disconnected' && isOnline() && !document.hidden) this.start();
    };
    signal.addEventListener('abort', whenBackOnline(startAtOnce));
    document.addEventListener('visibilitychange', startAtOnce, { signal });
    const leave = () => {
      settings.onClosing();
      this.client?.stop();
    };
    window.addEventListener('pagehide', leave, { signal });
  }

  call(hub: string, method: string, fields: object) {
    return new Promise((resolve, reject) => {
      const limit = setTimeout(() => reject(new NoAnswer('No answer')), CALL_TIMEOUT_MS);
      const call = this.client?.createHubProxy(hub).invoke(method, fields);
      call
        ?.always(() => clearTimeout(limit))
        .then(resolve, (failure: Error) => reject(LOST.test(failure.message) ? new NoAnswer('Line lost') : failure));
    });
  }

  close() {
    this.closing.abort();
    clearTimeout(this.nextStart);
    this.client?.stop();
    this.setState('disconnected');
  }

  private async start() {
    this.setState('connecting');
    try {
      const { createClient, startClient } = await import('./hubClient');
      if (this.closing.signal.aborted) return false;
      this.client ??= this.listenTo(createClient(this.settings.address, this.settings.query));
      await startClient(this.client);
      return true;
    } catch (error) {
      logHubFailure(error);
      this.setState(STATES[this.client?.state ?? -1] ?? 'disconnected');
      return false;
    }
  }

  private listenTo(client: SignalR.Hub.Connection) {
    const { hub, events, onMessage } = this.settings;
    // The client only hears hubs that have a listener when it starts.
    const proxy = client.createHubProxy(hub);
    for (const event of events) proxy.on(event, (...received: unknown[]) => onMessage(event, received));
    client.stateChanged(({ newState }) => this.setState(STATES[newState] ?? 'disconnected'));
    client.connectionSlow(() => this.setState('slow'));
    client.received(() => (this.state === 'slow' ? this.setState('connected') : platformAnswered()));
    client.error(logHubFailure);
    return client;
  }

  private setState(state: LineState) {
    const before = this.state;
    if (state === before) return;
    this.state = state;
    clearTimeout(this.nextStart);
    console.log('hub -', state);
    this.settings.onState(state);
    if (this.closing.signal.aborted) return;
    if (state === 'connected') platformAnswered();
    else if (before === 'connected') doubtPlatform();
    if (state === 'disconnected') this.nextStart = setTimeout(() => this.start(), RESTART_MS);
  }
}

/** Only what stands before the colon is logged: the rest may quote what attendees wrote. */
const logHubFailure = (error: unknown) => logFailure('hub', String(Object(error).message).split(':', 1)[0]);
