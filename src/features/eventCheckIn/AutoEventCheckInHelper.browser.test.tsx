/*
 * Covers two sides of checking in at an event: a confirmation that never comes, and the device's
 * own check-in mark set against a newer or older record of the attendee. Both tests read the
 * result from the shared attendee details, so each signs in first to set them.
 */
import { render } from 'preact';
import { afterEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import { getUserDetails } from '../../core/attendee';
import type { UserDetails } from '../../core/records';
import { setUserDetails } from '../../data/configuration';
import { Card } from '../../navigation/cards/Card';
import { LayersView } from '../../ui/layers/LayersView';
import { processCheckIn, processingCheckIn } from './AutoEventCheckInHelper';

const component = { Id: 'arrive', Type: 'AutoEventCheckIn', Heading: 'Arrive' };
const ME = { Id: 'me', SessionId: 's' };

const signInAs = (UserDetails: UserDetails) =>
  setAppConfiguration({
    MobileAppPreferences: { EventId: 'e', ApplicationName: '', NavigationOption: 'List' },
    MobileAppComponents: [component],
    UserDetails,
    WebApiUri: location.origin,
    TenantAlias: '',
  });

// Timers and fetch are shared by the whole page, so what one test replaces must not reach the
// next.
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it('lets the attendee try again when the confirmation is lost, and ends well', async () => {
  signInAs(ME);
  render(<LayersView />, document.body);
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
  // Taken in this order, one for each request: the first try succeeds, the second is refused
  // because the attendee is already in.
  vi.spyOn(window, 'fetch')
    .mockResolvedValueOnce(Response.json({ data: { Success: true } }))
    .mockResolvedValueOnce(Response.json({ data: { Success: false, ErrorCode: 'AlreadyCheckedIn' } }));
  const card = new Card({ id: 'card', component }, () => null);

  await processCheckIn('code', card);
  // The flag outlasts the call, as the confirmation is still awaited. A minute of faked time must
  // end that wait.
  expect(processingCheckIn.value).toBe(true);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(processingCheckIn.value).toBe(false);

  // Not awaited, since the message is polled for instead. Its title and text run together in
  // textContent, hence "ArriveYou".
  processCheckIn('code', card);
  await expect.poll(() => document.body.textContent).toContain('ArriveYou have already checked in');
  expect(getUserDetails()?.CheckInDate).toBeTruthy();
});

// The mark is from 10:00. A record made at 10:01 without a CheckInDate clears it; one made at
// 09:59 is older than the mark and leaves it.
it.each([
  ['after it', '2030-05-14T10:01:00Z', undefined],
  ['before it', '2030-05-14T09:59:00Z', '2030-05-14T10:00:00Z'],
])('the device’s mark, against a record made %s', async (_, ServerUtc, expected) => {
  signInAs({ ...ME, CheckInDate: '2030-05-14T10:00:00Z' });
  await setUserDetails({ ...ME, ServerUtc });
  expect(getUserDetails()?.CheckInDate).toBe(expected);
});
