import { membersOf, textOf } from '../../../src/core/outsideData';
import type { Account } from '../../EventContent';
import { RELAY_HUB } from '../../hub/Hub';
import type { RunningEvent } from '../../RunningEvent';
import { Refusal } from '../../webServer';
import { peopleFeature } from '../people/peopleFeature';
import { createRoomToken, type Entrant, identityOf } from './roomTokens';
import { Switchboard } from './Switchboard';

const MESSAGES_KEPT = 50;
/** The organiser's rooms have names that begin with what they are for. */
const ROOM_ID = /^[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}$/i;

/** The event's video rooms, and who may enter them. A room is there as soon as somebody enters it by its name. */
export class Rooms {
  readonly switchboard: Switchboard;
  /** What was said to the rooms, such as that somebody declines, the latest last. */
  readonly messages: { groupId: string; content: string }[] = [];
  private readonly admitted: Set<string>;

  constructor(private readonly event: RunningEvent) {
    this.switchboard = new Switchboard(event.sessions);
    this.admitted = event.memory.keep('rooms', { admitted: new Set<string>() }).admitted;
  }

  /** Asks nobody: for the platform's own workers, and the people whom the organiser plays. */
  tokenFor(roomName: string, entrant: Entrant) {
    return createRoomToken({ roomName, identity: identityOf(entrant) });
  }

  /** The name is the one that the attendee has chosen to be seen by, whatever their request or their row says. */
  entrantOf(contactId: string): Entrant {
    return { contactId, name: this.event.stateOf(peopleFeature).nameShown(contactId) };
  }

  /** For an attendee who asks to be let in. */
  tokenOnRequest(roomName: string, { details: { Id } }: Account) {
    if (!this.mayEnter(roomName, Id)) throw new Refusal(403, 'This room belongs to others.');
    return this.tokenFor(roomName, this.entrantOf(Id));
  }

  /** For a row that other attendees can read: it is of no use to them. */
  personalToken(roomName: string, contactId: string) {
    return createRoomToken({ roomName, identity: identityOf(this.entrantOf(contactId)), holder: contactId });
  }

  admit(roomName: string, contactId: string) {
    this.admitted.add(`${contactId} ${roomName}`);
  }

  mayEnter(roomName: string, contactId: string) {
    return this.admitted.has(`${contactId} ${roomName}`);
  }

  /** For a room that has no organiser: whoever names it first has it, and lets nobody else in but these. */
  admitOnly(roomName: string, contactIds: string[]) {
    const admitted = [...this.admitted].flatMap((entry) => (entry.endsWith(` ${roomName}`) ? entry.split(' ')[0] : []));
    const isTaken = admitted.some((contactId) => !contactIds.includes(contactId ?? ''));
    if (!ROOM_ID.test(roomName) || isTaken) throw new Refusal(403, 'This room belongs to others.');
    for (const contactId of contactIds) this.admit(roomName, contactId);
  }

  bySid(roomSid: unknown) {
    return this.switchboard.rooms.find(({ sid }) => sid === roomSid);
  }

  /** Only somebody who is in a room can let others into it. Answers whom. */
  takeInvitation(inviterId: string, invitation: unknown) {
    const { roomSid, contactIds, requestingContact } = membersOf(invitation);
    const room = this.bySid(roomSid);
    if (!room?.members.some(({ identity }) => identity.endsWith(`(${inviterId})`)) || !Array.isArray(contactIds)) {
      throw new Refusal(403, 'Only those in a room invite into it.');
    }
    if (membersOf(requestingContact).contactId !== inviterId) throw new Refusal(403, 'Nobody invites for another.');
    const invited = contactIds.map(textOf);
    for (const contactId of invited) this.admit(room.roomName, contactId);
    return invited;
  }

  /** Everybody is in the group of invitations, but who meets whom, and what about, is not everybody's business. */
  sendInvitation(invited: string[], Data: string) {
    const { hub, content } = this.event;
    const GroupId = `attendeeRoomInvitation_${content.configuration.MobileAppPreferences.EventId}`;
    for (const device of hub.members(GroupId)) {
      if (invited.includes(device.contactId)) device.tell(RELAY_HUB, 'attendeeRoomInvitation', { Data, GroupId });
    }
  }

  takeMessage(groupId: string, message: unknown) {
    this.messages.push({ groupId, content: textOf(membersOf(message).content) });
    if (this.messages.length > MESSAGES_KEPT) this.messages.shift();
  }
}
