/*
 * Follows how attendees come to know each other: by scanning a code, by invitation, by exchanging
 * cards, and through news of somebody who registered late. The pages of Ida and Greta are opened
 * once and used across the tests, while Mateo gets a new page in each test that needs him. Mostly
 * both sides are looked at, since an act on one phone should show on the other. For cards and
 * rewards the platform's storage is read too, as the screen alone would not tell what was kept.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { where } from '../src/data/cloud/values';
import { accountOf, back, onTop, openVenue, press, type Venue } from './attendees';
import { arriveListening } from './listening';

vi.setConfig({ testTimeout: 120_000, hookTimeout: 120_000 });

type Name = 'Ida' | 'Greta' | 'Mateo';

let venue: Venue;
let ida: Page;
let greta: Page;

beforeAll(async () => {
  venue = await openVenue({ withoutCameras: true });
  [ida, greta] = await Promise.all([openHubOf('Ida'), openHubOf('Greta')]);
});
afterAll(() => venue.close());

/**
 * Waits for the first contact, so that a test does not search a list that has yet to load.
 */
async function openHubOf(name: Name) {
  const page = await arriveListening(venue, name, (id) => `meetingHubConnection_${id}`);
  await press(page, 'Meet');
  await page.locator('.meetingHubContacts .list__row').first().waitFor();
  return page;
}

const openTab = (page: Page, name: string) => onTop(page).getByRole('tab', { name }).click();

async function scan(page: Page, whose: Name) {
  // What the camera would read is typed in: the contact's identifier, a comma and the id.
  const { Id, ContactIdentifier } = accountOf(venue.platform, whose).details;
  await openTab(page, 'Scan');
  await onTop(page).getByRole('button', { name: 'Scan & Connect' }).click();
  await page.locator('.messageBox__field').fill(`${ContactIdentifier},${Id}`);
  await page.keyboard.press('Enter');
}

it('connects two at once when one scans the other’s code', async () => {
  // Her list is open before the scan and is not opened again, so the new connection has to appear
  // in it by itself.
  await openTab(greta, 'Connections');
  await scan(ida, 'Greta');
  await press(ida, 'Yes');
  const news = ida.locator('.messageBox', { hasText: 'Greta Lindqvist is added to your connections' });
  await news.getByRole('button', { name: 'OK' }).click();
  await openTab(ida, 'Connections');
  await ida.locator('.meetingHubConnections').getByText('Greta Lindqvist').waitFor();

  await greta.getByRole('dialog', { name: 'Connection Accepted' }).getByRole('button', { name: 'Close' }).click();
  await greta.locator('.meetingHubConnections').getByText('Ida Bruun').waitFor();
});

it('brings an invitation to the one, and the answer to the other', async () => {
  const mateo = await openHubOf('Mateo');
  // Spaces too many, small letters and half a surname still have to find Greta Lindqvist.
  await mateo.locator('#contactSearch').fill(' greta  lind ');
  await mateo.locator('.meetingHubContacts').getByText('Greta Lindqvist').click();
  await press(mateo, 'Request Connection');
  await press(mateo, 'Yes');
  await back(mateo);
  await openTab(mateo, 'Invites');
  // The same request stands under "Invitation" for the one who sent it and under "Pending" for the
  // one who is to answer.
  await mateo.locator('.meetingHubInvites', { hasText: 'Invitation' }).getByText('Greta Lindqvist').waitFor();

  await greta.getByRole('dialog', { name: 'Connection Requested' }).getByRole('button', { name: 'Close' }).click();
  // The number belongs to the tab's name and counts the one request that waits for her.
  await openTab(greta, 'Invites 1');
  await greta.locator('.meetingHubInvites', { hasText: 'Pending' }).getByText('Mateo Romero').click();
  await press(greta, 'Accept Request');
  await press(greta, 'Yes');
  await mateo.getByRole('dialog', { name: 'Connection Accepted' }).getByRole('button', { name: 'Close' }).click();
  await openTab(mateo, 'Connections');
  await mateo.locator('.meetingHubConnections').getByText('Greta Lindqvist').waitFor();
  // Leaves Mateo's page, so that the next test finds her where she was before.
  await back(greta);
});

