/*
 * Holds an attendee's request at one stand in the signal `request` and lets everything else follow
 * from it. Taps, finished writes and rows read from the platform become events, which `take`
 * passes through `requestAfter`. The duties begun in the constructor watch the outcome: each runs
 * while its condition holds, and what `run` returns undoes it. So polling, the notice, the chat
 * and the room are not started or stopped by hand. Whoever makes a visit has to call `dispose`.
 */
import { computed, signal } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import * as MessageBox from '../../../core/MessageBox';
import { carryOut, type Duty } from '../../../core/waiting/duties';
import { repeat } from '../../../core/waiting/repeat';
import { tellFailure } from '../../../core/waiting/underMask';
import { where } from '../../../data/cloud/values';
import { processTrackingPoint } from '../../../data/collectors/TrackingPointsCollector';
import type { Exhibitor } from '../../../data/records/exhibitors';
import { type BegunMeeting, beginMeeting } from '../../../subjects/exhibitionMeetings/beginMeeting';
import { exhibitionMeetings } from '../../../subjects/exhibitionMeetings/exhibitionMeetings';
import { openMeetingRoom, tellCallEnded } from '../../../subjects/exhibitionMeetings/openMeetingRoom';
import type { Room } from '../../../subjects/rooms/Room';
import { REASON_MS } from '../../../subjects/rooms/RoomSettings';
import { getRoom, removeRoom } from '../../../subjects/rooms/TwilioRoomHelper';
import { getLiveChat } from './LiveChat';
import { isOpen, NO_REQUEST, type RequestEvent, requestAfter } from './requestAfter';

const POLL_MS = 1000;
const COLUMNS = ['Status', 'Type', 'ExhibitorId', 'AttendeeRoomToken', 'Started', 'Timestamp'];

const LEAVING = 'If you leave, you will lose your place in the queue. Do you want to leave?';
const EXPECTED = 'The staff of the stand are ready for you, and wait until your call is over.';

interface Asked {
  type: 'video' | 'chat';
}

/**
 * The attendee stands at one exhibitor's stand, for as long as its page is there: asks the staff for a call or a chat,
 * waits, and has it. `requestAfter` says what follows what.
 */
export class StandVisit {
  readonly request = signal(NO_REQUEST);
  readonly isOpen = computed(() => isOpen(this.request.value));
  private readonly status = computed(() => this.request.value.status);
  private readonly room = signal<Room | null>(null);
  /** In another call, which neither a room nor a chat of the stand may end or hide. */
  private readonly isElsewhere = computed(() => {
    const open = getRoom();
    return open !== null && open !== this.room.value;
  });
  /**
   * `requestAfter` keeps the row that was first accepted, so later looks don't begin the meeting
   * again. A chat keeps it in "over" and stays on screen; a call loses it there, which closes its
   * room.
   */
  private readonly meeting = computed(() => this.request.value.meeting);
  private readonly endings: (() => void)[];
  /**
   * Stands for the latest request by its identity: each `ask` makes a new object, and a write that
   * finds another one here knows that it is out of date.
   */
  private asked: Asked | null = null;
  /**
   * The chain of writes. They all go to the attendee's one row at the stand, so two at a time
   * could land in the wrong order.
   */
  private writing = Promise.resolve();
  private begun: BegunMeeting | null = null;

  constructor(private readonly exhibitor: Pick<Exhibitor, 'Id' | 'Organization'>) {
    const duties: Duty[] = [
      { while: () => this.isOpen.value, run: () => () => this.giveBack() },
      { while: () => this.isOpen.value && this.status.value !== 'asking', run: () => this.poll() },
      { while: () => this.meeting.value !== null, run: () => this.track() },
      { while: () => this.status.value === 'accepted' && this.isElsewhere.value, run: () => this.tellWhoWaits() },
      { while: () => this.meeting.value !== null && !this.isElsewhere.value, run: () => this.meet() },
      {
        // Only a call is over without a meeting. A chat tells of its end in its own sheet.
        while: () => this.status.value === 'over' && this.meeting.value === null,
        run: () => tellCallEnded(this.exhibitor.Organization ?? ''),
      },
    ];
    this.endings = duties.map(carryOut);
    // `leave` is an arrow property, so it can be handed on without its object, and `dispose` can
    // take the very same function off again.
    addEventListener('pagehide', this.leave);
  }

  ask(type: 'video' | 'chat') {
    const before = this.request.peek();
    this.take({ name: 'asked' });
    // `requestAfter` gives the same object back when it ignores an event, so identity is enough to
    // tell.
    if (this.request.peek() === before) return; // a second tap
    const own = { type };
    this.asked = own;
    // A request made in "other" follows one that was still open, so `giveBack` has not run and the
    // earlier meeting would still be here.
    this.begun = null;
    // What was asked before and left at once has to be over first.
    this.writing = this.writing.then(() => this.write(own));
  }

  /** Gives the place in the queue back, or ends the meeting. */
  readonly leave = () => this.take({ name: 'ended' });

