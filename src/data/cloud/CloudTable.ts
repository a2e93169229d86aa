import type { TableClient, TableEntityResultPage } from '@azure/data-tables';
import { delay } from '../../core/waiting/delay';
import { RestFailure } from '../rest';
import { openTable } from './openTable';
import { type RequestOptions, throughClient } from './throughClient';
import { untilAnswered } from './untilAnswered';
import { fromEntity, isStored, toEntity, type Value, where } from './values';

/** How the platform hands out a table. */
export interface TableAccess {
  TableStorageUri: string;
  TableName: string;
  SasToken: string;
}

export interface Keys {
  PartitionKey: string;
  RowKey: string;
}

/** Rows are written by many hands: any column may be missing. */
export type Row<Columns extends object> = Keys & Partial<Columns & { Timestamp: string }>;

export interface Query {
  /** Made by `where`. Every row when left out. */
  condition?: string;
  /** Beside the keys. Every column when left out. */
  columns?: string[];
  /** Rows on a page; the service gives 1000 at most. */
  limit?: number;
}

/** Where a page begins. */
export type Position = Record<string, string>;

export interface Page<Columns extends object> {
  rows: Row<Columns>[];
  /** Null behind the last page. */
  next: Position | null;
}

type Request<Answer> = (table: TableClient, options: RequestOptions) => Promise<Answer>;

const TIMEOUT_MS = 10_000;
/** How often others may be faster with a change before it fails. */
const CHANGE_TRIES = 16;
/** The longest pause between two tries doubles from the first to the last. */
const CHANGE_PAUSE_MS = { first: 60, last: 8000 };

/** Without the service's remarks, which are longer than a row's keys. Other columns need them for their types. */
const BARE = { customHeaders: { Accept: 'application/json;odata=nometadata' } };

/** The service's clock leaves it out. */
const REST_OF_SECOND_MS = 999;

const NOT_FOUND = 404;
const EXISTS = 409;
const CHANGED_MEANWHILE = 412;

/** A cloud table. Others write to it at the same time, and the network may lose any answer. */
export class CloudTable<Columns extends object = Record<string, Value>> {
  constructor(private readonly access: TableAccess) {}

  async page({ condition, columns, limit }: Query = {}, from: Position | null = null): Promise<Page<Columns>> {
    const queryOptions = { filter: condition, select: columns && ['PartitionKey', 'RowKey', ...columns] };
    const requestOptions = columns?.length === 0 ? BARE : {};
    const { value: page } = await this.ask((table, options) => {
      const rows = table.listEntities({ ...options, requestOptions, queryOptions, disableTypeConversion: true });
      const pages = rows.byPage({ maxPageSize: limit, ...from });
      return pages.next() as Promise<IteratorYieldResult<TableEntityResultPage<object>>>;
    });
    const { continuationToken } = page;
    return { rows: page.map(toRow<Columns>), next: continuationToken ? { continuationToken } : null };
  }

  /** The rows of every page, each page as soon as it is there. */
  async *pages(query?: Query) {
    let from: Position | null = null;
    do {
      const { rows, next }: Page<Columns> = await this.page(query, from);
      yield rows;
      from = next;
    } while (from);
  }

  async all(query?: Query): Promise<Row<Columns>[]> {
    const all: Row<Columns>[] = [];
    for await (const rows of this.pages(query)) all.push(...rows);
    return all;
  }

  async get(keys: Keys): Promise<Row<Columns> | null> {
    return (await this.find(keys))?.row ?? null;
  }

  /** Answers false when there is a row with these keys already. */
  insert(row: Keys & Columns): Promise<boolean> {
    return this.writeUnless(EXISTS, row, (table, options) => table.createEntity(toEntity(row), options));
  }

  /** Leaves a row with these keys as it is. Answers when it was stored, or else the latest that it can have been. */
  async insertOnce(row: Keys & Columns): Promise<Date> {
    let date = '';
    const stored = await this.ask((table, options) =>
      table.createEntity(toEntity(row), {
        ...options,
        onResponse({ headers }) {
          date = headers.get('Date') ?? '';
        },
      }),
    ).catch(nothingAt(EXISTS));
    return timeOfVersion(stored?.etag) ?? new Date(Date.parse(date) + REST_OF_SECOND_MS);
  }

  /** Makes the row, or changes only the given columns of it. */
  async insertOrMerge(row: Keys & Partial<Columns>) {
    await this.ask((table, options) => table.upsertEntity(toEntity(row), 'Merge', options));
  }

