/*
 * Tests how leads are captured on phones: many badges scanned without a network and across
 * restarts, then one visitor's answers edited on two devices and through a refused session. The
 * pages are driven by hand, while the result is read straight from the platform's list of
 * responses, polled until it shows what was sent. Both tests change that one list in place, so
 * they must not run at the same time.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { leadsFeature } from '../platform/features/leads/leadsFeature';
import { recordsOf } from '../platform/recordsOf';
import type { Platform } from '../platform/startPlatform';
import { jsonOf } from '../src/core/outsideData';
import type { Exhibitor } from '../src/data/records/exhibitors';
import { accountOf, linkFor, onTop, openVenue, press, type Venue } from './attendees';

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue();
});
afterAll(() => venue.close());

/**
 * Expects the choice of stands on the screen and types what a badge would hold. It does not wait
 * for the outcome, which may be the questions or a message that nothing was found.
 */
async function scan(phone: Page, code: string) {
  await onTop(phone).getByText('Stand A2').click();
  await phone.getByRole('textbox').fill(code);
  await phone.getByRole('textbox').press('Enter');
}

/**
 * Ends where it began, at the choice of stands, so that captures can follow one another directly.
 */
async function capture(phone: Page, code: string) {
  await scan(phone, code);
  await phone.getByLabel('A call next week').check();
  await press(phone, 'Send');
  await onTop(phone).getByText('Stand A2').waitFor();
}

/** More than the app reads at once: what came last is on another page. */
const EARLIER_LEADS = 600;

function earlierLeads({ event }: Platform) {
  const exhibitionId = recordsOf<Exhibitor>(event, 'Exhibitors').find(({ BoothNumber }) => BoothNumber === 'A2')?.Id;
  const lead = { exhibitionId: exhibitionId ?? '', responseType: '', sessionId: '', responseValues: '{}' };
  const date = new Date(0).toISOString();
  // The ids run from 0 to 599, each with a contact of its own, and the date of 1970 makes them
  // older than whatever the test captures.
  return Array.from({ length: EARLIER_LEADS }, (_, id) => ({ ...lead, id: `${id}`, contactId: `${id}`, date }));
}

it('captures twenty leads without a network, and sends each once, whatever ends the app', async () => {
  const { platform } = venue;
  const responses = platform.stateOf(leadsFeature);
  responses.push(...earlierLeads(platform));
  // Skips the planted leads, which have to stay at the front of the list for this. A Map keeps one
  // entry per id at the place of its first arrival, so a lead sent twice under the same id counts
  // once.
  const captured = () => [
    ...new Map(responses.slice(EARLIER_LEADS).map(({ id, contactId }) => [id, contactId])).values(),
  ];
  const people = platform.event.attendees.slice(10, 30);
  let phone = await venue.arrive(`${linkFor(platform, accountOf(platform, 'Greta'))}&phone=Android`);
  const device = phone.context();
  // Closing the page ends the app, while the browser context keeps what it has stored. The
  // variable is reassigned, so later steps drive the new page.
  const reopen = async () => {
    await phone.close();
    phone = await device.newPage();
    await phone.goto(`${platform.origin}/?phone=Android`);
  };
  await press(phone, 'Scan a Badge');
  await scan(phone, 'e');
  await phone.getByText('No records found').waitFor();
  await press(phone, 'Cancel');
  // The app is reopened offline further down, and only an active service worker can serve it then.
  await phone.evaluate(() => navigator.serviceWorker.ready);

  await device.setOffline(true);
  for (const [position, { ContactIdentifier, ContactId }] of people.entries()) {
    // Twelve leads, at positions 0 to 11, are waiting when the app is ended here; they must still
    // be there afterwards.
    if (position === 12) {
      await reopen();
      await press(phone, 'Scan a Badge');
    }
    // Some badges have a code with both, some only the number.
    await capture(phone, position % 2 ? `${ContactIdentifier},${ContactId}` : String(ContactIdentifier));
  }
  await capture(phone, 'a bottle');
  // Twenty badges and the bottle. Offline, the app takes the bottle like any other code.
  await phone.getByText('Waiting for a network: 21').waitFor();
  await press(phone, 'Home');
  await press(phone, 'Our Leads');
  await phone.getByText(String(people[0]?.LastName)).waitFor();
  expect(captured()).toEqual([]);

  let sent = 0;
  await device.route(/SubmitLeadResponse/, async (route) => {
    sent += 1;
    // Counts requests, not leads, so repetitions count too. The fourth and the ninth reach the
    // platform but lose their replies, and the fourth also ends the app.
    if (![4, 9].includes(sent)) return route.continue();
    await route.fetch(); // the platform has it, but nobody hears so
    await route.abort();
    if (sent === 4) await phone.close();
  });
  await device.setOffline(false);
  // Reopening sooner would put a new page into the variable, and the handler above would then
  // close that one.
  await expect.poll(() => phone.isClosed()).toBe(true);
  await reopen();
  // All twenty contacts in the order of scanning, without the bottle, which matches nobody.
  await expect.poll(captured).toEqual(people.map(({ ContactId }) => ContactId));

  await phone.getByText('No records found: a bottle').waitFor();
  await press(phone, 'OK');
  // Leaves only the captured leads for the list on the phone. From here on captured() would skip
  // them, so it can no longer be used.
  responses.splice(0, EARLIER_LEADS);
  await press(phone, 'Our Leads');
  await phone.getByText(String(people[0]?.LastName)).click();
  await expect.poll(() => phone.getByLabel('A call next week').isChecked()).toBe(true);
}, 300_000);

