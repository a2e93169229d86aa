import { accountToken, STORAGE_ACCOUNT } from './sharedAccess';

/** What the platform itself asks of the storage. `service` is where the emulator listens for things of that kind. */

const NOT_FOUND = 404;
const EXISTS_ALREADY = 409;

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

export function deleteRow(service: string, path: string) {
  const headers = { 'if-match': '*', accept: 'application/json;odata=nometadata' };
  return send(`${service}/${STORAGE_ACCOUNT}/${path}?`, { method: 'DELETE', headers }, NOT_FOUND);
}

async function send(address: string, request: RequestInit, harmlessStatus?: number) {
  const { ok, status } = await fetch(address + accountToken(), request);
  if (!ok && status !== harmlessStatus)
    throw new Error(`The storage emulator answered ${status} to ${request.method}.`);
}
