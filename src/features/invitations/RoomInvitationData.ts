/*
 * Turns the unknown data of an invitation into an object of fixed shape, or into null if the
 * attendee isn't among those invited. Each field is built anew from a checked value, so nothing
 * else from the sender gets through.
 */
import { membersOf, textOf, webAddressOf } from '../../core/outsideData';

/**
 * Derived from the function below, so a field added there is part of the type at once.
 */
export type RoomInvitationData = NonNullable<ReturnType<typeof invitationFor>>;

const LONGEST_TEXT = 1000;
/**
 * Applied to texts meant for display, so that a huge one can't flood the notice; ids and times are
 * not cut, as a shortened one would match nothing.
 */
const shortText = (value: unknown) => textOf(value).slice(0, LONGEST_TEXT);

/** What another attendee sent, in a form that can be relied on. Null when it is not for this attendee. */
export function invitationFor(contactId: string, data: unknown) {
  const sent = membersOf(data);
  // The array test must come first: texts have `includes` too, and would match on a mere part of
  // an id.
  if (!Array.isArray(sent.contactIds) || !sent.contactIds.includes(contactId)) return null;
  const inviter = membersOf(sent.requestingContact);
  const meeting = membersOf(sent.preScheduledMeeting);
  return {
    type: textOf(sent.type),
    itemId: textOf(sent.itemId),
    note: shortText(sent.note),
    roomSid: textOf(sent.roomSid),
    requestingContact: {
      contactId: textOf(inviter.contactId),
      displayName: shortText(inviter.displayName),
      organization: shortText(inviter.organization),
      photoUri: webAddressOf(inviter.photoUri),
    },
    invitedAttendeeRoomId: textOf(sent.invitedAttendeeRoomId),
    audioOnly: sent.audioOnly === true,
    preScheduledMeeting: {
      Id: textOf(meeting.Id),
      StartDateTimeUtc: textOf(meeting.StartDateTimeUtc),
      EndDateTimeUtc: textOf(meeting.EndDateTimeUtc),
    },
    exhibitor: { organization: shortText(membersOf(sent.exhibitor).organization) },
  };
}
