import type { MobileAppConfiguration } from '../../src/core/records';
import { containerToken, queueToken, READ, READ_AND_WRITE, STORAGE_ACCOUNT, tableToken } from './sharedAccess';

/** Issues signed access to one event's storage, and remembers what has to exist for it. */
export class StorageTokens {
  readonly tables = new Set<string>();
  readonly queues = new Set<string>();
  readonly containers = new Set<string>();
  readonly tableUri: string;
  /** Names of containers are put directly behind it. */
  readonly blobUri: string;
  private readonly queueUri: string;
  private readonly eventName: string;

  constructor(origin: string, event: MobileAppConfiguration) {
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

  /** A table that the app knows by its full name. */
  namedTable(prefix: string, permissions = READ_AND_WRITE) {
    const SasToken = this.table(prefix, permissions);
    return { TableStorageUri: this.tableUri, TableName: this.nameOf(prefix), SasToken };
  }

  /** The same with a second token for writing. */
  writableTable(prefix: string) {
    return { ...this.namedTable(prefix, READ), WriteSasToken: this.table(prefix) };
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

  container(prefix: string) {
    const name = this.nameOf(prefix).toLowerCase();
    this.containers.add(name);
    return containerToken(name);
  }
}
