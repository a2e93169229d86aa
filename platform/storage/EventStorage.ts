import type { IncomingMessage, ServerResponse } from 'node:http';
import { buffer } from 'node:stream/consumers';
import type { Memory } from '../Memory';
import { Refusal } from '../webServer';
import { underAlias } from './aliases';
import { type StorageAddresses, type StorageEmulator, startEmulator } from './emulator';
import { allowAnyPage, forward } from './forward';
import {
  createContainer,
  createQueue,
  createTable,
  deleteRow,
  mergeRow,
  mergeRowOf,
  putBlob,
  putRow,
  readRows,
} from './requests';
import { allowedPath } from './rowAccess';
import type { StorageTokens } from './StorageTokens';
import { asNewFile } from './uploadAccess';

/** A row of the table with this prefix. */
export interface TableRow {
  prefix: string;
  row: { PartitionKey: string; RowKey: string } & Record<string, unknown>;
}

/** A file of the container with this prefix. */
interface StoredFile {
  prefix: string;
  name: string;
  content: Blob;
}

/** One that lies there from the beginning. It is made when the storage starts. */
export interface FirstFile extends Omit<StoredFile, 'content'> {
  make(): Promise<Blob>;
}

/** The event's tables, queues and pictures. The emulator that holds them starts when it is first needed. */
export class EventStorage {
  /** They stand in the tables from the beginning. */
  readonly firstRows: TableRow[] = [];
  readonly firstFiles: FirstFile[] = [];
  private readonly preparations = new Map<string, () => Promise<void>>();
  private emulator: StorageEmulator | undefined;
  private ready: Promise<StorageAddresses> | undefined;
  /** The first rows as they were last written, by their paths. */
  private readonly written: Map<string, string>;

  /** `lasting`: where an emulator listens that is somebody else's to start and stop. */
  constructor(
    private readonly tokens: StorageTokens,
    memory: Memory,
    private readonly lasting?: StorageAddresses,
  ) {
    this.written = memory.keep('storage', { written: new Map<string, string>() }).written;
  }

  /** Where the services listen, if they have been started. */
  get running() {
    return this.ready;
  }

  /** Answers where the services listen, once everything that tokens were issued for exists. */
  start() {
    if (this.ready) return this.ready;
    const ready = this.open();
    ready.catch(async (failure) => {
      if (this.ready !== ready) return;
      console.error('The storage emulator did not start:', failure);
      await this.stop(); // whoever needs it next starts it anew
    });
    this.ready = ready;
    return ready;
  }

  /** `path` begins with the service's name, as in "table/devstoreaccount1/…". */
  async answer(path: string, request: IncomingMessage, response: ServerResponse) {
    const [, service = '', rest = ''] = /^(blob|queue|table)(\/.*)$/.exec(path) ?? [];
    if (!service) throw new Refusal(404, 'No such storage service.');
    allowAnyPage(response);
    const addresses = await this.start();
    const [, table = ''] = /^\/[^/]*\/(\w*)/.exec(rest) ?? [];
    if (request.method === 'GET') await this.preparations.get(table)?.();
    const body = await buffer(request);
    const { method = '' } = request;
    const isTable = service === 'table' && method !== 'OPTIONS';
    const allowed = isTable ? await allowedPath(request, rest, String(body)) : rest;
    const headers = service === 'blob' ? asNewFile(method, rest, request.headers) : {};
    const asked = { path: allowed, body, headers };
    const passedOn = service === 'table' ? underAlias(rest, asked) : asked;
    forward(addresses[service as keyof StorageAddresses], passedOn, request, response);
  }

  /** Makes a row or replaces it. */
  async putRow(row: TableRow) {
    const { table } = await this.start();
    await putRow(table, this.pathOf(row), JSON.stringify(row.row));
  }

  /** Changes these columns, and leaves what attendees change in the others at the same time. */
  async mergeRow(row: TableRow) {
    await mergeRow((await this.start()).table, this.pathOf(row), JSON.stringify(row.row));
  }

  /** Changes columns of a row that `rows` has answered. Does nothing when somebody has written to it since. */
  async mergeUnlessChanged(read: TableRow, columns: object) {
    await mergeRowOf((await this.start()).table, this.pathOf(read), read.row.Timestamp, JSON.stringify(columns));
  }

  async deleteRow(row: TableRow) {
    await deleteRow((await this.start()).table, this.pathOf(row));
  }

  /** Attendees may have written anything into them. `condition` is made by `where`. */
  async rows(prefix: string, condition?: string) {
    const { table } = await this.start();
    return (await readRows(table, this.tokens.nameOf(prefix), condition)) as TableRow['row'][];
  }

  async putFile(file: StoredFile) {
    await this.writeFile((await this.start()).blob, file);
  }

  /** For a table that sums up others: it is brought up to date only when an attendee looks at it. */
  beforeReading(prefix: string, prepare: () => Promise<void>) {
    const table = this.tokens.nameOf(prefix);
    const earlier = this.preparations.get(table);
    this.preparations.set(table, async () => {
      await earlier?.();
      await prepare();
    });
  }

  async stop() {
    this.ready = undefined;
    await this.emulator?.stop();
  }

  private async open() {
    const addresses = this.lasting ?? (await this.startEmpty());
    const { tables, queues, containers } = this.tokens;
    await Promise.all([
      ...[...tables].map((name) => createTable(addresses.table, name)),
      ...[...queues].map((name) => createQueue(addresses.queue, name)),
      ...[...containers].map((name) => createContainer(addresses.blob, name)),
    ]);
    const files = this.firstFiles.map(async ({ make, ...file }) =>
      this.writeFile(addresses.blob, { ...file, content: await make() }),
    );
    await Promise.all([this.writeFirstRows(addresses.table), ...files]);
    return addresses;
  }

  private startEmpty() {
    this.written.clear();
    this.emulator = startEmulator();
    return this.emulator.addresses;
  }

  /** Only what has changed in the sources: attendees may have liked or deleted the others since. */
  private writeFirstRows(service: string) {
    const wanted = new Map(this.firstRows.map((first) => [this.pathOf(first), JSON.stringify(first.row)]));
    const removals = [...this.written.keys()]
      .filter((path) => !wanted.has(path))
      .map((path) => deleteRow(service, path).then(() => this.written.delete(path)));
    const changes = [...wanted]
      .filter(([path, json]) => this.written.get(path) !== json)
      .map(([path, json]) => putRow(service, path, json).then(() => this.written.set(path, json)));
    return Promise.all([...removals, ...changes]);
  }

  private writeFile(service: string, { prefix, name, content }: StoredFile) {
    return putBlob(service, `${this.tokens.nameOf(prefix).toLowerCase()}/${name}`, content);
  }

  private pathOf({ prefix, row }: TableRow) {
    return `${this.tokens.nameOf(prefix)}(PartitionKey='${inPath(row.PartitionKey)}',RowKey='${inPath(row.RowKey)}')`;
  }
}

/** Attendees choose keys too. */
const inPath = (key: string) => encodeURIComponent(key.replaceAll("'", "''"));
