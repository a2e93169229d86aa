/*
 * Runs the organisation check against a stubbed account service and platform, with two overlapping
 * calls in each case. The cases differ in whether an attendee is known and whether a token's end
 * is stored, which decides if the account is asked and if its token goes to the platform.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { getAppConfiguration, setAppConfiguration } from '../../core/app';
import type { UserDetails } from '../../core/records';
import { settings } from '../../core/settings';
import { browserShell } from '../../shell/browserShell';
import { useShell } from '../../shell/shell';
import { checkOrganisation } from './organisationSignIn';

const attendee: UserDetails = { Id: 'me', SessionId: 'session' };
const MINUTE_MS = 60_000;
const inMinutes = (minutes: number) => new Date(Date.now() + minutes * MINUTE_MS);

let asked = 0;
let sentToken: string | null = null;

// Notes the token only from the validating request; the reply signs the attendee in whatever the
// address.
vi.stubGlobal('fetch', async (address: string, { body }: RequestInit = {}) => {
  if (address.includes('ValidateAdToken')) sentToken = (body as URLSearchParams).get('token');
  return Response.json({ data: { UserDetails: attendee } });
});

beforeEach(() => {
  asked = 0;
  sentToken = null;
  localStorage.clear();
  settings.UseAzureAD = true;
  const acquireToken = async () => {
    asked++;
    return { accessToken: 'secret', expires: inMinutes(60) };
  };
  useShell({ ...browserShell, isNative: true, organisation: { acquireToken } });
});

// `tokenEnds` counts minutes from now: 1 is still valid, -1 has passed, null stores nothing. A
// known attendee with an ended token is asked once, yet no token is sent, as the event's own
// session still stands.
it.each<[who: string, signedIn: UserDetails | null, tokenEnds: number | null, asks: number, token: string | null]>([
  ['an attendee with a valid token', attendee, 1, 0, null],
  ['an attendee whose token has ended', attendee, -1, 1, null],
  ['somebody new', null, null, 1, 'secret'],
])('lets %s in', async (_, UserDetails, tokenEnds, asks, token) => {
  setAppConfiguration({
    WebApiUri: '/',
    TenantAlias: '',
    UserDetails,
    MobileAppPreferences: { EventId: '', ApplicationName: '', NavigationOption: 'List' },
    MobileAppComponents: [],
  });
  if (tokenEnds) {
    localStorage.setItem('aadt', 'yes');
    localStorage.setItem('aadte', inMinutes(tokenEnds).toISOString());
  }

  // The app comes back from the sign-in while that is still being checked.
  const [hasSignedIn] = await Promise.all([checkOrganisation(), checkOrganisation()]);

  // One request for two calls shows that they share a check. True comes back only where the token
  // was sent.
  expect([asked, sentToken, hasSignedIn]).toEqual([asks, token, token !== null]);
  expect(getAppConfiguration()?.UserDetails?.Id).toBe('me');
  expect(Date.parse(localStorage.getItem('aadte') ?? '')).toBeGreaterThan(Date.now());
  // Searches the whole storage, so the token may not turn up under any key.
  expect(JSON.stringify({ ...localStorage })).not.toContain('secret');
});
