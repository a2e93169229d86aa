import { getAppConfiguration, launchValues } from '../core/app';
import { doubtPlatform, platformAnswered } from '../core/offline/connection';
import { settings } from '../core/settings';
import { trustedAddress } from '../core/trust';

/** The platform's REST API: one client for every direct request. */

export type Parameters = Record<string, string | number | boolean | null | undefined>;

export interface RestOptions {
  /** Milliseconds until the request counts as timed out. */
  timeout?: number;
  /** Any success will do, whatever the reply says. */
  ignoreReply?: boolean;
  /** The request goes on when the app starts anew. */
  outlivesPage?: boolean;
  /** Ends the request when nobody waits for it any more. */
  signal?: AbortSignal;
  /** For what is asked again and again: the platform needn't send what hasn't changed. */
  isRepeated?: boolean;
  /** Opens the reply of a login-only component, which may be encrypted. */
  decrypt?: (text: string) => Promise<string>;
}

/** A request that got no usable answer. Its message never quotes an address or a reply. */
export class RestFailure extends Error {
  constructor(
    message: string,
    readonly status: number | null,
    readonly timedOut: boolean,
  ) {
    super(message);
  }
}

/** On crowded Wi-Fi single requests fail for no lasting reason. Only for what does no harm when it is asked twice. */
export function withSecondTry<Reply>(ask: () => Promise<Reply>): Promise<Reply> {
  return ask().catch((error) => {
    const isPassing = error instanceof RestFailure && !error.timedOut && (error.status ?? 500) >= 500;
    if (!isPassing) throw error;
    return ask();
  });
}

type Action = `Login/${string}` | `Component/${string}`;

const DEFAULT_TIMEOUT_MS = 30_000;
/** The installed app has another origin than its platform. */
const CREDENTIALS = settings.HubCookie ? 'include' : 'same-origin';

/** Answers the reply's `data`. */
export async function get<Reply>(
  action: Action,
  parameters: Parameters = {},
  options: RestOptions = {},
): Promise<Reply> {
  const query = toForm({ ...eventNames(), ...parameters });
  const headers = { 'Content-Type': 'application/json', ...authorization(action) };
  return ask(`${addressOf(action)}?${query}`, { headers }, options);
}

export async function post<Reply>(
  action: Action,
  parameters: Parameters = {},
  options: RestOptions = {},
): Promise<Reply> {
  const body = toForm({ ...eventNames(), ...parameters });
  const init = { method: 'POST', headers: authorization(action), body };
  return ask(`${addressOf(action)}?${toForm(eventNames())}`, init, options);
}

/** The smallest question that the platform answers. Its published files lie elsewhere, and say nothing about it. */
export async function pingPlatform(timeout: number) {
  const address = getAppConfiguration()?.WebApiUri;
  if (!address) return;
  const ping = `${trustedAddress(address)}/signalr/ping`;
  await withSecondTry(() => send(ping, { cache: 'no-store' }, timeout, (reply) => reply.json()));
}

const NOT_MODIFIED = 304;

/** The latest replies to what is asked repeatedly, by question and session. */
const latest = new Map<string, { version: string; text: string }>();

/** Replies concern one attendee, so the browser must not keep them beyond the session. */
function ask<Reply>(address: string, init: RequestInit, options: RestOptions): Promise<Reply> {
  const { timeout = DEFAULT_TIMEOUT_MS, ignoreReply, outlivesPage: keepalive, signal, decrypt, isRepeated } = options;
  const question = JSON.stringify([address, init.headers]);
  const known = isRepeated ? latest.get(question) : undefined;
  const headers = { ...init.headers, ...(known && { 'If-None-Match': known.version }) };
  const request: RequestInit = { ...init, headers, credentials: CREDENTIALS, cache: 'no-store', keepalive, signal };
  return send(address, request, timeout, async (response) => {
    if (ignoreReply) return undefined;
    const body = await response.text(); // also an empty one: the browser gives up a connection that is left unread
    const isKnown = known && response.status === NOT_MODIFIED;
    const text = isKnown ? known.text : body;
    const version = isKnown ? known.version : response.headers.get('ETag');
    latest.delete(question); // What can't be opened, as after a change of keys, has to be sent again.
    const opened = await openReply(text, decrypt);
    if (isRepeated && version) latest.set(question, { version, text });
    return opened;
  });
}

async function openReply(text: string, decrypt: RestOptions['decrypt']) {
  const { data, Encrypted, Data } = JSON.parse(text);
  platformAnswered();
  if (!Encrypted) return data;
  if (!decrypt) throw new Error('No key for encrypted data');
  return JSON.parse(await decrypt(Data));
}

/**
 * Sends any request of `data/` and turns whatever goes wrong into a `RestFailure`. `silence` is how many milliseconds
 * may pass until the reply begins.
 */
export async function send<Body>(
  address: string,
  { silence, signal: given, ...init }: RequestInit & { silence?: number },
  timeout: number,
  read: (response: Response) => Promise<Body>,
): Promise<Body> {
  const request = new AbortController();
  const { signal } = request;
  given?.addEventListener('abort', () => request.abort());
  const [late, silent] = [timeout, silence ?? timeout].map((limit) => setTimeout(() => request.abort(), limit));
  const failure = (otherwise: string, status: number | null) => {
    doubtPlatform();
    return new RestFailure(signal.aborted ? 'Timed out' : otherwise, status, signal.aborted);
  };
  try {
    const response = await fetch(address, { ...init, signal }).catch(() =>
      Promise.reject(failure('No connection', null)),
    );
    clearTimeout(silent);
    const { ok, status, statusText } = response;
    if (!ok && status !== NOT_MODIFIED) throw new RestFailure(statusText || `Status ${status}`, status, false);
    // Some Wi-Fi answers with a page of its own.
    return await read(response).catch(() => Promise.reject(failure('Unreadable reply', status)));
  } finally {
    clearTimeout(late);
    clearTimeout(silent);
  }
}

function addressOf(action: Action) {
  return `${trustedAddress(getAppConfiguration()?.WebApiUri ?? '')}/api/${action}`;
}

function eventNames(): Parameters {
  const { eventSlug, slug } = launchValues();
  return { eventSlug, slug };
}

function authorization(action: Action): Record<string, string> {
  const session = getAppConfiguration()?.UserDetails?.SessionId;
  const signsIn = action.startsWith('Login/') && action !== 'Login/LogOut';
  return session && !signsIn ? { Authorization: `Bearer ${session}` } : {};
}

function toForm(parameters: Parameters) {
  const given = Object.entries(parameters).filter(([, value]) => value !== undefined);
  return new URLSearchParams(given.map(([name, value]) => [name, String(value ?? '')]));
}
