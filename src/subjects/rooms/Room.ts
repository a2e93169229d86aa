import { computed, effect, signal, untracked } from '@preact/signals';
import { type ComponentChild, h } from 'preact';
import { getMessage } from '../../core/app';
import { follow } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../core/log';
import { tellFailure } from '../../core/waiting/underMask';
import { QuenvoCollector } from '../../data/collectors/QuenvoCollector';
import { CoveringPlace } from '../../navigation/Place';
import type { Sheet } from '../../ui/layers/Sheet';
import { Sound } from '../streams/Sound';
import { connect } from '../video/connect';
import type { VideoRoom } from '../video/VideoRoom';
import { getDisplayInfo } from './identity';
import { Invitations } from './invite/Invitations';
import { Loudspeaker } from './model/Loudspeaker';
import { OwnMedia } from './model/OwnMedia';
import { People } from './model/People';
import { RoomMessages } from './model/RoomMessages';
import type { RoomSettings, RoomType } from './RoomSettings';
import { getTwilioRoomPopup } from './view/getTwilioRoomPopup';
import { RoomView } from './view/RoomView';

/** For the token, and again for the connection. */
const GIVE_UP_MS = 30_000;

/** One visit to a video room, from "Connecting" to its end. `openRoom` makes it. */
export class Room {
  readonly phase = signal<'connecting' | 'connected' | 'closed'>('connecting');
  readonly room = signal<VideoRoom | null>(null);
  readonly roomType = signal<RoomType | undefined>(undefined);
  readonly hasCamera = computed(() => !this.roomSettings.audioOnly && this.roomType.value !== 'webinar');
  readonly isMicDisabled = signal(false);
  /** What the owner has laid over the room. */
  readonly floating = signal<readonly (() => ComponentChild)[]>([]);
  readonly own: OwnMedia;
  readonly people: People;
  readonly loudspeaker = new Loudspeaker();
  readonly messages = new RoomMessages();
  readonly invitations: Invitations | undefined;
  /** Pages that are pushed here lie over the room, which goes on. */
  readonly place: CoveringPlace;
  private tool: Sheet | undefined;
  private readonly ending = new AbortController();
  /** Fires when the room ends, in whichever way: whatever belongs to it goes then. */
  readonly ended = this.ending.signal;
  private giveUp: ReturnType<typeof setTimeout> | undefined;

  constructor(readonly roomSettings: RoomSettings) {
    const { roomType, roomInvitation, enableMeetingHub } = roomSettings;
    this.roomType.value = roomType;
    this.own = new OwnMedia(roomSettings, this.messages);
    this.people = new People(this.room, enableMeetingHub);
    this.invitations = roomInvitation && new Invitations(this, roomInvitation);
    this.place = new CoveringPlace(() => h(RoomView, { room: this }));
    const [page] = this.place.stack.pages.peek();
    if (page) page.mayLeave = () => this.hangUp();
    window.addEventListener('pagehide', () => this.hangUp(), { signal: this.ended });
    this.atEnd(new Sound({ isConversation: true }).begin());
    // Not at once: the owner holds the room before anything happens to it.
    queueMicrotask(() => this.startRoom().catch((error) => this.fail(error)));
  }

  /** Ends the room and tells its owner. Answers whether it was open. */
  hangUp(tellOwner = this.roomSettings.onHangupButtonTap) {
    if (this.ended.aborted) return false;
    this.dispose();
    tell(() => tellOwner?.());
    return true;
  }

  /** In a webinar only the presenters are. Components that call this while drawing follow it. */
  isSeen = (participant: { identity: string }) =>
    this.roomType.value !== 'webinar' || getDisplayInfo(participant).isPresenter;

  /** For the host. Whoever is speaking would go on unheard. */
  muteMic = () => {
    if (!this.own.micMuted.peek()) this.messages.show({ content: getMessage('YouAreMuted', 'You have been muted') });
    this.own.muteMic();
  };
  unmuteMic = () => this.own.unmuteMic();

  /** The attendee's button only: the owner can still mute. */
  disableMic() {
    this.isMicDisabled.value = true;
  }

