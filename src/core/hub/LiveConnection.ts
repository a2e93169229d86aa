import { signal } from '@preact/signals';
import { getAppConfiguration } from '../app';
import { logFailure } from '../log';
import { trustedAddress } from '../trust';
import { CatchUp } from './CatchUp';
import { type Group, Groups } from './Groups';
import { HubLine, type LineState } from './HubLine';
import type { Events, MessageOf } from './messages';

interface Settings<Heard extends Events> {
  hub: string;
  events: Heard;
  /** Tells the hub what the connection is about, such as a `sessionId`. */
  query?: Record<string, string>;
}

export interface Following<Heard extends Events> extends Partial<Group> {
  /** What is said in another group than `groupId` doesn't arrive here. */
  on?: { [Event in keyof Heard]?: (message: MessageOf<Heard[Event]>) => unknown };
  /**
   * Reads what was said while nobody listened. Called whenever all that follows is sure to be heard: once the group
   * is joined, and again after every lost connection. Tried again when it throws.
   */
  catchUp?(): unknown;
  /** The attendee closes the app: the last moment at which others can be told. */
  onClosing?(): unknown;
}

interface Follower<Heard extends Events> extends Pick<Following<Heard>, 'groupId' | 'on' | 'onClosing'> {
  catchUp: CatchUp;
  stop(): void;
}

/**
 * A live connection to one of the platform's hubs. The app has one for everything, and a screen may open its own.
 * What is followed is said once, and holds however often the connection is lost.
 */
export class LiveConnection<Heard extends Events> {
  readonly state = signal<LineState>('disconnected');
  private readonly followers = new Set<Follower<Heard>>();
  private readonly groups = new Groups(this);
  private line: HubLine | undefined;
  private isClosed = false;

  constructor(private readonly settings: Settings<Heard>) {}

  get isConnected() {
    return this.state.peek() === 'connected' || this.state.peek() === 'slow';
  }

  /** Answers whether the first try succeeded. The connection goes on trying until it is closed. */
  async open(): Promise<boolean> {
    const address = hubAddress();
    if (this.isClosed || !address) return false;
    const { hub, events, query } = this.settings;
    this.line ??= new HubLine({
      address,
      hub,
      query,
      events: Object.keys(events),
      onMessage: (event, received) => this.receive(event, received),
      onState: (state) => this.onState(state),
      onClosing: () => this.onClosing(),
    });
    return this.line.opened;
  }

  /** For good. Nobody follows anything afterwards. */
  close() {
    this.isClosed = true;
    this.line?.close();
    for (const { stop } of this.followers) stop();
  }

  /** Returns the function that stops following. */
  follow({ groupId, chatRoomName, on, catchUp: read, onClosing }: Following<Heard>): () => void {
    const catchUp = new CatchUp(() => read?.());
    const leave = groupId === undefined ? undefined : this.groups.hold({ groupId, chatRoomName }, () => catchUp.run());
    const stop = () => {
      this.followers.delete(follower);
      catchUp.stop();
      leave?.();
    };
    const follower = { groupId, on, onClosing, catchUp, stop };
    this.followers.add(follower);
    if (!leave && this.isConnected) catchUp.run();
    return stop;
  }

  /** Answers what the hub answers. Throws when it refuses, and when it can't be known to have the call. */
  async call(method: string, fields: object, hub = this.settings.hub): Promise<unknown> {
    // While it reconnects, the client takes calls without sending them, and never answers.
    if (!this.line || !this.isConnected) throw new Error('Not connected');
    return this.line.call(hub, method, fields);
  }

  private onState(state: LineState) {
    this.state.value = state;
    if (state !== 'connected') return;
    this.groups.onConnected();
    for (const { groupId, catchUp } of this.followers) if (groupId === undefined) catchUp.run();
  }

  private onClosing() {
    for (const { onClosing } of this.followers) onClosing?.();
  }

  private receive(event: string, received: unknown[]) {
    const message = this.settings.events[event]?.(...received) as MessageOf<Heard[string]> | null;
    if (message === null) return logFailure('hub', `unreadable ${event}`);
    for (const { groupId, on } of this.followers) {
      if (!isFromOtherGroup(message, groupId)) handle(event, () => on?.[event]?.(message));
    }
  }
}

function hubAddress() {
  try {
    return `${trustedAddress(getAppConfiguration()?.WebApiUri ?? '')}/signalr`;
  } catch (error) {
    logFailure('hub', error);
    return null;
  }
}

function isFromOtherGroup(message: unknown, groupId: string | undefined) {
  const { GroupId } = Object(message) as { GroupId?: unknown };
  return groupId !== undefined && typeof GroupId === 'string' && GroupId.toLowerCase() !== groupId.toLowerCase();
}

/** One follower's failure keeps the message from no other. */
async function handle(event: string, handler: () => unknown) {
  try {
    await handler();
  } catch (error) {
    logFailure(`hub - ${event}`, error);
  }
}
