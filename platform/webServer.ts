import type { IncomingMessage, Server, ServerResponse } from 'node:http';
import { buffer } from 'node:stream/consumers';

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
    response.on('finish', () => {
      requests.push({ method, path: withoutQuery(url), status: response.statusCode });
      if (requests.length > REQUESTS_KEPT) requests.shift();
    });
    const [, name = '', path = ''] = /^\/([^/?]*)\/?(.*)$/.exec(url) ?? [];
    const area = areas.get(name);
    try {
      await (area ? area(path, request, response) : otherwise(url.slice(1), request, response));
    } catch (failure) {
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
  const body = method === 'GET' || method === 'HEAD' ? undefined : new Uint8Array(await buffer(message));
  const namedHeaders = Object.entries(headers).map(([name, value]) => [name, String(value)] as [string, string]);
  return new Request(address, { method, headers: namedHeaders, body });
}

/** Nothing is kept by the browser unless the reply says so. */
async function send(reply: Response, response: ServerResponse) {
  const body = new Uint8Array(await reply.arrayBuffer());
  const headers = Object.fromEntries(reply.headers);
  response.writeHead(reply.status, { 'cache-control': 'no-store', 'content-length': body.length, ...headers });
  response.end(body);
}

function failureReply(failure: unknown) {
  if (failure instanceof Refusal) return Response.json({ error: failure.message }, { status: failure.status });
  console.error(failure);
  return Response.json({ error: 'The platform failed.' }, { status: 500 });
}
