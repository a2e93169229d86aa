import type { TableClient, TableServiceClientOptions } from '@azure/data-tables';
import { RestFailure } from '../rest';

type Policy = Parameters<TableClient['pipeline']['addPolicy']>[0];

const OPTIONS: TableServiceClientOptions = {
  allowInsecureConnection: true, // the platform may run on this machine
  retryOptions: { maxRetries: 0 }, // the client gives up as soon as the network is gone; `untilAnswered` doesn't
};

const NEEDED_HEADERS = ['Accept', 'Content-Type', 'If-Match'];

/**
 * Before a browser sends more than the plainest request to another origin, it asks that origin for permission
 * (a "preflight"), which takes as long as the request itself. Without the client's own headers reads need none.
 * For writes the browser remembers the permission, unless the request says "no-store", as the client's do.
 */
const fewPreflights: Policy = {
  name: 'fewPreflights',
  sendRequest(request, next) {
    const unneeded = [...request.headers].filter(([name]) => !NEEDED_HEADERS.includes(name));
    for (const [name] of unneeded) request.headers.delete(name);
    // A service's rules for other origins may know the older name only.
    const method = request.method === 'PATCH' ? 'MERGE' : request.method;
    if (method !== 'GET') request.requestOverrides = { method, cache: 'default' };
    return next(request);
  },
};

/** Some Wi-Fi answers with a page of its own until one signs in. The client would take that for an empty table. */
const onlyJson: Policy = {
  name: 'onlyJson',
  async sendRequest(request, next) {
    const reply = await next(request);
    const isJson = reply.headers.get('Content-Type')?.includes('json') ?? true;
    if (reply.status === 200 && !isJson) throw new RestFailure('Unreadable reply', reply.status, false);
    return reply;
  },
};

/** The official client of one table, made to suit a browser on a bad network. */
export function openTable(Client: typeof TableClient, service: string, name: string, signature: string) {
  const table = new Client(service, name, { signature }, OPTIONS);
  // The client takes a table service on this machine for a Cosmos database and would send it changes as POST.
  table.pipeline.removePolicy({ name: 'cosmosPatchPolicy' });
  for (const policy of [fewPreflights, onlyJson]) table.pipeline.addPolicy(policy, { afterPhase: 'Sign' });
  return table;
}