it('keeps what the staff answer about a visitor, whatever ends the app and whoever else answers', async () => {
  const { platform } = venue;
  const responses = platform.stateOf(leadsFeature);
  // Emptied in place, because the platform works with this very array.
  responses.length = 0;
  const latest = () => Object.values(jsonOf<object>(responses.at(-1)?.responseValues) ?? {});
  const signIn = `${linkFor(platform, accountOf(platform, 'Greta'))}&phone=Android`;
  const visitor = platform.event.attendees[40];
  let phone = await venue.arrive(signIn);
  const device = phone.context();
  await press(phone, 'Scan a Badge');
  await scan(phone, String(visitor?.ContactIdentifier));
  await phone.getByLabel('A call next week').check();
  await phone.getByLabel('Additional feedback').fill('Has a dog');

  const reopened = await device.newPage();
  await phone.close();
  phone = reopened;
  await phone.goto(`${platform.origin}/?phone=Android`);
  await press(phone, 'Scan a Badge');
  await scan(phone, String(visitor?.ContactIdentifier));
  await expect.poll(() => phone.getByLabel('Additional feedback').inputValue()).toBe('Has a dog');
  await press(phone, 'Send');
  await expect.poll(latest).toEqual(['call', null, 'Has a dog']);
  expect(responses).toHaveLength(1);
  await scan(phone, String(visitor?.ContactIdentifier));
  await phone.getByLabel('A call next week').waitFor();
  expect(await phone.getByLabel('Additional feedback').inputValue()).toBe('');
  await press(phone, 'Back');

  const colleague = await venue.arrive(signIn);
  const open = async (page: Page) => {
    await press(page, 'Our Leads');
    await onTop(page)
      .getByRole('button', { name: String(visitor?.LastName) })
      .click();
    await expect.poll(() => page.getByLabel('A call next week').isChecked()).toBe(true);
  };
  await press(phone, 'Home');
  // Both open the lead before either changes it, so the phone still shows the earlier choice when
  // the colleague has sent another.
  for (const page of [phone, colleague]) await open(page);
  await colleague.getByLabel('A brochure').check();
  await press(colleague, 'Send');
  await expect.poll(latest).toEqual(['brochure', null, 'Has a dog']);

  await phone.getByLabel('Within a year').check();
  await device.route(/SubmitLeadResponse/, (route) => route.fulfill({ status: 401 }));
  await press(phone, 'Send');
  await phone.getByText('Whatever you were writing is kept for you').waitFor();
  // The wait for the load starts together with the tap; begun afterwards, it could miss a quick
  // reload.
  await Promise.all([phone.waitForEvent('load'), press(phone, 'Log in')]);
  await phone.getByRole('button', { name: 'Log in', exact: true }).waitFor(); // to the same event
  // Lifted before the sign-in, since the kept answers then go out without another tap on Send.
  await device.unroute(/SubmitLeadResponse/);
  await phone.goto(signIn);
  // Answers are merged one by one: the phone adds only the year it changed, and the colleague's
  // brochure stays, although the phone's form had been opened with the call.
  await expect.poll(latest).toEqual(['brochure', 'year', 'Has a dog']);
}, 180_000);
