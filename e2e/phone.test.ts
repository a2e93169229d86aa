/*
 * Plays the organiser on one page and an installed app on another, and checks what pushes and
 * phone buttons do to the app. The organiser's page is loaded anew before each use, and a click
 * there counts as done once the page has loaded again. The tests share the venue and the
 * organiser's page, so they must run one after the other.
 */
import type { Locator, Page } from 'playwright';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { accountOf, openVenue, signIn, type Venue } from './attendees';

let venue: Venue;
let organiser: Page;

beforeAll(async () => {
  venue = await openVenue();
  organiser = await venue.arrive(`${venue.platform.origin}/organiser`);
});
afterAll(() => venue.close());

async function arriveWithPhone() {
  const phone = await venue.arrive(`${venue.platform.link}?phone=Android`);
  await phone.locator('#home').waitFor();
  return phone;
}

/** Until the page is there again: a reload before that would fail. */
const submit = (button: Locator) => Promise.all([organiser.waitForEvent('load'), button.click()]);

async function push(message: string, to = 'Everybody') {
  await organiser.reload();
  const form = organiser.locator('#push');
  // The patterns match only the beginning of a label, so further words after it do no harm.
  await form.getByLabel(/^To/).selectOption(to);
  await form.getByLabel(/^Opens/).selectOption('Getting Here');
  await form.getByLabel('Message', { exact: true }).fill(message);
  await submit(form.getByRole('button'));
}

async function press(button: string) {
  await organiser.reload();
  // Playwright refuses to click when several buttons match. This helper therefore suits one listed
  // phone at a time.
  await submit(organiser.locator('#phones').getByRole('button', { name: button }));
}

describe('the installed app', () => {
  it('opens what a push is about, goes back, and offers a changed event', async () => {
    const phone = await arriveWithPhone();
    await press('Home');
    await push('The bus is late');
    await phone.getByRole('button', { name: 'The bus is late' }).click();
    await phone.getByRole('heading', { name: 'Getting Here', level: 1 }).waitFor();
    await press('Back');
    await phone.locator('#home').waitFor();

    await press('Home');
    // The change is published while the app is in the background; opening it must bring up the
    // offer to reload.
    venue.platform.publish(({ configuration }) => {
      configuration.MobileAppPreferences.TextLineOne = 'Doors open at nine';
    });
    await press('Open the app');
    await phone.locator('#appReloadActionSheet').getByRole('button', { name: 'Yes' }).click();
    await phone.getByText('Doors open at nine').waitFor();

    await press('Home');
    // The listener has to exist before the app is closed. The push then waits until the new socket
    // has sent its first frame, since an earlier one might find nobody connected.
    const isBack = phone.waitForEvent('websocket').then((socket) => socket.waitForEvent('framesent'));
    await press('Close the app');
    await isBack;
    await push('The bus is here');
    await phone.getByRole('button', { name: 'The bus is here' }).click();
    await phone.getByRole('heading', { name: 'Getting Here', level: 1 }).waitFor();
    await phone.context().close();
  });

  it('gets an attendee’s pushes only while the attendee is signed in', async () => {
    const phone = await arriveWithPhone();
    const attendee = accountOf(venue.platform, 'Ida').details.Id;
    const pushToIda = (message: string) =>
      venue.platform.phones.push(attendee, { title: '', message, componentId: '', itemId: '' });
    const registration = organiser.getByRole('listitem').filter({ hasText: attendee });

    pushToIda('Too early');
    await phone.getByRole('button', { name: /My Agenda/ }).click();
    await signIn(phone);
    await phone.getByRole('heading', { name: 'My Agenda', level: 1 }).waitFor();
    // Signing in and being reachable are separate steps. Without this wait the second push could
    // get lost like the first.
    await expect.poll(() => venue.platform.phones.reaches(attendee)).toBe(true);
    pushToIda('Hello Ida');
    await phone.getByText('Hello Ida').waitFor();
    // Looking once is enough here: the later message has already arrived.
    expect(await phone.getByText('Too early').count()).toBe(0);
    await phone.getByRole('button', { name: 'OK' }).click();
    await organiser.reload();
    await registration.waitFor();

    await phone.getByRole('button', { name: 'Home' }).click();
    await phone.getByRole('button', { name: /Log ?out|Sign out/i }).click();
    await phone.getByRole('button', { name: 'Yes' }).click();
    await phone.locator('#appCodeField').waitFor();
    await organiser.reload();
    expect(await registration.count()).toBe(0);
  });
});
