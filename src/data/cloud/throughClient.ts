import type { RestError } from '@azure/data-tables';
import { doubtPlatform } from '../../core/offline/connection';
import { RestFailure } from '../rest';

/** What every request of an official client has to be given. */
export interface RequestOptions {
  abortSignal: AbortSignal;
}

/**
 * Makes one request through an official client, which `load` fetches when it is first needed. Whatever goes
 * wrong becomes a `RestFailure`: the client's own failures quote the service's replies.
 */
export async function throughClient<Client, Answer>(
  load: () => Promise<Client>,
  timeout: number,
  request: (client: Client, options: RequestOptions) => Promise<Answer>,
): Promise<Answer> {
  const client = await load().catch(() => {
    throw new RestFailure('No connection', null, false);
  });
  const abortSignal = AbortSignal.timeout(timeout);
  return request(client, { abortSignal }).catch((failure) => {
    if (abortSignal.aborted || (isRestError(failure) && !failure.statusCode)) doubtPlatform();
    if (abortSignal.aborted) throw new RestFailure('Timed out', null, true);
    throw isRestError(failure) ? toRestFailure(failure) : failure;
  });
}

const isRestError = (failure: unknown): failure is RestError =>
  failure instanceof Error && failure.name === 'RestError';

function toRestFailure({ statusCode, details }: RestError) {
  if (!statusCode) return new RestFailure('No connection', null, false);
  const { errorCode = `Status ${statusCode}` } = (details ?? {}) as { errorCode?: string };
  const message = errorCode.replace(/\B[A-Z]/g, ' $&'); // from "ResourceNotFound"
  return new RestFailure(message, statusCode, false);
}