  /** Who has no place in the queue yet has none to lose. */
  readonly mayLeave = async () => {
    if (this.status.peek() === 'asking') this.leave();
    if (!this.isOpen.peek()) return true;
    const status = this.status.peek();
    // The question holds for the status it was asked in. When the staff accept meanwhile, for
    // instance, there is no longer a place in the queue to lose.
    const isSure = await MessageBox.confirm(
      getMessage('JustLettingYouKnow', 'Just Letting You Know...'),
      getMessage('ExhibitorBackButtonTapConfirmation', LEAVING),
      { reversed: true, while: () => this.status.value === status },
    );
    if (isSure) this.leave();
    return isSure;
  };

  dispose() {
    // Comes before the duties end, while they still see the request close and give the place back.
    this.leave();
    for (const end of this.endings) end();
    removeEventListener('pagehide', this.leave);
  }

  private async write(own: Asked) {
    // Left, or asked anew, before its turn came: nothing needs to be sent.
    if (this.asked !== own) return;
    try {
      const begun = await beginMeeting(this.exhibitor.Id, 'waiting-for-approval', own.type);
      // Left while the request was on its way. `giveBack` had no meeting to leave then, so it is
      // done here.
      if (this.asked !== own) return begun.leave();
      // Has to be set before "written", which starts the polling that compares rows with it.
      this.begun = begun;
      this.take({ name: 'written' });
    } catch (error) {
      // Who has left already need not hear that the request failed.
      if (this.asked !== own) return;
      this.take({ name: 'notWritten' });
      const text = getMessage('UnableToSubmitAThisTime', 'Unable to submit at this time');
      tellFailure({ what: 'Asking the staff of a stand', text }, error);
    }
  }

  /** Whoever has ended it. The platform may hear of it later. */
  private giveBack() {
    // Makes a write that is still under way out of date, so that it leaves the stand itself once
    // it arrives.
    this.asked = null;
    this.begun?.leave();
    this.begun = null;
  }

  private take(event: RequestEvent) {
    // Reads with `peek`, so that a duty that causes an event does not come to depend on the
    // request.
    this.request.value = requestAfter(this.request.peek(), event);
  }

  /** Answers that come after the end are dropped. */
  private poll() {
    // Stopping the repetition does not call back a request already sent, so its answer is checked
    // against this.
    let isOver = false;
    const stop = repeat('Following the queue of a stand', POLL_MS, async () => {
      const myId = getMyContactId();
      // One query for two things: the attendee's own row whatever its status, and everybody who
      // waits, from whom the position is worked out.
      const condition = where`PartitionKey eq ${this.exhibitor.Id} and (RowKey eq ${myId} or Status eq ${'waiting-for-approval'})`;
      const rows = await exhibitionMeetings().all({ condition, columns: COLUMNS });
      if (isOver) return;
      const row = rows.find(({ RowKey }) => RowKey === myId);
      const waiting = rows.filter(({ Status }) => Status === 'waiting-for-approval');
      // Only a plain false counts. With no row, or no meeting begun, nothing has been replaced. A
      // row begun on another device ends this visit as if the attendee had left, not as a refusal.
      const isReplaced = row && this.begun?.isAbout(row) === false;
      this.take(isReplaced ? { name: 'ended' } : { name: 'read', row, waiting });
    });
    return () => {
      isOver = true;
      stop();
    };
  }

  private get isChat() {
    return this.meeting.peek()?.Type === 'chat';
  }

  /**
   * Runs once for a meeting, when it is accepted, even if another call delays its start.
   */
  private track() {
    const point = this.isChat ? 'ExhibitionLiveChat' : 'ExhibitionLiveMeeting';
    processTrackingPoint(point, this.exhibitor.Id, getMyContactId());
  }

  private tellWhoWaits() {
    const title = getMessage('JustLettingYouKnow', 'Just Letting You Know...');
    const box = MessageBox.alert(title, getMessage('StaffWaitForYou', EXPECTED));
    return () => box.hide();
  }

  /**
   * Runs again after each other call, so a chat is shown anew and a call gets a new room.
   */
  private meet() {
    return this.isChat ? this.openChat() : this.openRoom();
  }

  private openChat() {
    const chat = getLiveChat({
      organization: this.exhibitor.Organization ?? '',
      staffId: this.meeting.peek()?.ExhibitorId ?? '',
      conversation: this.meeting.peek()?.Timestamp,
      // A function and not a value, so the open sheet follows the status.
      isOver: () => this.status.value === 'over',
      onEnd: this.leave,
    });
    chat.show();
    return () => chat.hide();
  }

  private openRoom() {
    // Remembered for the timer in `onOver`. If a look finds the row closed within `REASON_MS`, the
    // meeting is null by then, the comparison fails and "over" stands. Otherwise the attendee
    // leaves.
    const meeting = this.meeting.peek();
    const room = openMeetingRoom({
      exhibitionId: this.exhibitor.Id,
      organization: this.exhibitor.Organization ?? '',
      roomToken: meeting?.AttendeeRoomToken,
      onHangupButtonTap: this.leave,
      // The next looks tell that the staff have ended it.
      onOver: () => setTimeout(() => this.meeting.peek() === meeting && this.leave(), REASON_MS),
    });
    // Tells `isElsewhere` that this room is the stand's own. As a stranger's it would count as
    // another call and end the duty that opened it.
    this.room.value = room;
    return () => removeRoom(room);
  }
}
