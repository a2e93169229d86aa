/*
 * Carries a meeting from proposal to agreement, refusal or cancellation, as fields of the
 * connection between two attendees. `update` takes the stored connection, lets `changeOf` judge
 * what was asked against the present status, and stores just the fields that come back. Once a
 * meeting is accepted, both are admitted to a room that bears the connection's id. `agree` reaches
 * the same state without the negotiation, and `entryOf` turns a connection into an entry for one
 * person's agenda.
 */
import { membersOf, textOf } from '../../../src/core/outsideData';
import { instantOf } from '../../../src/core/time/wallClock';
import type { MeetingHubConnection } from '../../../src/data/records/meetings';
import { EventCalendar } from '../../event/EventCalendar';
import { idOf } from '../../event/ids';
import type { Publication } from '../../publication/Publication';
import { Refusal } from '../../webServer';
import type { Rooms } from '../rooms/Rooms';
import type { Connections } from './Connections';

type Change = Partial<MeetingHubConnection>;

/** The meetings on which attendees agree. Each is a part of the connection between the two. */
export class ScheduledMeetings {
  constructor(
    private readonly connections: Connections,
    private readonly rooms: Rooms,
    private readonly publication: Publication,
  ) {}

  /** One of the two proposes, answers, calls off, or comes. What they may not change stays as it is. */
  update(record: unknown, contactId: string): MeetingHubConnection {
    const known = this.connections.find(record, contactId);
    // The connection itself must be accepted first; its status is separate from that of the
    // meeting.
    if (known.connectionStatus !== 'Accepted') throw new Refusal(403, 'Only those who are connected meet.');
    // `changeOf` throws on a step that doesn't fit, so in that case nothing is stored and no room
    // is opened.
    const changed = this.connections.change(known, changeOf(known, membersOf(record), contactId));
    // Also runs when an agreed meeting is updated again, so both are then admitted once more.
    if (changed.scheduledMeetingStatus === 'Accepted') this.openRoom(changed);
    return changed;
  }

  /** Their room is named by the connection. */
  private openRoom({ connectionId, fromContactId, toContactId }: MeetingHubConnection) {
    for (const contactId of [fromContactId, toContactId]) this.rooms.admit(connectionId, contactId);
  }

  /** As if the two had agreed on it. */
  agree(connection: MeetingHubConnection, scheduledMeetingDateTime: string, scheduledMeetingEndDateTime: string) {
    // Skips the checks of `update`: the caller answers for the connection being accepted and for
    // the times being in order.
    this.openRoom(connection);
    return this.connections.change(connection, {
      scheduledMeetingDateTime,
      scheduledMeetingEndDateTime,
      scheduledMeetingStatus: 'Accepted',
      scheduledMeetingLiveStatus: 'None',
    });
  }

  /** What stands of it in the agendas of the two: the entry that was there, or a new one. */
  entryOf(connection: MeetingHubConnection, contactId: string, earlier: object | undefined) {
    const { connectionId, fromContactId, toContactId } = connection;
    // The entry shows the other person, so the two attendees get different entries from the same
    // connection.
    const other = fromContactId === contactId ? toContactId : fromContactId;
    const [start, end] = [connection.scheduledMeetingDateTime, connection.scheduledMeetingEndDateTime].map(instantOf);
    const times = new EventCalendar(Date.now()).span(start ?? 0, end ?? 0);
    const { StartDateTimeUtc, EndDateTimeUtc } = times;
    // An earlier entry keeps its remaining fields; the times are spread after it and therefore
    // replace the old ones, both at the top and in `MeetingDetails`.
    const entry = earlier ?? this.newEntry(connectionId, other);
    return {
      ...entry,
      ...times,
      ScheduledMeetingStartDateTimeUtc: StartDateTimeUtc,
      ScheduledMeetingEndDateTimeUtc: EndDateTimeUtc,
      MeetingDetails: { ...membersOf(membersOf(entry).MeetingDetails), StartDateTimeUtc, EndDateTimeUtc },
    };
  }

