import { signal } from '@preact/signals';
import { getMessage } from '../../../../core/app';
import { getMyContactId } from '../../../../core/attendee';
import type { HubMessage } from '../../../../core/hub/hubEvents';
import { follow, send } from '../../../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../../../core/log';
import * as MessageBox from '../../../../core/MessageBox';
import { repeat } from '../../../../core/waiting/repeat';
import { tellFailure } from '../../../../core/waiting/underMask';
import { processTrackingPoint } from '../../../../data/collectors/TrackingPointsCollector';
import { presentations } from '../../../../data/programme/presentations';
import type { Room } from '../../../../subjects/rooms/Room';
import { REASON_MS } from '../../../../subjects/rooms/RoomSettings';
import { getRoom, removeRoom } from '../../../../subjects/rooms/TwilioRoomHelper';
import { RaisedHand } from '../../../../subjects/roomTools/RaisedHand';
import { hasBegun, hasEnded, type ListedPresentation } from '../ListedPresentation';
import { askForRoom, type Participant, raiseHand, readHostAndMe, readMe } from '../PresentationTables';
import { hasFilledUp } from '../seats';
import { Attendance } from './Attendance';
import { openPresentationRoom, roomTypeOf } from './openPresentationRoom';
import { type Phase, phaseAfter } from './phaseAfter';

const LOOK_MS = 1000;

/** The attendee is in one presentation at a time, whichever cards they join from. */
let latest: Visit | undefined;

/** One visit to a live presentation: from the tap on Join until the attendee is back at the list. */
export class Visit {
  readonly presentation;
  readonly hand;
  /** False while the platform doesn't know that the attendee waits. */
  readonly isExpected = signal(false);
  private readonly id: string;
  private phase: Phase = 'not-started';
  private attendance: Attendance | undefined;
  /** The attendee's row, as it was when it last changed. */
  private me: Participant | null = null;
  private room: Room | undefined;
  private roomToken: string | undefined;
  private looking: Promise<void> | undefined;
  private isOver = false;
  private readonly endings: (() => void)[] = [];

  constructor(
    joined: ListedPresentation,
    private readonly onEnded: () => unknown,
  ) {
    this.id = joined.Id;
    this.presentation = signal(joined);
    this.hand = handIn(joined.Id);
    latest?.end();
    latest = this;
    this.begin().catch((error) => this.fail(error));
  }

  /** By the attendee, by the presenting side, or because it failed. */
  end() {
    if (this.isOver) return;
    this.isOver = true;
    for (const end of this.endings) end();
    removeRoom(this.room);
    if (this.me?.Status === 'removed') this.attendance?.endAsRemoved();
    else this.attendance?.end();
    this.onEnded();
  }

  private async begin() {
    const isTooLate = await hasFilledUp(this.id);
    if (this.isOver) return;
    if (isTooLate) return this.turnAway(getMessage('LastSeatIsTaken', 'Somebody has just taken the last seat.'));
    this.attendance = new Attendance(this.id);
    await this.enter();
    if (this.isOver) return;
    this.track('JoinedExhibitionPresentation');
    this.endings.push(
      presentations.subscribe((listed) => this.change(listed.find(({ Id }) => Id === this.id))),
      this.followPresenter(),
      repeat('Looking for the presenter', LOOK_MS, () => this.look()),
    );
  }

  private async enter() {
    this.isExpected.value = false;
    await this.attendance?.enter();
    this.isExpected.value = true;
  }

  private followPresenter() {
    const isMe = (contactId: string) => contactId === getMyContactId();
    const endings = [
      follow({
        on: {
          exhibitionPresentationUpdated: (news) => news.RowKey === this.id && this.change(changesIn(news)),
          // The timers of a hidden page are slow.
          exhibitionPresentationHostJoined: () => this.look(),
          muteContactUpdate: ({ ContactId }) => isMe(ContactId) && this.room?.muteMic(),
          lowerHandForPresentation: ({ Contacts }) => Contacts.some(isMe) && this.hand.lower(),
        },
      }),
      follow({ groupId: this.id }),
    ];
    return () => {
      for (const end of endings) end();
    };
  }

  /** A presentation that takes longer than planned drops out of the list, and goes on. */
  private change(changes: Partial<ListedPresentation> = {}) {
    const presentation = { ...this.presentation.peek(), ...changes };
    this.presentation.value = presentation;
    this.room?.roomTypeChanged(roomTypeOf(presentation));
  }

