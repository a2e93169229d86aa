import { type IncomingMessage, request as openRequest, type ServerResponse } from 'node:http';
import { pipeline } from 'node:stream';

/** A page of another origin, such as the phone app's, may use the storage and read its clock. */
const ALLOW_ANY_PAGE = {
  'access-control-allow-origin': '*',
  'access-control-allow-methods': 'GET, HEAD, POST, PUT, MERGE, PATCH, DELETE',
  'access-control-expose-headers': '*, Date',
  'access-control-max-age': '7200', // seconds, the most that Chromium accepts
};

/** Passes a request on to another server and its answer back. */
export function forward(server: string, path: string, request: IncomingMessage, response: ServerResponse) {
  if (request.method === 'OPTIONS') {
    const asked = request.headers['access-control-request-headers'] ?? '*';
    response.writeHead(204, { ...ALLOW_ANY_PAGE, 'access-control-allow-headers': asked }).end();
    return;
  }
  const headers = { ...request.headers, host: new URL(server).host };
  const passedOn = openRequest(server, { path, method: request.method, headers }, (answer) => {
    response.writeHead(answer.statusCode ?? 502, { ...answer.headers, ...ALLOW_ANY_PAGE });
    pipeline(answer, response, reportFailure);
  });
  passedOn.on('error', () => {
    if (response.headersSent) response.destroy();
    else response.writeHead(502).end();
  });
  pipeline(request, passedOn, reportFailure);
}

const PAGE_LEFT = ['ERR_STREAM_PREMATURE_CLOSE', 'ECONNRESET'];

function reportFailure(failure: NodeJS.ErrnoException | null) {
  if (failure && !PAGE_LEFT.includes(failure.code ?? '')) console.error(failure.message);
}
