/*
 * Holds the connections between attendees and decides who may make, accept or delete them. A
 * request goes through `update`, which either creates a connection or looks up the known one, and
 * in both cases hands back the stored record. From what the attendee sends, just a few named
 * fields are used. Changes replace the record in a map from the event's memory, so a record
 * fetched earlier doesn't follow them.
 */
import { membersOf, textOf } from '../../../src/core/outsideData';
import type { MeetingHubConnection } from '../../../src/data/records/meetings';
import type { EventContent } from '../../EventContent';
import type { Memory } from '../../Memory';
import { Refusal } from '../../webServer';
import { ScanPace } from './contacts/ScanPace';
import { firstConnections, NO_MEETING } from './firstConnections';

/** The event's connections. Each is between two attendees, and only they can read or change it. */
export class Connections {
  private readonly all: Map<string, MeetingHubConnection>;
  private readonly scans = new ScanPace();

  constructor(
    private readonly content: EventContent,
    memory: Memory,
  ) {
    this.all = memory.keep('connections', { all: firstConnections(content) }).all;
  }

  of = (contactId: string) => [...this.all.values()].filter((connection) => isOneOf(connection, contactId));

  between = (one: string, other: string) => this.of(one).find((connection) => isOneOf(connection, other));

  /** The record that the attendee means, as it stands here. */
  find(record: unknown, contactId: string): MeetingHubConnection {
    // Just the id is taken from the attendee's record; everything else comes from the stored one.
    const known = this.all.get(textOf(membersOf(record).connectionId));
    // An unknown id and somebody else's connection give the same answer, so the reply doesn't
    // reveal which ids exist.
    if (!known || !isOneOf(known, contactId)) throw new Refusal(404, 'This attendee has no such connection.');
    return known;
  }

  /** What an attendee sends: a new connection, or one that they accept. */
  update(record: unknown, contactId: string): MeetingHubConnection {
    const { connectionId, connectionStatus } = membersOf(record);
    if (!connectionId) return this.create(record, contactId);
    const known = this.find(record, contactId);
    // Nothing but a first acceptance changes anything here. Accepting twice, or sending another
    // status, returns the record as it stands.
    if (connectionStatus !== 'Accepted' || known.connectionStatus === 'Accepted') return known;
    // The one who asked is in `fromContactId`, so the acceptance has to come from the other side.
    if (known.toContactId !== contactId) throw new Refusal(403, 'Nobody accepts their own request.');
    return this.change(known, { connectionStatus });
  }

  /** For what the platform has checked. */
  change(connection: MeetingHubConnection, change: Partial<MeetingHubConnection>): MeetingHubConnection {
    // Makes a new object; callers have to go on with the one returned, since theirs keeps the old
    // values.
    const changed = { ...connection, ...change };
    this.all.set(changed.connectionId, changed);
    return changed;
  }

  delete(record: unknown, contactId: string) {
    // Either of the two may delete, and `find` refuses everybody else before anything is removed.
    this.all.delete(this.find(record, contactId).connectionId);
  }

  /**
   * The sender must be the one asking, and the other must be somebody else who attends the event.
   */
  private create(record: unknown, contactId: string) {
    const { fromContactId, toContactId, isAttendeeAppScan } = membersOf(record);
    if (fromContactId !== contactId) throw new Refusal(403, 'Nobody asks for another.');
    if (!textOf(toContactId) || toContactId === contactId) throw new Refusal(400, 'It takes two.');
    const isScan = isAttendeeAppScan === true;
    const known = this.between(contactId, textOf(toContactId));
    // Both may ask in the same second: the first request stands, and no scan answers it.
    if (known) return known;
    if (!this.content.attendees.some(({ ContactId }) => ContactId === toContactId))
      throw new Refusal(404, 'The event has no such attendee.');
    // Checked last, so a repeated scan of a known person, or one of an unknown id, is settled
    // before it gets here.
    if (isScan) this.scans.check(contactId);
    // With no changes to apply, `change` serves to store the new record under its id. A scan is
    // accepted at once, while a plain request waits as Pending.
    return this.change(
      {
        connectionId: crypto.randomUUID(),
        eventId: this.content.configuration.MobileAppPreferences.EventId,
        fromContactId: contactId,
        toContactId: textOf(toContactId),
        connectionStatus: isScan ? 'Accepted' : 'Pending',
        isAttendeeAppScan: isScan,
        ...NO_MEETING,
      },
      {},
    );
  }
}

const isOneOf = ({ fromContactId, toContactId }: MeetingHubConnection, contactId: string) =>
  fromContactId === contactId || toContactId === contactId;