  private newEntry(connectionId: string, contactId: string) {
    // Somebody missing from the published attendees still gets an entry, with an empty name and no
    // photo.
    const person = this.publication.attendees.find(({ ContactId }) => ContactId === contactId);
    // The id is derived from the connection, so an entry made anew for the same meeting has the
    // same id as before.
    return {
      Id: idOf(`my agenda ${connectionId}`),
      AgendaType: 'Meeting',
      Sort: 0,
      Name: person?.DisplayName ?? '',
      IsMeetingHubScheduledMeeting: true,
      MeetingDetails: {
        ...person,
        Name: person?.DisplayName ?? '',
        Details: person?.Organization ?? '',
        Photo: person?.PhotoUri ?? null,
        MeetingId: connectionId,
        ContactId: contactId,
        Exhibitor: false,
      },
    };
  }
}

/**
 * Judges a step by who asks and by the stored status. If Ann asked to connect with Ben, Ann's
 * proposal is `FromContactRequesting` and Ben's is `ToContactRequesting`; for Ben, `mine` and
 * `theirs` are the other way round.
 */
function changeOf(known: MeetingHubConnection, asked: Change, contactId: string): Change {
  const [mine, theirs] =
    known.fromContactId === contactId
      ? (['FromContactRequesting', 'ToContactRequesting'] as const)
      : (['ToContactRequesting', 'FromContactRequesting'] as const);
  const { scheduledMeetingStatus: status } = asked;
  const isAgreed = known.scheduledMeetingStatus === 'Accepted';
  // Possible as long as nothing is agreed: after a refusal or a cancellation, or as a
  // counterproposal, which turns the other's request into one's own.
  if (status === mine && !isAgreed) return proposed(asked, mine);
  // Must come before the next case: the meeting is agreed already, so this is about its live state
  // and leaves the times alone.
  if (status === 'Accepted' && isAgreed) return startOf(asked);
  // Just the other's proposal can be accepted. The times were stored with that proposal, so they
  // are not taken from the one who accepts.
  if (status === 'Accepted' && known.scheduledMeetingStatus === theirs) {
    return { scheduledMeetingStatus: status, scheduledMeetingLiveStatus: 'None' };
  }
  if (status === 'Declined' && known.scheduledMeetingStatus === theirs) return { scheduledMeetingStatus: status };
  // Either of the two can call off an agreed meeting, but a mere proposal can be withdrawn by its
  // sender alone. The live status becomes Cancelled in the first case and None in the second.
  if (status === 'Cancelled' && (isAgreed || known.scheduledMeetingStatus === mine)) {
    return { scheduledMeetingStatus: status, scheduledMeetingLiveStatus: isAgreed ? 'Cancelled' : 'None' };
  }
  // Reached when the sender's view is out of date, for instance on accepting a proposal that was
  // withdrawn a moment before.
  throw new Refusal(409, 'The meeting has changed meanwhile.');
}

/**
 * Writes the times twice, as requested and as scheduled, so that accepting later needs to change
 * no more than the status.
 */
function proposed(asked: Change, scheduledMeetingStatus: MeetingHubConnection['scheduledMeetingStatus']): Change {
  const start = textOf(asked.requestedScheduledMeetingDateTime);
  const end = textOf(asked.requestedScheduledMeetingEndDateTime);
  // Turned round with `!` so that a time that comes out as NaN is refused too, since any
  // comparison with NaN is false. Equal times are refused as well.
  if (!(instantOf(start) < instantOf(end))) throw new Refusal(400, 'A meeting begins before it ends.');
  return {
    scheduledMeetingStatus,
    scheduledMeetingLiveStatus: 'None',
    requestedScheduledMeetingDateTime: start,
    requestedScheduledMeetingEndDateTime: end,
    scheduledMeetingDateTime: start,
    scheduledMeetingEndDateTime: end,
  };
}

/**
 * Picks out the four fields that may change once a meeting is agreed; new times sent along with
 * them are dropped.
 */
const startOf = ({ scheduledMeetingLiveStatus, callStatus, videoCallStatus, isVideoCall }: Change): Change => ({
  scheduledMeetingLiveStatus,
  callStatus,
  videoCallStatus,
  isVideoCall,
});
