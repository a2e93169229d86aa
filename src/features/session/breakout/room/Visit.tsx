import { signal } from '@preact/signals';
import { getMessage } from '../../../../core/app';
import { logFailure } from '../../../../core/log';
import { pollForToken } from '../../../../subjects/rooms/pollForToken';
import type { Room } from '../../../../subjects/rooms/Room';
import { openRoom, removeRoom } from '../../../../subjects/rooms/TwilioRoomHelper';
import type { BreakoutRoomsHelper } from '../BreakoutRoomsHelper';
import { HostOverlayView } from './HostOverlayView';
import { RoomTools } from './RoomTools';
import { Stay } from './Stay';

interface Seat {
  roomToken: string;
  roomNumber: number | undefined;
}

/**
 * One attempt to get into a room of a topic. A host who seats people by hand takes longer than anybody likes to look
 * at "Connecting": the attendee then waits at the list, and the attempt goes on.
 */
export class Visit {
  /** "ready": there is a seat for somebody who was waiting at the list. */
  readonly phase = signal<'inRoom' | 'waiting' | 'ready'>('waiting');
  /** There once the room is open and has its token. */
  readonly stay = signal<Stay | undefined>(undefined);
  private readonly ending = new AbortController();
  private readonly seat: Promise<Seat>;
  private room: Room | undefined;

  constructor(
    private readonly rooms: BreakoutRoomsHelper,
    readonly topic: string,
  ) {
    this.seat = this.pollForRoomToken();
    this.seat.then(
      () => this.onSeated(),
      (error) => this.onFailure(error),
    );
  }

  showRoom() {
    if (this.phase.peek() === 'inRoom' || this.ending.signal.aborted) return;
    this.phase.value = 'inRoom';
    const { rooms } = this;
    const room: Room = openRoom({
      roomToken: async () => this.enter(room, await this.seat),
      roomName: rooms.tables.itemId,
      context: null,
      roomType: 'interactive',
      roomTitle: getMessage('BreakoutRoom', 'Breakout Room'),
      roomSubTitle: rooms.autoTopic.peek() ? undefined : this.topic,
      secondsLeft: () => this.stay.value?.overlay.secondsLeft,
      parentButtons: (room) => <RoomTools room={room} item={rooms.item.value} stay={this.stay.value} />,
      onHangupButtonTap: () => rooms.backToRooms(),
      onNoToken: () => {
        this.phase.value = 'waiting';
      },
      onMuteMic: () => this.stay.peek()?.sendMuteStatusChangedMessage(true),
      onUnmuteMic: () => this.stay.peek()?.sendMuteStatusChangedMessage(false),
    });
    this.room = room;
  }

  dispose() {
    this.ending.abort();
    this.stay.peek()?.dispose();
    removeRoom(this.room);
  }

  private async pollForRoomToken() {
    const { tables } = this.rooms;
    await tables.updateParticipantEntry(this.topic);
    return pollForToken<Seat>(this.ending.signal, async () => {
      const row = await tables.ownRow();
      // The rooms were closed unheard, and opened again.
      if (!row && !this.ending.signal.aborted) await tables.updateParticipantEntry(this.topic);
      return row?.RoomToken ? { roomToken: row.RoomToken, roomNumber: row.RoomNumber } : null;
    });
  }

  private enter(room: Room, { roomToken, roomNumber }: Seat) {
    if (room.ended.aborted) return null;
    const { tables, item, isInterpreted } = this.rooms;
    const stay = new Stay(room, tables, { topic: this.topic, roomNumber });
    this.stay.value = stay;
    room.add(() => <HostOverlayView overlay={stay.overlay} item={item.value} isInterpreted={isInterpreted.value} />);
    return roomToken;
  }

  private onSeated() {
    if (this.phase.peek() === 'waiting') this.phase.value = 'ready';
  }

  /** An open room fails with it, and tells the attendee. */
  private onFailure(error: unknown) {
    if (this.ending.signal.aborted || this.phase.peek() === 'inRoom') return;
    logFailure('Waiting for a breakout room', error);
    this.rooms.backToRooms();
  }
}
