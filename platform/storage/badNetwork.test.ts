/*
 * Puts a small server between the app's storage code and a running platform, and spoils one chosen
 * request on the way. The tests then check what the app makes of it: a read is repeated, a message
 * isn't, and an upload counts as done if it arrived. One platform serves all tests, and
 * `beforeAll` has to set it before any tokens are made, because they take their names from its
 * event.
 */
import { once } from 'node:events';
import { createServer, type IncomingHttpHeaders, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { buffer } from 'node:stream/consumers';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { CloudTable } from '../../src/data/cloud/CloudTable';
import { putMessage } from '../../src/data/cloud/putMessage';
import { uploadBlob } from '../../src/data/cloud/uploadBlob';
import { type Platform, startPlatform } from '../startPlatform';
import { forward } from './forward';
import { StorageTokens } from './StorageTokens';

/** The app's side of the cloud storage, behind the Wi-Fi of a full hall. */

vi.setConfig({ testTimeout: 60_000, hookTimeout: 60_000 });

const row = { PartitionKey: 'hall', RowKey: 'one', Text: 'here' };

let platform: Platform;
beforeAll(async () => {
  platform = await startPlatform();
  // Written straight to the platform, so that only the reading in the tests meets the bad network.
  await new CloudTable(tokensFor(platform.origin).namedTable('en')).insert(row);
});
afterAll(() => platform.close());

const NO_ANSWER = (response: ServerResponse) => response.destroy();
/**
 * Passes the request on first and cuts the connection only once the platform has accepted it: the
 * sender sees a failure although the write took effect.
 */
const ANSWER_LOST: Spoil = async (response, { url, method, headers }, body) => {
  const type = headers['content-type'] ?? '';
  const { ok } = await fetch(platform.origin + url, {
    method,
    headers: { 'content-type': type },
    body: new Blob([body]),
  });
  if (ok) response.destroy();
};
/**
 * The status is 200, so a client that looked at nothing else would take this page for the
 * storage's answer.
 */
const SIGN_IN_PAGE = (response: ServerResponse) =>
  response.writeHead(200, { 'content-type': 'text/html' }).end('<p>Welcome to our Wi-Fi');

/**
 * What this instance remembers creates nothing in the platform's own storage. Prefixes used here,
 * such as "en" and "swb", must be ones that the platform makes itself.
 */
const tokensFor = (origin: string) => new StorageTokens(origin, platform.event.configuration);

type Spoil = (response: ServerResponse, request: IncomingMessage, body: Buffer<ArrayBuffer>) => unknown;

/** A way to the platform's storage on which the first request, or the first about this, gets another answer. */
async function behind(spoil: Spoil, about = '') {
  const requests: IncomingHttpHeaders[] = [];
  let isSpoilt = false;
  const server = createServer(async (request, response) => {
    requests.push(request.headers);
    const [path, body] = [request.url ?? '', await buffer(request)];
    if (isSpoilt || !path.includes(about)) return forward(platform.origin, { path, body }, request, response);
    // Nothing is awaited between the check and this line, so of several simultaneous requests only
    // one is spoilt, and a repetition gets through.
    isSpoilt = true;
    spoil(response, request, body);
  }).listen(0);
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  return { tokens: tokensFor(`http://localhost:${port}`), requests, close: () => server.close() };
}

/** With any of these headers, a browser first asks another origin for permission: a second request on bad Wi-Fi. */
const COSTLY = /^(x-ms-|dataserviceversion|content-type: (?!text\/plain))/;
/**
 * Name and value are tested together because a content type is costly only by its value:
 * "text/plain" passes, "application/json" doesn't.
 */
const costly = (headers: IncomingHttpHeaders) =>
  Object.entries(headers).filter(([name, value]) => COSTLY.test(`${name}: ${value}`));

test.each([
  ['no answer', NO_ANSWER],
  ['a page of the network’s own', SIGN_IN_PAGE],
])('reads on after %s', async (_, spoil) => {
  const { tokens, requests, close } = await behind(spoil);
  const { rows } = await new CloudTable(tokens.namedTable('en')).page();
  expect(rows).toMatchObject([row]);
  expect(requests.flatMap(costly)).toEqual([]);
  close();
});

test('sends no message twice', async () => {
  const { tokens, requests, close } = await behind(NO_ANSWER);
  await expect(putMessage('Quenvo', tokens.queue('Quenvo', 'viewings'), {})).rejects.toThrow('No connection');
  // One empty list means one request without costly headers. A repetition would add a second list,
  // which `flatMap` would hide.
  expect(requests.map(costly)).toEqual([[]]);
  close();
});

test('ends an upload that has arrived, though its last answer was lost', async () => {
  const { tokens, close } = await behind(ANSWER_LOST, 'comp=blocklist');
  const container = (uri: string) => uri + tokens.nameOf('swb').toLowerCase();
  const file = { container: container(tokens.blobUri), name: 'tree', token: tokens.container('swb') };
  await uploadBlob(file, new Blob(['A tree']));
  // Read directly from the platform, past the spoiling server.
  const stored = await fetch(`${container(tokensFor(platform.origin).blobUri)}/tree`);
  expect(await stored.text()).toBe('A tree');
  close();
});
