/*
 * Queues three answers to the panel's requests, a failure, one held back and a good one, and
 * clicks through them while the contact changes from Ida to Mateo. In the end the page must show
 * Mateo's document alone, without its click handler.
 */
import { render } from 'preact';
import { afterEach, expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import { setAppConfiguration } from '../../core/app';
import { MoreInformation } from './MoreInformation';

afterEach(() => vi.restoreAllMocks());

it('can be asked again after a failure, runs no script, and puts no late answer on another contact’s page', async () => {
  setAppConfiguration({
    WebApiUri: location.origin,
    TenantAlias: '',
    UserDetails: null,
    MobileAppPreferences: { EventId: '', ApplicationName: '', NavigationOption: '' },
    MobileAppComponents: [],
  });
  // Held open by hand, so that Ida's answer can arrive after her page has given way to Mateo's.
  const late = Promise.withResolvers<Response>();
  vi.spyOn(window, 'fetch')
    .mockResolvedValueOnce(new Response('', { status: 500 }))
    .mockReturnValueOnce(late.promise)
    .mockResolvedValueOnce(Response.json({ data: { Id: '1', Html: '<p onclick="steal()">About Mateo</p>' } }));
  const show = (contactId: string) =>
    render(<MoreInformation dynamicDocumentId="1" contactId={contactId} />, document.body);
  const button = page.getByRole('button', { name: 'More Information' });

  show('Ida');
  await button.click();
  // The button is gone while a request runs, so this click can land only once the failure has
  // brought it back.
  await button.click();
  // The new contact changes the panel's key, which discards Ida's panel with its pending state and
  // shows a fresh button.
  show('Mateo');
  late.resolve(Response.json({ data: [{ Id: '1', Html: 'About Ida' }] }));
  await button.click();
  await expect.poll(() => document.querySelector('.dynDocHtml')?.innerHTML).toBe('<p>About Mateo</p>');
  await expect.element(button).not.toBeInTheDocument();
});
