const NAME = 'hub-session';
const YEAR = 365 * 24 * 60 * 60;

/**
 * Says who opens a live connection, since its client sends nothing of the app's. Signing in leaves it
 * with the browser, which shows it to the hub alone.
 */
export const hubCookie = (sessionId: string) =>
  `${NAME}=${sessionId}; Path=/signalr; Max-Age=${YEAR}; HttpOnly; SameSite=Strict`;

/** Takes it back when the attendee signs out: scripts of the app can't. */
export const expiredHubCookie = `${NAME}=; Path=/signalr; Max-Age=0; HttpOnly; SameSite=Strict`;

export function sessionIdOf(request: Request) {
  const cookies = (request.headers.get('cookie') ?? '').split('; ').map((cookie) => cookie.split('='));
  return cookies.find(([name]) => name === NAME)?.[1] ?? '';
}