it('has everybody in the flight too', async () => {
  // The reload below happens without a network, so the service worker has to be ready to serve the
  // app.
  await ida.evaluate(() => navigator.serviceWorker.ready);
  await ida.context().setOffline(true);
  await ida.reload();
  await press(ida, 'Meet');
  await ida.locator('#contactSearch').fill('sandberg');
  await ida.locator('.meetingHubContacts').getByText('Nils Sandberg').click();
  await onTop(ida).getByText('Nils Sandberg').waitFor();
  await ida.context().setOffline(false);
});

it('gives each of two the other’s card, and both of them points', async () => {
  const mateo = await openHubOf('Mateo');
  await press(mateo, 'Home');
  await press(mateo, 'Card Box');
  await scan(mateo, 'Greta');
  await mateo.getByRole('dialog', { name: 'Done' }).getByRole('button', { name: 'OK' }).click();
  await mateo.locator('.scannedContacts').getByText('Greta Lindqvist').click();
  await mateo.getByText('greta@example.com').waitFor();
  await mateo.getByPlaceholder('Add your notes here...').fill('Oldest tree: 412');
  await back(mateo);

  await press(greta, 'Home');
  await press(greta, 'Card Box');
  // She has scanned nothing: his card came to her when he scanned hers.
  await greta.locator('.scannedContacts').getByText('Mateo Romero').click();
  await greta.getByText('mateo@example.com').waitFor();

  const { storage } = venue.platform;
  const [mateosId, gretasId] = (['Mateo', 'Greta'] as const).map((name) => accountOf(venue.platform, name).details.Id);
  const rewards = () => storage.rows('gr', where`RewardType eq ${'ContactScanExchangeContactInformation'}`);
  // A set, because it matters who was rewarded and not in which order.
  const rewarded = async () => new Set((await rewards()).map(({ ContactId }) => ContactId));
  await expect.poll(rewarded).toEqual(new Set([mateosId, gretasId]));
  // The rows that belong to Mateo. They are read afresh at each call, so one helper serves before
  // and after the removal.
  const rows = () => storage.rows('sc', where`PartitionKey eq ${mateosId}`);
  const notes = async () => (await rows()).map(({ Notes }) => Notes);
  await expect.poll(notes).toEqual(['Oldest tree: 412']);

  // She takes the cards back while he has hers open: what he writes then keeps it.
  await mateo.locator('.scannedContacts').getByText('Greta Lindqvist').click();
  await press(greta, 'Remove');
  await press(greta, 'Yes');
  // Has to be empty before he writes. Otherwise his note could go to the old row and would not
  // show that the card is kept anew.
  await expect.poll(rows).toEqual([]);
  await mateo.getByPlaceholder('Add your notes here...').fill('Write to her');
  await back(mateo);
  await expect.poll(notes).toEqual(['Write to her']);
  // The row is more than the note: it holds her details again.
  expect((await rows())[0]?.Details).toContain('Lindqvist');

  // The two have never met before.
  await scan(mateo, 'Ida');
  // Unlike Greta, Ida is no acquaintance from an earlier test, and the scan still has to bring her
  // card.
  await mateo.getByRole('dialog', { name: 'Done' }).getByRole('button', { name: 'OK' }).click();
  await mateo.locator('.scannedContacts').getByText('Ida Bruun').click();
  await mateo.getByText('ida@example.com').waitFor();
});

it('hears of somebody who has registered a minute ago', async () => {
  const { platform } = venue;
  const late = { FirstName: 'Runa', LastName: 'Holm' };
  // The newcomer is a copy of the first attendee, with the names and ids put over it; the order of
  // the spreads matters. She is added to the contacts of the "Meet" component as well, under the
  // same id.
  platform.publish(({ attendees, componentData, configuration }) => {
    const [somebody] = attendees;
    const hub = configuration.MobileAppComponents.find((component) => component.Heading === 'Meet');
    if (somebody) attendees.push({ ...somebody, ...late, ContactId: 'runa', DisplayName: 'Runa Holm' });
    (componentData[hub?.Id ?? ''] as object[]).push({ ...late, Id: 'runa' });
  });
  // She has no device here, so the organiser's address asks in her name.
  const request = { do: 'connect', as: 'runa', withId: accountOf(platform, 'Greta').details.Id };
  await fetch(`${platform.origin}/organiser/actAsAttendee`, { method: 'POST', body: new URLSearchParams(request) });
  // Greta's page was loaded before the newcomer existed, and must still show her name and not just
  // an id.
  await greta.getByRole('dialog', { name: 'Connection Requested' }).getByText('Runa Holm').waitFor();
});
