/*
 * Hands each request of a Node server to the area named by the first part of its path, and lets an
 * area be written in terms of web requests and responses. An area writes to the Node response
 * itself; answering makes one out of an answer by reading the body, decoding the path and sending
 * what comes back. What an area throws ends in a single catch, where a refusal keeps its own
 * status and anything else becomes a 500. JSON replies with status 200 take a path of their own,
 * with an ETag and, where accepted, gzip.
 */
import { createHash } from 'node:crypto';
import type { IncomingMessage, Server, ServerResponse } from 'node:http';
import { buffer } from 'node:stream/consumers';
import { promisify } from 'node:util';
import { gzip } from 'node:zlib';

/** Answers the requests below one path. `path` is what follows it, with the query. */
export type Area = (path: string, request: IncomingMessage, response: ServerResponse) => Promise<void> | void;

/** The same in terms of web requests. `path` is decoded and has no query. */
export type Answer = (request: Request, path: string) => Response | Promise<Response>;

export interface AnsweredRequest {
  method: string;
  path: string;
  status: number;
}

const REQUESTS_KEPT = 10_000;

/** A request that cannot be answered, and what its sender is told. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string,
  ) {
    super(message);
  }
}

/** Chooses by the first name of the path who answers. Returns the latest requests, without their queries. */
export function answerRequests(server: Server, areas: Map<string, Area>, otherwise: Area) {
  const requests: AnsweredRequest[] = [];
  server.on('request', async (request, response) => {
    const { method = '', url = '' } = request;
    // Noted once the reply has been handed over, so the list is in the order of completion, and a
    // connection that breaks off earlier leaves no entry.
    response.on('finish', () => {
      requests.push({ method, path: withoutQuery(url), status: response.statusCode });
      if (requests.length > REQUESTS_KEPT) requests.shift();
    });
    // "/api/rows?x=1" gives the name "api" and the path "rows?x=1"; "/?x=1" gives an empty name.
    const [, name = '', path = ''] = /^\/([^/?]*)\/?(.*)$/.exec(url) ?? [];
    const area = areas.get(name);
    try {
      await (area ? area(path, request, response) : otherwise(url.slice(1), request, response));
    } catch (failure) {
      // Once headers are out the status can't change any more, so the connection is cut instead of
      // passing off half a reply as whole.
      if (response.headersSent || request.socket.destroyed) response.destroy();
      else await send(failureReply(failure), response);
    }
  });
  return requests;
}

export function answering(answer: Answer): Area {
  return async (path, message, response) => {
    const request = await readRequest(message);
    await send(await answer(request, decoded(withoutQuery(path))), response);
  };
}

const withoutQuery = (path: string) => path.split('?', 1)[0] ?? '';

function decoded(path: string) {
  try {
    return decodeURIComponent(path);
  } catch {
    throw new Refusal(400, 'The address is malformed.');
  }
}

async function readRequest(message: IncomingMessage) {
  const { method = 'GET', url, headers } = message;
  const address = `http://${headers.host}${url}`;
  if (!URL.canParse(address)) throw new Refusal(400, 'The address is malformed.');
  // A web request with the method GET or HEAD must not have a body: its constructor would throw.
  const body = method === 'GET' || method === 'HEAD' ? undefined : new Uint8Array(await buffer(message));
  const namedHeaders = Object.entries(headers).map(([name, value]) => [name, String(value)] as [string, string]);
  return new Request(address, { method, headers: namedHeaders, body });
}

const compress = promisify(gzip);

/** Nothing is kept by the browser unless the reply says so. */
async function send(reply: Response, response: ServerResponse) {
  const headers: Record<string, string> = { 'cache-control': 'no-store', ...Object.fromEntries(reply.headers) };
  const body = new Uint8Array(await reply.arrayBuffer());
  const isData = headers['content-type']?.startsWith('application/json') && !headers['content-encoding'];
  if (isData && reply.status === 200) return sendData(body, headers, response);
  response.writeHead(reply.status, { 'content-length': body.length, ...headers }).end(body);
}

/** Compressed, and only to those who don't have it yet. */
async function sendData(data: Uint8Array, headers: Record<string, string>, response: ServerResponse) {
  const asked = response.req.headers;
  // Taken from the data before compression, so the tag is the same with and without gzip. It is
  // weak because the bytes sent may differ.
  const etag = `W/"${createHash('sha256').update(data).digest('base64url')}"`;
  if (asked['if-none-match'] === etag) return void response.writeHead(304, { ...headers, etag }).end();
  const isCompressed = asked['accept-encoding']?.includes('gzip');
  const body = isCompressed ? await compress(data) : data;
  const encoding = isCompressed && { 'content-encoding': 'gzip' };
  response.writeHead(200, { 'content-length': body.length, ...headers, etag, ...encoding }).end(body);
}

function failureReply(failure: unknown) {
  if (failure instanceof Refusal) return Response.json({ error: failure.message }, { status: failure.status });
  console.error(failure);
  return Response.json({ error: 'The platform failed.' }, { status: 500 });
}
