/*
 * Carries out the attendee's answer to an invitation: joins the call in the way its type asks for,
 * or tells the room that the attendee declined. A call at a stand opens a meeting room and is then
 * watched for its end, a scheduled meeting goes straight to its helper, and a call of the meeting
 * hub first needs the inviter among the contacts. `inviterOf` gives the inviter as a person, for
 * the notice as well as for messages here.
 */
import { getMessage } from '../../core/app';
import { send } from '../../core/hub/VirtualAttendeeConnectionHelper';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import { carryOut } from '../../core/waiting/duties';
import { repeat } from '../../core/waiting/repeat';
import { tellFailure } from '../../core/waiting/underMask';
import type { Person } from '../../data/records/people';
import { findContact } from '../../subjects/contacts/contacts';
import { underOwnName } from '../../subjects/contacts/underOwnName';
import { type BegunMeeting, beginMeeting } from '../../subjects/exhibitionMeetings/beginMeeting';
import {
  awaitToken,
  exhibitionMeetings,
  myMeetingAt,
  requestToken,
} from '../../subjects/exhibitionMeetings/exhibitionMeetings';
import { openMeetingRoom, tellCallEnded } from '../../subjects/exhibitionMeetings/openMeetingRoom';
import { joinCall } from '../../subjects/meetings/joinCall';
import { joinMeeting } from '../../subjects/meetings/PreScheduledMeetingHelper';
import { getMyAppearance, nameOf } from '../../subjects/people/appearance';
import type { Room } from '../../subjects/rooms/Room';
import { escapeHtml } from '../../ui/Markup';
import type { RoomInvitationData } from './RoomInvitationData';

/**
 * The whole claimed name goes into `FirstName`, as the invitation doesn't split it. `underOwnName`
 * then puts the attendee's stored name in its place where there is one.
 */
export function inviterOf({ requestingContact }: RoomInvitationData): Person {
  const { contactId, displayName, organization, photoUri } = requestingContact;
  return underOwnName({ Id: contactId, FirstName: displayName, Organization: organization, Photo: photoUri });
}

/**
 * An invitation of another type does nothing. The call of the meeting hub goes on in the
 * background, since its promise isn't awaited.
 */
export function acceptInvitation(invitation: RoomInvitationData) {
  if (invitation.type === 'Exhibition') acceptExhibitionInvitation(invitation);
  if (invitation.type === 'PreScheduledMeeting') joinMeeting(invitation.preScheduledMeeting);
  if (invitation.type === 'MeetingHubCall') acceptMeetingHubCallInvitation(invitation);
}

const LOOK_MS = 1000;

/** The meeting is running at the stand: nobody there has to accept the attendee any more. */
function acceptExhibitionInvitation({ itemId, roomSid, exhibitor: { organization } }: RoomInvitationData) {
  const tellEnd = () => tellCallEnded(organization);
  // Empty until `roomToken` has begun the meeting; `look` needs it to tell this meeting's row from
  // another.
  let begun: BegunMeeting | undefined;
  const room = openMeetingRoom({
    exhibitionId: itemId,
    organization,
    async roomToken(cancelled) {
      begun = await beginMeeting(itemId, 'accepted', 'video');
      // The attendee may have given up while the meeting was being begun. Stopping here keeps a
      // token from being requested for a room nobody will enter.
      cancelled.throwIfAborted();
      await requestToken(itemId, roomSid);
      return awaitToken(itemId, cancelled);
    },
    // When the call goes on elsewhere, it hasn't ended for the attendee, so nothing is told.
    onOver: (isElsewhere) => isElsewhere || tellEnd(),
  });
  /** The staff may end the call for this attendee only, and the room goes on. */
  async function look() {
    const row = await exhibitionMeetings().get(myMeetingAt(itemId));
    // A closed row alone isn't enough: it must also be about the meeting begun here, or the call
    // could be ended by the row of a different one.
    if (row?.Status === 'closed' && begun?.isAbout(row)) room.hangUp(tellEnd);
  }
  // The row is looked at once a second, and only while the room is connected.
  carryOut({
    while: () => room.phase.value === 'connected',
    run: () => repeat('Following a call at a stand', LOOK_MS, look),
  });
}

/** Only the meeting hub's contacts call each other. */
async function acceptMeetingHubCallInvitation(invitation: RoomInvitationData) {
  // The inviter's id comes with the invitation, so it is looked up among the contacts before
  // anything is joined. Without a match the attendee gets a message and no call is opened.
  if (await findContact(invitation.requestingContact.contactId)) return joinOthers(invitation);
  const text = getMessage('UnableToMakeConnection', 'Unable to make Connection');
  tellFailure({ what: 'Joining a call', text }, 'The inviter is not in the meeting hub');
}

/** A guest has nobody to wait for: the call is over when the others have gone, which may be before the guest comes. */
function joinOthers(invitation: RoomInvitationData) {
  const { invitedAttendeeRoomId: roomId, audioOnly } = invitation;
  // Remembers whether anybody else was ever present, which separates a call that ended from one
  // that was over before the guest came.
  let hasMet = false;
  joinCall({ roomId, audioOnly, listeners: { participantsChange } });

  // Runs at each change of those present. An empty room is hung up in both cases, but the message
  // that the inviter has left appears only if nobody was met; after a real conversation it would
  // be needless.
  function participantsChange(room: Room, present: readonly unknown[]) {
    if (present.length > 0) hasMet = true;
    else if (room.hangUp() && !hasMet) {
      const text = `${nameOf(inviterOf(invitation))} ${getMessage('HasLeftTheCall', 'has left')}`;
      // The name may be the one the inviter sent, so it is escaped before it goes into the message
      // box.
      MessageBox.alert(null, escapeHtml(text));
    }
  }
}

/**
 * Goes to the group of the room, so those waiting there learn of it. The texts are made here and
 * so are in the language of the one who declines.
 */
export async function sendDeclinedMessage({ type, roomSid }: RoomInvitationData) {
  const me = getMyAppearance();
  const displayName = nameOf(me);
  const data = JSON.stringify({
    title:
      type === 'MeetingHubCall'
        ? getMessage('GroupCallDeclined', 'Group Call Declined')
        : getMessage('MeetingDeclined', 'Meeting Declined'),
    content: `${displayName} ${getMessage('DeclinedToJoin', 'Declined to join')}`,
    status: 'Declined',
    type,
    contact: { displayName, organization: me.Organization, photoUri: me.Photo },
  });
  try {
    await send('roomMessage', { groupId: `roomMessage_${roomSid}`, data });
  } catch (error) {
    // The caller doesn't await this function, so a failed sending is caught and logged here;
    // otherwise it would end as an unhandled rejection.
    logFailure('Declining an invitation', error);
  }
}
