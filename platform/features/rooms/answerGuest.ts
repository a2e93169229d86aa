/*
 * Answers the requests of the page on which the organiser plays a guest. The query says who is
 * played and in which room, and the method and path choose between viewing, getting a token and
 * inviting. The guest is not checked for admission as an attendee is: tokens come straight from
 * tokenFor, and invitations admit people without takeInvitation.
 */
import type { Exhibitor } from '../../../src/data/records/exhibitors';
import type { GuestInvitation, GuestView } from '../../../src/guest/GuestView';
import type { DirectoryEntry } from '../../EventContent';
import { guestOf } from '../../event/people/guest';
import type { RunningEvent } from '../../RunningEvent';
import { recordsOf } from '../../recordsOf';
import { Refusal } from '../../webServer';
import type { Rooms } from './Rooms';
import { sidOf } from './roomTokens';

const MEETING_MS = 60 * 60_000;

/** What the guest's page asks. `as` names somebody of the directory to play instead. */
export async function answerGuest(event: RunningEvent, rooms: Rooms, request: Request, path: string) {
  const query = new URL(request.url).searchParams;
  const guest = guestOf(event.content, query.get('as'));
  // A missing and an empty room both lead to the guest's own room, whose name is made from the
  // contact id and so stays the same between requests.
  const roomName = query.get('room') || ownRoomOf(guest);
  switch (`${request.method} ${path}`) {
    case 'GET view':
      return Response.json(viewOf(event, rooms, guest, roomName));
    case 'POST token': {
      // Only the presence of `presenter` counts, whatever its value.
      const entrant = { contactId: guest.ContactId, name: guest.DisplayName, isPresenter: query.has('presenter') };
      return Response.json(rooms.tokenFor(roomName, entrant));
    }
    case 'POST invitation':
      invite(event, rooms, guest, roomName, await request.json());
      return Response.json(true);
    default:
      throw new Refusal(404, 'The guest does no such thing.');
  }
}

const ownRoomOf = ({ ContactId }: DirectoryEntry) => `guest_${ContactId}`;

function viewOf({ content }: RunningEvent, rooms: Rooms, guest: DirectoryEntry, roomName: string): GuestView {
  // Messages are kept for all rooms together, under a group id that ends in the room's sid, so
  // they are picked out by that.
  const said = rooms.messages.filter(({ groupId }) => groupId === `roomMessage_${sidOf(roomName)}`);
  return {
    name: guest.DisplayName,
    photo: guest.PhotoUri,
    attendees: content.accounts.map(({ details: { Id, FirstName, LastName } }) => ({
      id: Id,
      name: `${FirstName} ${LastName}`,
    })),
    messages: said.map(({ content }) => content),
  };
}

/** Who has no stand invites to themselves. */
const standOf = ({ content }: RunningEvent, { ContactId }: DirectoryEntry) =>
  recordsOf<Exhibitor>(content, 'Exhibitors').find(({ Contacts }) => Contacts?.some(({ Id }) => Id === ContactId))
    ?.Id ?? ContactId;

function invite(
  event: RunningEvent,
  rooms: Rooms,
  guest: DirectoryEntry,
  roomName: string,
  { type, contactIds, note, audioOnly }: GuestInvitation,
) {
  const { ContactId, DisplayName, Organization, PhotoUri } = guest;
  // Now and one hour later, as ISO strings in UTC.
  const [StartDateTimeUtc, EndDateTimeUtc] = [0, MEETING_MS].map((later) => new Date(Date.now() + later).toISOString());
  // What differs between the types of invitation. All three are built, and only the one for `type`
  // is spread into the invitation, last.
  const ofType = {
    MeetingHubCall: { itemId: ContactId, audioOnly },
    PreScheduledMeeting: { itemId: roomName, preScheduledMeeting: { Id: roomName, StartDateTimeUtc, EndDateTimeUtc } },
    Exhibition: { itemId: standOf(event, guest), exhibitor: { organization: Organization } },
  };
  const invitation = {
    type,
    contactIds,
    note,
    roomSid: sidOf(roomName),
    requestingContact: {
      contactId: ContactId,
      displayName: DisplayName,
      organization: Organization,
      photoUri: PhotoUri,
    },
    invitedAttendeeRoomId: roomName,
    ...ofType[type],
  };
  // Admits before sending, so that somebody who accepts at once is already let in.
  for (const contactId of contactIds) rooms.admit(roomName, contactId);
  rooms.sendInvitation(contactIds, JSON.stringify(invitation));
}