  async insertOrReplace(row: Keys & Columns) {
    await this.ask((table, options) => table.upsertEntity(toEntity(row), 'Replace', options));
  }

  /** Changes the given columns. Fails when there is no such row. */
  async merge(row: Keys & Partial<Columns>) {
    await this.ask((table, options) => table.updateEntity(toEntity(row), 'Merge', options));
  }

  /** Changes a row by what it holds, such as a count, without undoing what others change at the same time. */
  async change(keys: Keys, changeOf: (row: Row<Columns>) => Partial<Columns>): Promise<Row<Columns>> {
    for (let tries = 0; tries < CHANGE_TRIES; tries++) {
      const found = await this.find(keys);
      if (!found) throw new Error('The row to change is gone');
      const { PartitionKey, RowKey } = keys; // which may be a whole row
      const row = { ...changeOf(found.row), PartitionKey, RowKey };
      const merge: Request<unknown> = (table, options) =>
        table.updateEntity(toEntity(row), 'Merge', { ...options, etag: found.version });
      if (await this.writeUnless(CHANGED_MEANWHILE, row, merge)) return { ...found.row, ...row };
      // A hall votes for the same question at the same moment: those who lost must not all come back at once.
      await delay(Math.random() * Math.min(CHANGE_PAUSE_MS.last, CHANGE_PAUSE_MS.first * 2 ** tries));
    }
    throw new Error('Others keep changing the row');
  }

  /** A row that is gone already is fine too. */
  async delete({ PartitionKey, RowKey }: Keys) {
    await this.ask((table, options) => table.deleteEntity(PartitionKey, RowKey, options)).catch(nothingAt(NOT_FOUND));
  }

  /** The service's clock, which dates the rows of all attendees alike. It comes with a key of a row that meets the condition. */
  async getTime(condition?: string): Promise<Date> {
    let date = '';
    await this.ask((table, options) => {
      const rows = table.listEntities({
        ...options,
        queryOptions: { filter: condition, select: ['RowKey'] },
        onResponse({ headers }) {
          date = headers.get('Date') ?? '';
        },
      });
      return rows.byPage({ maxPageSize: 1 }).next();
    }).catch((failure) => {
      if (!date) throw failure; // a refusal tells the time as well
    });
    if (!date) throw new Error('The storage service does not tell its time');
    return new Date(date);
  }

  /**
   * Answers false when the service refuses with this status. After an unanswered request it may refuse just
   * because that one arrived; then the row itself has to tell.
   */
  private writeUnless(status: number, row: Keys, write: Request<unknown>) {
    return untilAnswered(async (isRepeated) => {
      if ((await this.askOnce(write).catch(nothingAt(status))) !== null) return true;
      const stored = isRepeated ? await this.get(row) : null;
      return stored !== null && isStored(row, stored);
    });
  }

  /** By a query: a browser logs the signed address of a single row that is missing. */
  private async find({ PartitionKey, RowKey }: Keys) {
    const filter = where`PartitionKey eq ${PartitionKey} and RowKey eq ${RowKey}`;
    const entity = await this.ask(async (table, options) => {
      const rows = table.listEntities({ ...options, queryOptions: { filter }, disableTypeConversion: true });
      return (await rows.next()).value;
    });
    return entity ? { row: toRow<Columns>(entity), version: entity.etag } : null;
  }

  private ask<Answer>(request: Request<Answer>) {
    return untilAnswered(() => this.askOnce(request));
  }

  private askOnce<Answer>(request: Request<Answer>) {
    const { TableStorageUri, TableName, SasToken } = this.access;
    return throughClient(loadClient, TIMEOUT_MS, (Client, options) =>
      request(openTable(Client, TableStorageUri, TableName, SasToken), options),
    );
  }
}

const loadClient = async () => (await import('@azure/data-tables')).TableClient;

/** A version is the row's `Timestamp`: W/"datetime'2024-12-05T15%3A07%3A21.3456789Z'" */
function timeOfVersion(version = '') {
  const [, time] = version.match(/datetime'([^']+)'/) ?? [];
  return time ? new Date(decodeURIComponent(time)) : null;
}

const toRow = <Columns extends object>(entity: object) => fromEntity(entity) as Row<Columns>;

/** For `catch`: answers null when the service refused with this status. Any other failure stays one. */
const nothingAt = (status: number) => (failure: unknown) => {
  if (!(failure instanceof RestFailure) || failure.status !== status) throw failure;
  return null;
};
