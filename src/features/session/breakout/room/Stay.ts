import { signal } from '@preact/signals';
import { getMyContactId } from '../../../../core/attendee';
import { CatchUp } from '../../../../core/hub/CatchUp';
import type { HubMessage } from '../../../../core/hub/hubEvents';
import { send } from '../../../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../../../core/log';
import { Turns } from '../../../../core/waiting/Turns';
import type { Room } from '../../../../subjects/rooms/Room';
import type { BreakoutTables } from '../BreakoutTables';
import { HostOverlay } from './HostOverlay';
import { hostMuteOf, type Whereabouts } from './hostMute';

/** The attendee in a breakout room: what they tell the host, and what the host does to them. */
export class Stay {
  readonly handRaised = signal(false);
  readonly overlay: HostOverlay;
  private readonly me: Whereabouts;
  private readonly entering = new CatchUp(() => Promise.all([this.checkBroadcast(), this.checkRoom()]));
  /** What comes back about the hand holds only if it hasn't moved since. */
  private readonly handTurns = new Turns();
  /** Likewise for the microphone, and for the lock on it. */
  private readonly micTurns = new Turns();
  private readonly lockTurns = new Turns();

  constructor(
    private readonly room: Room,
    private readonly tables: BreakoutTables,
    seat: Omit<Whereabouts, 'contactId'>,
  ) {
    this.me = { ...seat, contactId: getMyContactId() ?? '' };
    this.overlay = new HostOverlay(() => room.muteMic());
    this.entering.run();
  }

  async raiseHand() {
    const isHandRaised = !this.handRaised.value;
    this.moveHand(isHandRaised);
    const isInTurn = this.handTurns.begin();
    const told = await Promise.all([
      succeeds(send('breakoutRoomParticipantHandRaised', { ...this.sender, isHandRaised })),
      succeeds(this.tables.merge({ IsHandRaised: isHandRaised })),
    ]);
    if (!told.includes(true) && isInTurn()) this.moveHand(!isHandRaised);
  }

  onHandLowered({ ContactId, RoomTopic }: HubMessage<'lowerBreakoutRoomParticipantHandUpdate'>) {
    if (ContactId !== this.me.contactId || RoomTopic !== this.me.topic) return;
    this.moveHand(false);
    succeeds(this.tables.merge({ IsHandRaised: false }));
  }

  sendMuteStatusChangedMessage(isMuted: boolean) {
    this.micTurns.outdate();
    succeeds(send('breakoutRoomParticpantMuteStatusChanged', { ...this.sender, isMuted }));
    succeeds(this.tables.merge({ IsMuted: isMuted }));
  }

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
    return this.overlay.catchUp(this.tables.broadcast());
  }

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

  private async checkOwnRow() {
    const [isHandInTurn, isMicInTurn] = [this.handTurns.begin(), this.micTurns.begin()];
    const row = await this.tables.ownRow();
    if (!row || this.room.ended.aborted) return;
    if (isHandInTurn()) this.moveHand(row.IsHandRaised === true);
    if (isMicInTurn() && row.IsMuted === true) this.room.muteMic();
  }

  private lockMic(isLocked: boolean) {
    this.lockTurns.outdate();
    if (isLocked) this.room.disableMic();
    else this.room.enableMic();
  }

  private mute() {
    this.room.muteMic();
    succeeds(this.tables.merge({ IsMuted: true }));
  }

  private moveHand(isRaised: boolean) {
    this.handRaised.value = isRaised;
    this.handTurns.outdate();
  }
}

async function succeeds(telling: Promise<unknown>) {
  try {
    await telling;
    return true;
  } catch (error) {
    logFailure('Telling the host of a breakout room', error);
    return false;
  }
}
