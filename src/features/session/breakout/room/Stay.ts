/*
 * Keeps an attendee's stay in a breakout room in step with the host. Changes of hand and
 * microphone go out as hub messages and into the attendee's table row, while host messages and
 * table readings act on the room, the hand and the overlay. A reading takes time, so it is dropped
 * if something newer has happened since it began. Whoever creates a Stay has to dispose of it, or
 * the overlay's timers go on.
 */
import { getMyContactId } from '../../../../core/attendee';
import { CatchUp } from '../../../../core/hub/CatchUp';
import type { HubMessage } from '../../../../core/hub/hubEvents';
import { send } from '../../../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../../../core/log';
import { Turns } from '../../../../core/waiting/Turns';
import type { Room } from '../../../../subjects/rooms/Room';
import { RaisedHand } from '../../../../subjects/roomTools/RaisedHand';
import type { BreakoutTables } from '../BreakoutTables';
import { HostOverlay } from './HostOverlay';
import { hostMuteOf, type Whereabouts } from './hostMute';

/** The attendee in a breakout room: what they tell the host, and what the host does to them. */
export class Stay {
  /**
   * Both functions read their fields only when called: this initializer runs before the
   * constructor has set "me".
   */
  readonly hand = new RaisedHand({
    send: (isHandRaised) => send('breakoutRoomParticipantHandRaised', { ...this.sender, isHandRaised }),
    write: (IsHandRaised) => this.tables.merge({ IsHandRaised }),
  });
  readonly overlay: HostOverlay;
  private readonly me: Whereabouts;
  /**
   * The own row is left out on entering, because choosing the topic has just rewritten it with
   * mute and hand set to false.
   */
  private readonly entering = new CatchUp(() => Promise.all([this.checkBroadcast(), this.checkRoom()]));
  /** What comes back about the microphone holds only if it hasn't changed since. Likewise for the lock on it. */
  private readonly micTurns = new Turns();
  private readonly lockTurns = new Turns();

  constructor(
    private readonly room: Room,
    private readonly tables: BreakoutTables,
    seat: Omit<Whereabouts, 'contactId'>,
  ) {
    this.me = { ...seat, contactId: getMyContactId() ?? '' };
    this.overlay = new HostOverlay(() => room.muteMic());
    // Comes last, since the checks use both "me" and the overlay.
    this.entering.run();
  }

  /**
   * The row is written as well, because catchUp() later compares the hand with it.
   */
  onHandLowered({ ContactId, RoomTopic }: HubMessage<'lowerBreakoutRoomParticipantHandUpdate'>) {
    if (ContactId !== this.me.contactId || RoomTopic !== this.me.topic) return;
    this.hand.lower();
    tell(this.tables.merge({ IsHandRaised: false }));
  }

  sendMuteStatusChangedMessage(isMuted: boolean) {
    // Otherwise a row read before the attendee unmuted could still say IsMuted and mute them
    // again.
    this.micTurns.outdate();
    tell(send('breakoutRoomParticpantMuteStatusChanged', { ...this.sender, isMuted }));
    tell(this.tables.merge({ IsMuted: isMuted }));
  }

  /**
   * A message to one person leaves the button alone. One to the whole room with IsMuted false
   * unlocks the button, but the microphone stays muted until the attendee opens it.
   */
  onHostMute(message: HubMessage<'muteBreakoutRoomParticpantUpdate'>) {
    const { mutes, button } = hostMuteOf(message, this.me);
    if (button) this.lockMic(button === 'disabled');
    if (mutes) this.mute();
  }

  /** After a time in which the host wasn't heard. */
  async catchUp() {
    await Promise.all([this.checkBroadcast(), this.checkRoom(), this.checkOwnRow()]);
  }

  dispose() {
    this.entering.stop();
    this.overlay.dispose();
  }

  private get sender() {
    return { contactId: this.me.contactId, groupId: this.tables.itemId, roomTopic: this.me.topic };
  }

  private checkBroadcast() {
    // The promise is handed over unawaited, so that the overlay can ignore its answer if a start
    // or stop arrives first.
    return this.overlay.catchUp(this.tables.broadcast());
  }

  /**
   * With MutedRoomNumbers "1,3", room 3 is locked and muted, and room 2 is unlocked if it was
   * locked. An undefined answer changes nothing. The closing time is passed on first, as it counts
   * even when the lock reading is outdated.
   */
  private async checkRoom() {
    const { me, room } = this;
    const isInTurn = this.lockTurns.begin();
    const { isLocked, closesAt } = await this.tables.stateOfRoom(me.topic, me.roomNumber);
    if (room.ended.aborted) return;
    this.overlay.catchUpWithClosing(closesAt);
    if (isLocked === undefined || !isInTurn() || isLocked === room.isMicDisabled.peek()) return;
    this.lockMic(isLocked);
    if (isLocked) this.mute();
  }

  /**
   * Only mutes: a row with IsMuted false doesn't open the microphone. The row already says muted,
   * so it isn't written again.
   */
  private async checkOwnRow() {
    const isInTurn = this.micTurns.begin();
    const row = await this.hand.compare(this.tables.ownRow());
    if (isInTurn() && row?.IsMuted === true && !this.room.ended.aborted) this.room.muteMic();
  }

  private lockMic(isLocked: boolean) {
    // A lock set by a message outdates a reading under way, which could otherwise undo it.
    this.lockTurns.outdate();
    if (isLocked) this.room.disableMic();
    else this.room.enableMic();
  }

  private mute() {
    this.room.muteMic();
    tell(this.tables.merge({ IsMuted: true }));
  }
}

/**
 * Callers don't wait for the result, so a failure is logged here instead of becoming an unhandled
 * rejection.
 */
const tell = (telling: Promise<unknown>) =>
  telling.catch((error) => logFailure('Telling the host of a breakout room', error));
