import { accountToken, STORAGE_ACCOUNT } from './sharedAccess';

/** What the platform itself asks of the storage. `service` is where the emulator listens for things of that kind. */

const NOT_FOUND = 404;
const EXISTS_ALREADY = 409;
const CHANGED_MEANWHILE = 412;

export function createTable(service: string, TableName: string) {
  const headers = { 'content-type': 'application/json', accept: 'application/json;odata=nometadata' };
  return send(
    `${service}/${STORAGE_ACCOUNT}/Tables?`,
    { method: 'POST', headers, body: JSON.stringify({ TableName }) },
    EXISTS_ALREADY,
  );
}

export function createQueue(service: string, name: string) {
  return send(`${service}/${STORAGE_ACCOUNT}/${name}?`, { method: 'PUT' }, EXISTS_ALREADY);
}

/** Everybody may look at its pictures. */
export function createContainer(service: string, name: string) {
  const headers = { 'x-ms-blob-public-access': 'blob' };
  return send(`${service}/${STORAGE_ACCOUNT}/${name}?restype=container&`, { method: 'PUT', headers }, EXISTS_ALREADY);
}

/** `path` names the table and the row's keys. */
export function putRow(service: string, path: string, body: string) {
  const headers = { 'content-type': 'application/json' };
  return send(`${service}/${STORAGE_ACCOUNT}/${path}?`, { method: 'PUT', headers, body });
}

/** Changes the given columns only. Does nothing where the row is gone. */
export function mergeRow(service: string, path: string, body: string) {
  const headers = { 'content-type': 'application/json', 'if-match': '*', accept: 'application/json;odata=nometadata' };
  return send(`${service}/${STORAGE_ACCOUNT}/${path}?`, { method: 'MERGE', headers, body }, NOT_FOUND);
}

/** The same, but only while the row is as it was at that `Timestamp`. */
export async function mergeRowOf(service: string, path: string, Timestamp: unknown, body: string) {
  const address = `${service}/${STORAGE_ACCOUNT}/${path}?`;
  const accept = 'application/json;odata=nometadata';
  const stored = await send(address, { method: 'GET', headers: { accept } }, NOT_FOUND);
  if (!stored.ok || (await stored.json()).Timestamp !== Timestamp) return;
  const headers = { 'content-type': 'application/json', 'if-match': stored.headers.get('etag') ?? '', accept };
  await send(address, { method: 'MERGE', headers, body }, CHANGED_MEANWHILE);
}

export function deleteRow(service: string, path: string) {
  const headers = { 'if-match': '*', accept: 'application/json;odata=nometadata' };
  return send(`${service}/${STORAGE_ACCOUNT}/${path}?`, { method: 'DELETE', headers }, NOT_FOUND);
}

/** Every row of the table, or those that meet the condition. */
export async function readRows(service: string, table: string, condition?: string) {
  const rows: Record<string, unknown>[] = [];
  const headers = { accept: 'application/json;odata=nometadata' };
  const filter = condition ? `$filter=${encodeURIComponent(condition)}&` : '';
  let from = '';
  do {
    const reply = await send(`${service}/${STORAGE_ACCOUNT}/${table}()?${filter}${from}`, { method: 'GET', headers });
    const { value } = (await reply.json()) as { value: typeof rows };
    rows.push(...value);
    from = ['NextPartitionKey', 'NextRowKey']
      .map((name) => [name, reply.headers.get(`x-ms-continuation-${name}`)] as const)
      .map(([name, key]) => (key ? `${name}=${encodeURIComponent(key)}&` : ''))
      .join('');
  } while (from);
  return rows;
}

/** `path` names the container and the file. */
export function putBlob(service: string, path: string, content: Blob) {
  const headers = { 'x-ms-blob-type': 'BlockBlob', 'content-type': content.type };
  return send(`${service}/${STORAGE_ACCOUNT}/${path}?`, { method: 'PUT', headers, body: content });
}

async function send(address: string, request: RequestInit, harmlessStatus?: number) {
  const reply = await fetch(address + accountToken(), request);
  const { ok, status } = reply;
  if (!ok && status !== harmlessStatus)
    throw new Error(`The storage emulator answered ${status} to ${request.method}.`);
  return reply;
}
