/*
 * Keeps an attendee's room in step with the timetable of a virtual function. The state is computed
 * from the item and the server's time, and the number of the running conversation from that state.
 * Joining remembers the room with its number, and an effect set up by `start` removes the room as
 * soon as the running number is another.
 */
import { computed, effect, type ReadonlySignal, signal } from '@preact/signals';
import { loggedIn } from '../../../core/attendee';
import { QuenvoEnabled } from '../../../core/event';
import { getAgendaTimes } from '../../../core/time/EventDates';
import { serverNow } from '../../../core/time/now';
import { QuenvoCollector } from '../../../data/collectors/QuenvoCollector';
import { processTrackingPoint } from '../../../data/collectors/TrackingPointsCollector';
import type { Agenda } from '../../../data/records/agenda';
import type { Room } from '../../../subjects/rooms/Room';
import { openRoom, removeRoom } from '../../../subjects/rooms/TwilioRoomHelper';
import { functionAt } from './functionAt';
import { getConversationToken } from './KelmoraFunctionHelper';

/** One opened page of a virtual function: its clock, and the conversation that the attendee is in. */
export class KelmoraFunction {
  /** The last attempt to join got no seat in time. */
  readonly wasNotSeated = signal(false);
  /** Null for those who can't take part. */
  readonly state = computed(() => (mayTakePart() ? functionAt(this.item.value, serverNow()) : null));
  /**
   * The state changes with the seconds left, this only with the conversation, so the effect in
   * `start` isn't run by every tick.
   */
  private readonly conversationNumber = computed(() => {
    const state = this.state.value;
    return state?.phase === 'running' ? state.conversationNumber : null;
  });
  private joined: { room: Room; conversationNumber: number } | undefined;

  constructor(readonly item: ReadonlySignal<Agenda>) {}

  /** Returns the function that ends all of it. */
  start() {
    const stopFollowing = effect(() => {
      // Someone who joined conversation 2 leaves its room when 3 begins, and also when the number
      // turns null because none is running.
      if (this.conversationNumber.value !== this.joined?.conversationNumber) this.stopFunction();
    });
    return () => {
      stopFollowing();
      this.stopFunction();
    };
  }

  onStartConversation() {
    this.startFunction();
    processTrackingPoint('AttendFunctionConversation', this.item.value.Id);
  }

  private startFunction() {
    const item = this.item.value;
    const conversationNumber = this.conversationNumber.value;
    // A second tap does nothing while the room is open. Once that room has ended, `aborted` is
    // true and the same conversation can be joined again.
    if (conversationNumber === null || this.joined?.room.ended.aborted === false) return;
    this.wasNotSeated.value = false;
    const room = openRoom({
      // Uses the number from the moment of the tap, even if the token is asked for later.
      roomToken: (cancelled) => getConversationToken(item, conversationNumber, cancelled),
      roomName: item.AgendaItemId ?? '',
      roomType: 'interactive',
      roomTitle: item.Name ?? '',
      roomSubTitle: getAgendaTimes(item),
      context: QuenvoCollector.quenvoContexts.function,
      contextId: item.AgendaItemId ?? '',
      enableMeetingHub: true,
      // Reads the state anew at each call, so the answer follows the clock, and is undefined when
      // no conversation is running.
      secondsLeft: () => (this.state.value?.phase === 'running' ? this.state.value.secondsLeft : undefined),
      onNoToken: () => {
        this.wasNotSeated.value = true;
      },
    });
    // `joined` is no signal, so setting it doesn't run the effect; it is compared at the next
    // change of number.
    this.joined = { room, conversationNumber };
  }

  private stopFunction() {
    const room = this.joined?.room;
    this.joined = undefined;
    this.wasNotSeated.value = false;
    removeRoom(room);
  }
}

const mayTakePart = () => loggedIn() && QuenvoEnabled();
