import { type IncomingHttpHeaders, type IncomingMessage, request as openRequest, type ServerResponse } from 'node:http';
import { pipeline } from 'node:stream';

/** A page of another origin, such as the phone app's, may use the storage and read its clock. */
const ALLOW_ANY_PAGE = {
  'access-control-allow-origin': '*',
  'access-control-allow-methods': 'GET, HEAD, POST, PUT, MERGE, PATCH, DELETE',
  'access-control-expose-headers': '*, Date',
  'access-control-max-age': '7200', // seconds, the most that Chromium accepts
};

/** Attendees upload what they like, and the storage shares the app's origin: nothing from here runs as a page or script. */
const NOTHING_RUNS = { 'content-security-policy': 'sandbox', 'x-content-type-options': 'nosniff' };

/** Refusals too: the page has to tell them from a lost network. */
export function allowAnyPage(response: ServerResponse) {
  for (const [name, value] of Object.entries(ALLOW_ANY_PAGE)) response.setHeader(name, value);
}

export interface PassedOn {
  path: string;
  body: Buffer;
  /** In place of, or beside, what the page has sent. */
  headers?: IncomingHttpHeaders;
  /** What the page gets of the answer. It has to be as long. */
  changed?(answer: IncomingMessage): AsyncIterable<string>;
}

/** Passes a request on to another server and its answer back. */
export function forward(
  server: string,
  { path, body, headers: added, changed }: PassedOn,
  request: IncomingMessage,
  response: ServerResponse,
) {
  if (request.method === 'OPTIONS') {
    const asked = request.headers['access-control-request-headers'] ?? '*';
    response.writeHead(204, { 'access-control-allow-headers': asked }).end();
    return;
  }
  const headers: IncomingHttpHeaders = { ...request.headers, ...added, host: new URL(server).host };
  delete headers['x-http-method']; // it would turn what was checked as a write into a query of the whole table
  const passedOn = openRequest(server, { path, method: request.method, headers }, (answer) => {
    response.writeHead(answer.statusCode ?? 502, {
      ...answer.headers,
      ...ALLOW_ANY_PAGE,
      ...NOTHING_RUNS,
      ...harmlessType(answer),
    });
    if (changed) pipeline(answer, changed, response, reportFailure);
    else pipeline(answer, response, reportFailure);
  });
  passedOn.on('error', () => {
    if (response.headersSent) response.destroy();
    else response.writeHead(502).end();
  });
  passedOn.end(body);
}

function harmlessType({ headers }: IncomingMessage) {
  const isCode = /script|css/i.test(headers['content-type'] ?? '');
  return isCode ? { 'content-type': 'text/plain' } : {};
}

const PAGE_LEFT = ['ERR_STREAM_PREMATURE_CLOSE', 'ECONNRESET'];

function reportFailure(failure: NodeJS.ErrnoException | null) {
  if (failure && !PAGE_LEFT.includes(failure.code ?? '')) console.error(failure.message);
}
