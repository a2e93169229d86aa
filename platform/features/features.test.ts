/*
 * Runs whole platforms and talks to them over HTTP, as an app and an organiser would. One test
 * adds a feature of its own and follows it through each place where a feature can take part; the
 * other closes a platform in the middle of a check-in and expects a second one to finish it. The
 * helpers start a platform, log its first attendee in and post an organiser's form.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { UserDetails } from '../../src/core/records';
import { CloudTable, type TableAccess } from '../../src/data/cloud/CloudTable';
import { putMessage } from '../../src/data/cloud/putMessage';
import type { Account } from '../EventContent';
import type { Feature } from '../Feature';
import { Memory } from '../Memory';
import { type Platform, type PlatformOptions, startPlatform } from '../startPlatform';
import { checkInFeature } from './checkIn/checkInFeature';

async function started(options: PlatformOptions) {
  const platform = await startPlatform(options);
  // Closes the platform even when the test fails. Tests that close it themselves cause a second
  // call, which close has to bear.
  onTestFinished(() => platform.close());
  return platform;
}

/** What the first attendee's app would ask. */
async function signedIn({ origin, event }: Platform) {
  const [account] = event.accounts as [Account];
  const headers = new Headers();
  // The headers are shared by all calls, so the login goes out without authorization and whatever
  // is asked after it carries the session. The origin is fixed here too.
  async function ask(action: string, parameters: Record<string, string> = {}) {
    const query = new URLSearchParams({ eventSlug: event.eventSlug, slug: event.slug, ...parameters });
    return (await (await fetch(`${origin}/api/${action}?${query}`, { headers })).json()).data;
  }
  const details: UserDetails & Record<string, unknown> = (
    await ask('Login/TokenLogin', { attendeeAppToken: account.token })
  ).UserDetails;
  headers.set('authorization', `Bearer ${details.SessionId}`);
  return { account, details, ask };
}

const submit = ({ origin }: Platform, form: string, fields: Record<string, string>) =>
  fetch(`${origin}/organiser/${form}`, { method: 'POST', body: new URLSearchParams(fields) });

test('a feature that only its own lines know of is served everywhere', async () => {
  const goHome = vi.fn();
  const wishesFeature: Feature<{ wishes: unknown[] }> = ({ tokens }) => {
    const wishes: unknown[] = [];
    return {
      state: { wishes },
      rest: { 'GET Component/GetWishes': async ({ account }) => [account.details.FirstName, ...wishes] },
      attendeeStorage: { Wishes: tokens.namedTable('wishes'), KelmoraAppServiceSettings: { WishJobType: 'Wish' } },
      rows: [{ prefix: 'wishes', row: { PartitionKey: 'all', RowKey: 'shade' } }],
      queues: { 'background-jobs': ({ wish }) => wishes.push(wish) },
      section: () => `Wished for: ${wishes.join(', ')}`,
      forms: { wish: (form) => wishes.push(form.get('wish')) },
      // Runs before any form or job arrives, which is why the bench leads the list of wishes.
      start() {
        wishes.push('a bench');
        return goHome;
      },
    };
  };
  const platform = await started({ moreFeatures: [wishesFeature] });
  const { details, ask } = await signedIn(platform);
  const settings = details.KelmoraAppServiceSettings ?? {};

  // Two features write to KelmoraAppServiceSettings; finding both keys shows that the platform
  // merges them and neither replaces the other.
  expect(settings).toMatchObject({ WishJobType: 'Wish', CheckInAttendeeJobType: expect.any(String) });
  expect((await new CloudTable(details.Wishes as TableAccess).page()).rows).toMatchObject([{ RowKey: 'shade' }]);
  await submit(platform, 'wish', { wish: 'a tree' });
  await putMessage('ExpressBackgroundJob', settings, { wish: 'rain' });
  // The job is taken from the queue some time after putMessage returns, so the test waits for the
  // third wish: bench, tree, rain.
  await expect.poll(() => platform.stateOf(wishesFeature).wishes).toHaveLength(3);
  expect(await ask('Component/GetWishes')).toEqual(['Ida', 'a bench', 'a tree', 'rain']);
  expect(await (await fetch(`${platform.origin}/organiser`)).text()).toContain('Wished for: a bench, a tree, rain');

  expect(goHome).not.toHaveBeenCalled();
  await platform.close();
  expect(goHome).toHaveBeenCalled();
});

test('check-ins leave the organiser’s event as it is, and go on in the next platform', async () => {
  const memory = new Memory();
  const first = await started({ memory });
  // Taken before anything happens, to compare with both events at the end.
  const made = JSON.stringify(first.event);
  const { account, ask } = await signedIn(first);
  for (const way of ['CheckIn', 'CheckOut']) {
    const passage = { ContactId: account.details.Id, AgendaId: 'talk', Action: `AgendaItemAttendance${way}` };
    await submit(first, 'scanAttendee', passage);
  }
  const barcode = first.stateOf(checkInFeature).entrance.code;
  expect(await ask('Component/AutoEventCheckIn', { barcode })).toMatchObject({ Success: true });
  await first.close(); // before the entrance has confirmed it

  // The same port lets the earlier ask, with its origin and session, reach the new platform. The
  // memory handed over contains the attendee who still waits.
  const second = await started({ memory: new Memory(memory.handOver()), port: Number(new URL(first.origin).port) });
  // The date appears once Entrance.open has started the timer again and it has run out.
  // HasCheckedIn stays true after the check-out, because accessAfter carries it over from the
  // passage before.
  await expect
    .poll(async () => (await ask('Component/FetchComponentKeys')).UserDetails)
    .toMatchObject({
      CheckInDate: expect.any(String),
      AgendaItemAcceses: [{ AgendaItemId: 'talk', HasCheckedIn: true, HasCheckedOut: true, AccessDenied: false }],
    });
  expect([first, second].map(({ event }) => JSON.stringify(event) === made)).toEqual([true, true]);
});
