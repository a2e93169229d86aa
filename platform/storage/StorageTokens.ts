import type { MobileAppConfiguration } from '../../src/core/records';
import { ruledToken } from './rowAccess';
import type { RuleName } from './rowRules';
import { containerToken, queueToken, READ_AND_WRITE, STORAGE_ACCOUNT, tableToken } from './sharedAccess';

/** Stands in a feature's `attendeeStorage` or `componentStorage` for what differs from one attendee to the next. */
export type ForAttendee = (contactId: string) => unknown;

/** Issues signed access to one event's storage, and remembers what has to exist for it. */
export class StorageTokens {
  readonly tables = new Set<string>();
  readonly queues = new Set<string>();
  /** The queues of single attendees by their names, each with the name that its readers know. */
  readonly ownQueues = new Map<string, { name: string; contactId: string }>();
  readonly containers = new Set<string>();
  readonly tableUri: string;
  /** Names of containers are put directly behind it. */
  readonly blobUri: string;
  private readonly queueUri: string;
  private readonly eventName: string;

  constructor(
    origin: string,
    event: MobileAppConfiguration,
    private readonly contactIds: string[] = [],
  ) {
    this.tableUri = `${origin}/storage/table/${STORAGE_ACCOUNT}`;
    this.queueUri = `${origin}/storage/queue/${STORAGE_ACCOUNT}`;
    this.blobUri = `${origin}/storage/blob/${STORAGE_ACCOUNT}/`;
    this.eventName = event.TenantAlias + event.MobileAppPreferences.EventId.replaceAll('-', '');
  }

  nameOf(prefix: string) {
    return prefix + this.eventName;
  }

  table(prefix: string, permissions = READ_AND_WRITE) {
    this.tables.add(this.nameOf(prefix));
    return tableToken(this.nameOf(prefix), permissions);
  }

  /** Opens the attendee's own partition and no other. It is called like their contact id, unless `partitionOf` says. */
  ownTable(prefix: string, permissions = READ_AND_WRITE, partitionOf = (contactId: string) => contactId) {
    const tokenFor = this.partitions(prefix, permissions);
    return (contactId: string) => tokenFor(partitionOf(contactId));
  }

  /** For tokens that are asked for later, each for one partition, such as a chat. */
  partitions(prefix: string, permissions = READ_AND_WRITE) {
    this.tables.add(this.nameOf(prefix));
    return (partition: string) => {
      if (!partition) throw new Error('A token without a partition would open the whole table.');
      return tableToken(this.nameOf(prefix), permissions, partition);
    };
  }

  /** The same for one row, where a partition holds the secrets of several attendees. */
  rows(prefix: string, permissions = READ_AND_WRITE) {
    this.tables.add(this.nameOf(prefix));
    return (partition: string, row: string) => {
      if (!partition || !row) throw new Error('A token without both keys would open more than one row.');
      return tableToken(this.nameOf(prefix), permissions, partition, row);
    };
  }

  /** For a table that attendees share: the rule says what each may do there. With `within` it opens one partition. */
  shared(prefix: string, rule: RuleName) {
    const table = this.nameOf(prefix);
    this.tables.add(table);
    return (contactId: string, within = '') => ruledToken(rule, { table, contactId, within });
  }

  /** A table that the app knows by its full name. */
  namedTable(prefix: string, permissions = READ_AND_WRITE) {
    const SasToken = this.table(prefix, permissions);
    return { TableStorageUri: this.tableUri, TableName: this.nameOf(prefix), SasToken };
  }

  /** Each session has a token of its own, which the app asks for when it opens the session. */
  tableBySession(prefix: string) {
    this.tables.add(this.nameOf(prefix));
    return { TableStorageUri: this.tableUri, TableName: this.nameOf(prefix), KeyedSasTokens: [] };
  }

  /** The three members that name a queue, as in `TrackingPointsQueueName`. */
  queue(member: string, name: string) {
    this.queues.add(name);
    return {
      [`${member}QueueName`]: name,
      [`${member}QueueStorageUri`]: this.queueUri,
      [`${member}QueueToken`]: queueToken(name),
    };
  }

  /** The same with a queue for each attendee: a message doesn't prove who sent it, but the queue that it lies on does. */
  ownQueue(member: string, name: string) {
    const nameFor = (contactId: string) => `${name}-${contactId.toLowerCase()}`;
    for (const contactId of this.contactIds) {
      this.queues.add(nameFor(contactId));
      this.ownQueues.set(nameFor(contactId), { name, contactId });
    }
    return {
      [`${member}QueueName`]: nameFor,
      [`${member}QueueStorageUri`]: this.queueUri,
      [`${member}QueueToken`]: (contactId: string) => queueToken(nameFor(contactId)),
    };
  }

  container(prefix: string) {
    const name = this.nameOf(prefix).toLowerCase();
    this.containers.add(name);
    return containerToken(name);
  }
}
