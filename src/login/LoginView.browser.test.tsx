/*
 * Drives the sign-in form in a browser, with fetch replaced by a stub that records each request
 * and leaves its answer to the test. One long run goes through an empty form, a double tap, a
 * refusal, a cancelled request and a success. The steps share the requests array, so its indexes
 * follow the order of the taps.
 */
import { render } from 'preact';
import { expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import { getAppConfiguration, setAppConfiguration } from '../core/app';
import { signInCompleted } from '../core/moments';
import type { LoginResponse } from '../core/records';
import { LayersView } from '../ui/layers/LayersView';
import { activeView } from '../ui/screen';
import { LoginView } from './LoginView';

const HOUR = 60 * 60 * 1000;

/** Requests are answered when the test says so. */
const requests: { address: string; body: string; answer: (data: LoginResponse) => void }[] = [];

vi.stubGlobal('fetch', (address: string, { body }: RequestInit) => {
  const { promise, resolve } = Promise.withResolvers<Response>();
  // The promise stays pending until the test calls answer, which is how a request is made to hang.
  requests.push({ address, body: String(body ?? ''), answer: (data) => resolve(Response.json({ data })) });
  return promise;
});

it('signs in once for two taps, says why it was refused, keeps what was typed and lets go of a request that hangs', async () => {
  history.replaceState(null, '', '/?id=ab12&eventSlug=forum&slug=app');
  setAppConfiguration({
    MobileAppPreferences: { EventId: 'e', ApplicationName: 'Forum', NavigationOption: 'List', LoginButton: 'Enter' },
    MobileAppComponents: [],
    UserDetails: null,
    WebApiUri: '/',
    TenantAlias: 'test',
  });
  render(
    <>
      <LoginView />
      <LayersView />
    </>,
    document.body.appendChild(document.createElement('div')),
  );
  const email = page.getByLabelText('Username');
  const enter = page.getByRole('button', { name: 'Enter' });

  // The form is still empty here, and the single request counted below shows that this tap sent
  // none.
  await enter.click();
  await email.fill('ada@example.org ');
  await page.getByLabelText('Password').fill('p w+');
  await enter.dblClick();
  expect(requests).toHaveLength(1);
  expect(requests[0]?.address).toMatch('/api/Login/Login?eventSlug=forum&slug=app');
  // The email loses its trailing space on the way out, while the password keeps its inner one: the
  // space becomes + and the plus sign %2B.
  expect(requests[0]?.body).toBe('eventSlug=forum&slug=app&email=ada%40example.org&password=p+w%2B');

  requests[0]?.answer({ UserDetails: null, ErrorMessage: 'Not <before> noon' });
  await expect.element(page.getByRole('alert')).toHaveTextContent('Not <before> noon');
  await expect.element(email).toHaveValue('ada@example.org ');

  await enter.click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  const completed = vi.fn();
  signInCompleted.fill([completed]);
  await enter.click();
  // The cancelled request is answered first and must change nothing: 'me' has to end up signed in,
  // not 'late'.
  requests[1]?.answer({ UserDetails: { Id: 'late', SessionId: 'l' } });
  // The server clock lies 3600.6 seconds back. The expected -3600 has the fraction dropped;
  // rounding to the nearest second would give -3601.
  requests[2]?.answer({
    UserDetails: { Id: 'me', SessionId: 's', ServerUtc: new Date(Date.now() - HOUR - 600).toISOString() },
  });
  await expect.poll(() => activeView.value).toBe('main');
  expect(getAppConfiguration()?.UserDetails).toMatchObject({ Id: 'me', ServerTimeDiff: -3600 });
  expect(completed).toHaveBeenCalledOnce();
});
