import { signal } from '@preact/signals';
import { getMyContactId } from '../../../../core/Helper';
import type { HubMessage } from '../../../../core/hub/hubEvents';
import { send } from '../../../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../../../core/log';
import type { Room } from '../../../../subjects/rooms/Room';
import type { Sheet } from '../../../../ui/layers/Sheet';
import type { BreakoutTables } from '../BreakoutTables';
import { hostMuteOf, type Whereabouts } from './hostMute';
import { Stage } from './Stage';

/** The attendee in a breakout room: what they tell the host, and what the host does to them. */
export class Stay {
  readonly handRaised = signal(false);
  readonly stage: Stage;
  private readonly me: Whereabouts;
  private tool: Sheet | undefined;
  /** What comes back about the hand holds only if it hasn't moved since. */
  private handMoves = 0;

  constructor(
    private readonly room: Room,
    private readonly tables: BreakoutTables,
    seat: Omit<Whereabouts, 'contactId'>,
  ) {
    this.me = { ...seat, contactId: getMyContactId() ?? '' };
    this.stage = new Stage(() => room.muteMic());
    this.checkBroadcast().catch((error) => logFailure('Looking for a broadcast into the rooms', error));
  }

  showTool(sheet: Sheet) {
    this.tool?.hide();
    this.tool = sheet;
    sheet.show();
  }

  async raiseHand() {
    const isHandRaised = !this.handRaised.value;
    const move = this.moveHand(isHandRaised);
    const told = await Promise.all([
      succeeds(send('breakoutRoomParticipantHandRaised', { ...this.sender, isHandRaised })),
      succeeds(this.tables.merge({ IsHandRaised: isHandRaised })),
    ]);
    if (!told.includes(true) && move === this.handMoves) this.moveHand(!isHandRaised);
  }

  onHandLowered({ ContactId, RoomTopic }: HubMessage<'lowerBreakoutRoomParticipantHandUpdate'>) {
    if (ContactId !== this.me.contactId || RoomTopic !== this.me.topic) return;
    this.moveHand(false);
    succeeds(this.tables.merge({ IsHandRaised: false }));
  }

  sendMuteStatusChangedMessage(isMuted: boolean) {
    succeeds(send('breakoutRoomParticpantMuteStatusChanged', { ...this.sender, isMuted }));
    succeeds(this.tables.merge({ IsMuted: isMuted }));
  }

  onHostMute(message: HubMessage<'muteBreakoutRoomParticpantUpdate'>) {
    const { mutes, button } = hostMuteOf(message, this.me);
    if (button === 'disabled') this.room.disableMic();
    if (button === 'enabled') this.room.enableMic();
    if (!mutes) return;
    this.room.muteMic();
    succeeds(this.tables.merge({ IsMuted: true }));
  }

  /** After a time in which the host wasn't heard. */
  async catchUp() {
    await Promise.all([this.checkBroadcast(), this.checkHand()]);
  }

  dispose() {
    this.stage.dispose();
    this.tool?.destroy();
  }

  private get sender() {
    return { contactId: this.me.contactId, groupId: this.tables.itemId, roomTopic: this.me.topic };
  }

  private checkBroadcast() {
    return this.stage.catchUp(this.tables.broadcast());
  }

  private async checkHand() {
    const { handMoves } = this;
    const row = await this.tables.ownRow();
    if (row && handMoves === this.handMoves) this.moveHand(row.IsHandRaised === true);
  }

  private moveHand(isRaised: boolean) {
    this.handRaised.value = isRaised;
    this.handMoves += 1;
    return this.handMoves;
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
