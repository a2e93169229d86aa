import type { ComponentChild } from 'preact';
import type { Meeting } from '../../data/records/meetings';
import type { Contact } from '../contacts/contacts';
import type { Room } from './Room';

/** In a "webinar" only the presenters are seen. The other two are alike. */
export type RoomType = 'call' | 'interactive' | 'webinar';

/** They are counted down over everything in the room. */
export const LAST_SECONDS = 10;

/** The service may end a room before its owner hears why: so long `onOver` waits for the reason. */
export const REASON_MS = 3000;

/** What a room's owner wants of it. */
export interface RoomSettings {
  /**
   * The token, or how to get it. Meanwhile the attendee sees "Connecting" and can hang up. `cancelled` fires when the
   * room ends; without a token after half a minute it does so by itself.
   */
  roomToken: string | null | undefined | ((cancelled: AbortSignal) => Promise<string | null | undefined>);
  /** For the owner's own use. */
  roomName?: string;
  /** The id of the room's element. */
  itemId?: string;
  roomType?: RoomType;
  roomTitle: string;
  roomSubTitle?: string;
  showParticipantsAsTitle?: boolean;
  /**
   * Until the room's time is up, where that is known: the last ones are counted down over it. It is asked while
   * drawing, and so follows the signals that it reads, as `secondsUntil` does. Closing the room is the owner's part.
   */
  secondsLeft?(): number | undefined;

  /** What the viewing is billed as: one of `quenvoContexts`, or null for none. */
  context?: string | null;
  contextId?: string;
  subContextId?: string;
  additionalInfo?: string;

  /** The contact id of the one whom the attendee is to meet: they read the name until somebody is there. */
  expectedContactId?: string;

  audioOnly?: boolean;
  muteMicOnRoomStart?: boolean;
  muteCameraOnRoomStart?: boolean;
  /** Draws `<RoomButton>`s for a second row. */
  parentButtons?(room: Room): ComponentChild;
  /** Tiles of the meeting hub's contacts open their cards. */
  enableMeetingHub?: boolean;
  roomInvitation?: RoomInvitation;

  /**
   * The room has ended without its owner: by End or Back, by a failure (the attendee has been told), or for another
   * room. Called once, and not for `removeRoom`.
   */
  onHangupButtonTap?(): unknown;
  /** Called in its place, and the attendee isn't told, when the room has ended because no token came in time. */
  onNoToken?(): unknown;
  /** Called in its place when the service has ended it: the room is over, or the attendee goes on on another device. */
  onOver?(isElsewhere?: boolean): unknown;
  onMuteMic?(): unknown;
  onUnmuteMic?(): unknown;
  listeners?: { participantsChange?(room: Room, participants: ListedParticipant[]): unknown };
}

/** Lets those in the room invite others. */
export interface RoomInvitation {
  contactsSource(): Promise<readonly Contact[]>;
  invitedAttendeeRoomId: string;
  type: 'MeetingHubCall' | 'PreScheduledMeeting';
  itemId: string;
  preScheduledMeeting?: Pick<Meeting, 'Id' | 'StartDateTimeUtc' | 'EndDateTimeUtc'>;
}

export interface ListedParticipant {
  sid: string;
  identity: string;
  displayName: string;
  /** Only of those in the attendee list. */
  initials?: string | null;
  photo?: string | null;
}