  /** One at a time, whoever asks for it. */
  private look() {
    this.looking ??= this.lookOnce().finally(() => {
      this.looking = undefined;
    });
    return this.looking;
  }

  private async lookOnce() {
    const { hostId, me } = await readHostAndMe(this.id);
    if (this.isOver) return;
    if (!me || me.Status === 'offline') return this.enterAnew();
    if (this.attendance?.isReplacedIn(me)) return this.giveWay();
    // The key to the room and the like: the row's time tells that something has been written.
    if (me.Timestamp !== this.me?.Timestamp) this.me = await this.hand.compare(readMe(this.id));
    if (this.isOver || !this.me) return;
    const presentation = this.presentation.peek();
    const isOver = hasEnded(presentation) || !presentations.peek().some(({ Id }) => Id === this.id);
    const sight = { hasBegun: hasBegun(presentation), isOver, isHostThere: hostId !== undefined, me: this.me };
    await this.enterPhase(phaseAfter(this.phase, sight), this.me.RoomToken, hostId);
  }

  /** The attendee has left on another device. The key to the room went with it. */
  private async enterAnew() {
    this.phase = 'not-started';
    await this.enter();
  }

  private async enterPhase(phase: Phase, roomToken: string | undefined, hostId: string | undefined) {
    // A question that is lost leaves the phase as it is, and is put again.
    if (phase === 'joining' && this.phase !== phase) await askForRoom(this.id);
    this.phase = phase;
    if (phase === 'ended') this.tellEnd();
    if (phase === 'in-room' && roomToken !== this.roomToken) this.openRoom(roomToken, hostId);
  }

  /** Who is in another room stays there, and comes after it. */
  private openRoom(roomToken: string | undefined, hostId: string | undefined) {
    const open = getRoom();
    if (open && open !== this.room) return;
    this.track('ViewExhibitionPresentation');
    removeRoom(this.room);
    this.roomToken = roomToken;
    this.room = openPresentationRoom(this, {
      roomToken,
      expectedContactId: hostId,
      onHangupButtonTap: () => this.end(),
      onOver: () => this.awaitReason(),
    });
  }

  /** The next looks tell that the presentation is over. If it goes on, the attendee came in on another device. */
  private awaitReason() {
    const { roomToken } = this;
    const timer = setTimeout(() => {
      if (this.phase === 'in-room' && this.roomToken === roomToken) this.giveWay();
    }, REASON_MS);
    this.endings.push(() => clearTimeout(timer));
  }

  private giveWay() {
    this.attendance?.stop();
    this.attendance = undefined;
    this.end();
  }

  private tellEnd() {
    const isSentOut = this.me?.Status === 'removed';
    this.turnAway(
      isSentOut
        ? getMessage('RemovedFromPresentation', 'The presenter has taken you out of this presentation.')
        : getMessage('SessionEnded', 'This session has ended'),
    );
  }

  private turnAway(text: string) {
    this.end();
    MessageBox.alert(getMessage('LivePresentation', 'Live Presentation'), text);
  }

  private fail(error: unknown) {
    if (this.isOver) return logFailure('Joining a presentation', error);
    this.end();
    const text = getMessage('UnableToJoinPresentation', 'You could not join the presentation. Please try again.');
    tellFailure({ what: 'Joining a presentation', text }, error);
  }

  private track(point: string) {
    const { Id, ExhibitionId, Organization, Topic } = this.presentation.peek();
    processTrackingPoint(point, ExhibitionId, Id, { organization: Organization, topic: Topic });
  }
}

const handIn = (groupId: string) =>
  new RaisedHand({
    send: (isHandRaised) =>
      send('presentationParticipantHandRaised', { contactId: getMyContactId(), groupId, isHandRaised }),
    write: (isHandRaised) => raiseHand(groupId, isHandRaised),
  });

const CHANGING = [
  'Topic',
  'Format',
  'StartDateTimeUtc',
  'EndDateTimeUtc',
  'EnableRaiseHand',
  'EnableLiveQuestion',
  'EnableForumAndChat',
] as const;

/** What the message leaves out stays as it is. */
const changesIn = (message: HubMessage<'exhibitionPresentationUpdated'>): Partial<ListedPresentation> =>
  Object.fromEntries(CHANGING.flatMap((name) => (message[name] === undefined ? [] : [[name, message[name]]])));
