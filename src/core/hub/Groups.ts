import { getUserDetails } from '../attendee';
import { logFailure } from '../log';

export interface Group {
  groupId: string;
  /** A chat of the meeting hub is joined by its room's name too. */
  chatRoomName?: string;
}

interface Membership extends Group {
  /** One function for each holder, called whenever the platform has confirmed the join. */
  holders: Set<() => void>;
  isJoined: boolean;
  nextTry?: ReturnType<typeof setTimeout>;
}

interface Connection {
  readonly isConnected: boolean;
  call(method: string, fields: object): Promise<unknown>;
}

/** After a join that failed although the connection stands. The last holds from then on. */
const PAUSES_MS = [2000, 10_000, 30_000];

/** The groups that a connection belongs to, for as long as anybody in the app holds them. */
export class Groups {
  private readonly memberships = new Map<string, Membership>();
  private connects = 0;

  constructor(private readonly connection: Connection) {}

  /** Returns the function that lets the group go. */
  hold(group: Group, onJoined: () => void): () => void {
    const known = this.memberships.get(group.groupId);
    const membership: Membership = known ?? { ...group, holders: new Set(), isJoined: false };
    const holder = () => onJoined();
    this.memberships.set(group.groupId, membership);
    const isFirst = membership.holders.add(holder).size === 1;
    if (isFirst) this.settle(membership);
    else if (membership.isJoined && this.connection.isConnected) holder();
    return () => {
      if (membership.holders.delete(holder) && membership.holders.size === 0) this.settle(membership);
    };
  }

  /** No membership is counted on to survive a lost connection. */
  onConnected() {
    this.connects += 1;
    for (const membership of this.memberships.values()) this.settle(membership);
  }

  /** Brings the platform's list of members in line with the app's, now or at the next connect. */
  private settle(membership: Membership) {
    membership.isJoined = false;
    clearTimeout(membership.nextTry);
    if (!this.connection.isConnected) return;
    if (membership.holders.size > 0) this.join(membership);
    else this.leave(membership);
  }

  private async join(membership: Membership, failures = 0) {
    const { connects } = this;
    const isWanted = () => connects === this.connects && membership.holders.size > 0 && this.connection.isConnected;
    try {
      await this.askToJoin(membership);
    } catch (error) {
      logFailure('hub - joining a group', error);
      const pause = PAUSES_MS[failures] ?? PAUSES_MS.at(-1);
      if (isWanted()) membership.nextTry = setTimeout(() => isWanted() && this.join(membership, failures + 1), pause);
      return;
    }
    // The journeys wait for this line, to the letter: `e2e/listening.ts`.
    console.log(`hub - joined group ${membership.groupId}`);
    membership.isJoined = true;
    for (const holder of membership.holders) holder();
  }

  private askToJoin({ groupId, chatRoomName }: Group) {
    if (chatRoomName === undefined) return this.connection.call('joinGroup', { groupId });
    const contactToken = getUserDetails()?.ContactToken;
    return this.connection.call('joinMeetingHubGroup', { groupId, contactToken, chatRoomName });
  }

  private leave({ groupId }: Group) {
    this.memberships.delete(groupId);
    this.connection.call('leaveGroup', { groupId }).catch((error) => logFailure('hub - leaving a group', error));
  }
}
