const NAME = 'hub-session';
const YEAR = 365 * 24 * 60 * 60;

/**
 * Says who opens a live connection, where its client sends nothing of the app's. Signing in leaves it
 * with the browser, which shows it to the hub alone.
 */
export const hubCookie = (sessionId: string) =>
  `${NAME}=${sessionId}; Path=/signalr; Max-Age=${YEAR}; HttpOnly; SameSite=Strict`;

/** Takes it back when the attendee signs out: scripts of the app can't. */
export const expiredHubCookie = `${NAME}=; Path=/signalr; Max-Age=0; HttpOnly; SameSite=Strict`;

/** A killed browser may have lost the cookie, and names the session as it does elsewhere. */
export function sessionIdOf(request: Request) {
  const [, named] = /^Bearer (.+)$/.exec(request.headers.get('authorization') ?? '') ?? [];
  if (named) return named;
  const cookies = (request.headers.get('cookie') ?? '').split('; ').map((cookie) => cookie.split('='));
  return cookies.find(([name]) => name === NAME)?.[1] ?? '';
}