  enableMic() {
    this.isMicDisabled.value = false;
  }

  /** Nobody is seen or heard in the other kind of room without asking for it. */
  roomTypeChanged(roomType: RoomType) {
    if ([undefined, roomType].includes(this.roomType.peek())) return;
    this.roomType.value = roomType;
    if (this.phase.peek() === 'connected') this.own.fallSilent();
  }

  /** Draws something over the tiles, such as a countdown. Returns the function that takes it away. */
  add(draw: () => ComponentChild) {
    this.floating.value = [...this.floating.peek(), draw];
    return () => {
      this.floating.value = this.floating.peek().filter((other) => other !== draw);
    };
  }

  /** Opens a whole tool over the room, such as a poll, in place of the one before. It closes with the room. */
  showTool(title: string, draw: () => ComponentChild) {
    this.tool?.hide();
    this.tool = getTwilioRoomPopup(title, draw);
    this.tool.show();
  }

  dispose() {
    if (this.ended.aborted) return;
    this.phase.value = 'closed';
    this.own.dispose();
    this.ending.abort();
    clearTimeout(this.giveUp);
    this.messages.dispose();
    this.invitations?.dispose();
    this.tool?.destroy();
    this.place.close();
  }

  private async startRoom() {
    if (this.ended.aborted) return;
    const { roomToken, onNoToken } = this.roomSettings;
    this.waitAtMost('No token came', onNoToken);
    const token = typeof roomToken === 'function' ? await roomToken(this.ended) : roomToken;
    if (this.ended.aborted) return;
    if (!token) throw new Error('No token');
    this.waitAtMost('The service does not answer');
    this.loudspeaker.start();
    const room = await connect(token);
    if (this.ended.aborted) return room.disconnect();
    clearTimeout(this.giveUp);
    this.atEnd(() => room.disconnect());
    this.enter(room);
  }

  private enter(room: VideoRoom) {
    this.room.value = room;
    this.phase.value = 'connected';
    this.startCollector();
    this.own.start(room, this.hasCamera.peek());
    this.atEnd(
      follow({ groupId: `roomMessage_${room.sid}`, on: { roomMessage: ({ Data }) => this.messages.hear(Data) } }),
    );
    this.atEnd(effect(() => this.followState(room)));
    this.atEnd(
      this.people.onChange((listed) => tell(() => this.roomSettings.listeners?.participantsChange?.(this, listed))),
    );
  }

  private followState({ state }: VideoRoom) {
    const { onOver } = this.roomSettings;
    if (state.value === 'ended') untracked(() => this.hangUp(onOver));
    if (state.value === 'replaced') untracked(() => this.hangUp(onOver && (() => onOver(true))));
    if (state.value === 'lost') untracked(() => this.fail(new Error('The connection is lost')));
  }

  private startCollector() {
    const { context, contextId, subContextId, additionalInfo } = this.roomSettings;
    if (context === null) return;
    const collector = new QuenvoCollector({ context, contextId, subContextId, additionalInfo });
    collector.startBilling();
    this.atEnd(() => collector.endBilling());
  }

  private waitAtMost(reason: string, tellOwner?: () => unknown) {
    clearTimeout(this.giveUp);
    this.giveUp = setTimeout(() => {
      if (!tellOwner) return this.fail(new Error(reason));
      logFailure('error while starting the room', reason);
      this.hangUp(tellOwner);
    }, GIVE_UP_MS);
  }

  private fail(error: unknown) {
    const text = getMessage('UnableToMakeConnection', 'Unable to make Connection');
    if (this.hangUp()) tellFailure({ what: 'error while starting the room', text }, error);
  }

  /** One that fails doesn't stop the others. */
  private atEnd(end: () => void) {
    if (this.ended.aborted) end();
    else this.ended.addEventListener('abort', end);
  }
}

/** What fails in the owner's hands is not the room's failure. */
async function tell(owner: () => unknown) {
  try {
    await owner();
  } catch (error) {
    logFailure("Telling a room's owner", error);
  }
}
