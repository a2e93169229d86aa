import type { IncomingMessage, ServerResponse } from 'node:http';
import { Refusal } from '../webServer';
import { type StorageAddresses, type StorageEmulator, startEmulator } from './emulator';
import { forward } from './forward';
import type { StorageTokens } from './StorageTokens';
import { accountToken, STORAGE_ACCOUNT } from './sharedAccess';

/** A row of the table with this prefix. */
export interface TableRow {
  prefix: string;
  row: { PartitionKey: string; RowKey: string } & Record<string, unknown>;
}

/** The event's tables, queues and pictures. The emulator that holds them starts when it is first needed. */
export class EventStorage {
  /** They stand in the tables from the beginning. */
  readonly firstRows: TableRow[] = [];
  private emulator: StorageEmulator | undefined;
  private ready: Promise<StorageAddresses> | undefined;

  constructor(private readonly tokens: StorageTokens) {}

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
    const addresses = await this.start();
    forward(addresses[service as keyof StorageAddresses], rest, request, response);
  }

  /** Makes a row or replaces it. */
  async putRow(row: TableRow) {
    const { table } = await this.start();
    await putRow(table, this.tokens, row);
  }

  async stop() {
    this.ready = undefined;
    await this.emulator?.stop();
  }

  private async open() {
    this.emulator = startEmulator();
    const addresses = await this.emulator.addresses;
    const { tables, queues, containers } = this.tokens;
    await Promise.all([
      ...[...tables].map((name) => createTable(addresses.table, name)),
      ...[...queues].map((name) => create(addresses.queue, name)),
      ...[...containers].map((name) => create(addresses.blob, name, 'restype=container&')),
    ]);
    await Promise.all(this.firstRows.map((row) => putRow(addresses.table, this.tokens, row)));
    return addresses;
  }
}

function createTable(service: string, TableName: string) {
  return send('POST', `${service}/${STORAGE_ACCOUNT}/Tables?${accountToken()}`, {
    headers: { 'content-type': 'application/json', accept: 'application/json;odata=nometadata' },
    body: JSON.stringify({ TableName }),
  });
}

function putRow(service: string, tokens: StorageTokens, { prefix, row }: TableRow) {
  const keys = `PartitionKey='${row.PartitionKey}',RowKey='${row.RowKey}'`;
  return send('PUT', `${service}/${STORAGE_ACCOUNT}/${tokens.nameOf(prefix)}(${keys})?${accountToken()}`, {
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(row),
  });
}

function create(service: string, name: string, query = '') {
  // Everybody may look at the pictures; a queue has no such setting and ignores the header.
  const headers = { 'x-ms-blob-public-access': 'blob' };
  return send('PUT', `${service}/${STORAGE_ACCOUNT}/${name}?${query}${accountToken()}`, { headers });
}

async function send(method: string, address: string, request: RequestInit) {
  const reply = await fetch(address, { ...request, method });
  if (!reply.ok) throw new Error(`The storage emulator answered ${reply.status} to ${method}.`);
}
