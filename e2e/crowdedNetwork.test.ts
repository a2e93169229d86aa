/*
 * Drives the app in a browser while its requests hang, fail or find no network, and checks what
 * the attendee still sees. Each test opens a venue of its own, because many of them publish
 * changes or close the event. A typical test lets the page load and keep its copy, disturbs the
 * network by routes or by going offline, then lets requests through again and waits for the page
 * to catch up. The disturbance has to stand before the navigation or press it is meant to hit.
 */
import type { Page, Route } from 'playwright';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { accountOf, back, keptOn, linkFor, onTop, openVenue, press, signIn, type Venue } from './attendees';

let venue: Venue;
beforeEach(async () => {
  venue = await openVenue();
});
afterEach(() => venue.close());

/** Requests get no answer until the returned function is called. */
async function hang(page: Page, address: RegExp) {
  // A route that is neither continued nor fulfilled leaves its request pending in the browser, so
  // collecting it here is what makes it hang.
  const held: Route[] = [];
  await page.route(address, (route) => void held.push(route));
  return async () => {
    // Playwright asks the newest route first, so from here on new requests pass. Were the held
    // ones released before this, a request arriving in between would be collected and never
    // answered.
    await page.route(address, (route) => route.continue());
    // A held request may belong to a document that has been reloaded since, and continuing it may
    // then reject. That must not keep the others from being released.
    await Promise.allSettled(held.map((route) => route.continue()));
  };
}

/** Far less than any request may take, and enough for a busy machine. */
const SOON = { timeout: 10_000 };
/**
 * Waiting for #home alone would also succeed while the viewport still carries disable-click.
 */
const usable = (page: Page) => page.locator('#viewport:not(.disable-click) #home').waitFor(SOON);
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/**
 * Resolves when the device can do without the network: the data is kept and a service worker
 * controls the page. A test that cut the network sooner would race against both.
 */
async function arriveAndKeep(address?: string) {
  const page = await venue.arrive(address);
  await usable(page);
  await expect.poll(() => keptOn(page)).toContain('The Long Conversation');
  await page.waitForFunction(() => navigator.serviceWorker.controller);
  return page;
}

it('opens what the device holds while requests hang, and follows when they are answered', async () => {
  const page = await arriveAndKeep();
  // Changes the configuration and the component data alike, so that the two waits at the end of
  // this round show that both have been followed.
  venue.platform.publish(({ configuration, componentData }) => {
    configuration.MobileAppPreferences.TextLineOne = 'Doors open at nine';
    for (const [id, data] of Object.entries(componentData)) {
      // Replacing in the serialised text reaches the name however deep it is nested.
      componentData[id] = JSON.parse(JSON.stringify(data).replaceAll('Foyer Stage', 'Roof Garden'));
    }
  });
  let answer = await hang(page, /\/blobs\//);
  await page.reload();
  await usable(page);
  await press(page, 'Programme');
  // The old name proves that the page draws on the device's copy, for the platform has already
  // published Roof Garden and its blobs are held back.
  await page.getByText('Foyer Stage').first().waitFor(SOON);
  await answer();
  await page.getByText('Roof Garden').first().waitFor();
  await press(page, 'Home');
  await page.getByText('Doors open at nine').waitFor();

  // Second round on the same page: this time the change closes the event, so an app that is
  // already open has to give way to the message.
  venue.platform.publish(({ configuration }) => {
    Object.assign(configuration.MobileAppPreferences, { OnlineAvailabilityPreference: 'Closed', ClosedMessage: 'Bye' });
  });
  answer = await hang(page, /\/blobs\//);
  await page.reload();
  await usable(page);
  await answer();
  await page.getByText('Bye', { exact: true }).waitFor();
  expect(await page.locator('#home').count()).toBe(0);
});

it('lets the attendee in while their data still hangs', async () => {
  const page = await arriveAndKeep();
  // The releasing function is not kept, so the blobs stay unanswered to the end and Log out below
  // cannot depend on them.
  await hang(page, /\/blobs\//);
  await press(page, 'Log in');
  await signIn(page);
  await button(page, 'Log out').click(SOON);
});

it('opens by its short link and by the bare address without a network, and signs in when it is back', async () => {
  const page = await arriveAndKeep();
  await page.context().setOffline(true);
  // Without a network this address can only be served by the worker that arriveAndKeep has waited
  // for.
  await page.goto(venue.platform.origin);
  await usable(page);
  await page.goto(linkFor(venue.platform, accountOf(venue.platform, 'Ida')));
  await press(page, 'OK');
  // The token is still in the address while nobody can redeem it, and gone after the sign-in
  // below. Together the two checks show that it is neither dropped too early nor left behind.
  expect(page.url()).toContain('attendeeAppToken');

  // Published while the page is offline, so the text can only come from a fetch made after the
  // connection returns.
  venue.platform.publish(({ configuration }) => {
    configuration.MobileAppPreferences.TextLineOne = 'Doors open at nine';
  });
  await page.context().setOffline(false);
  await button(page, 'Log out').waitFor();
  expect(page.url()).not.toContain('attendeeAppToken');
  await page.getByText('Doors open at nine').waitFor();
});

it('is not led astray for good by a forged link', async () => {
  const page = await arriveAndKeep();
  const forged = new URL(page.url());
  forged.searchParams.set('blobUri', 'https://elsewhere.example');
  await page.goto(forged.href);
  await usable(page);
  // Offline, the ordinary link has to open from what the device holds, which must not have been
  // spoilt by the visit before.
  await page.context().setOffline(true);
  await page.goto(venue.platform.link);
  await usable(page);
  expect(page.url()).not.toContain('elsewhere');
});

it('keeps an event closed when a sign-in ends after it', async () => {
  const page = await arriveAndKeep();
  venue.platform.publish(({ configuration }) => {
    Object.assign(configuration.MobileAppPreferences, { OnlineAvailabilityPreference: 'Closed', ClosedMessage: 'Bye' });
  });
  // Two separate holds allow the answers to come in a chosen order: first the closed event, then
  // the sign-in.
  const [publish, letIn] = [await hang(page, /\/blobs\//), await hang(page, /TokenLogin/)];
  await page.goto(linkFor(venue.platform, accountOf(venue.platform, 'Ida')));
  await usable(page);
  await publish();
  await page.getByText('Bye', { exact: true }).waitFor();
  await letIn();
  await page.waitForTimeout(4000); // longer than a sign-in waits for its data
  // No home screen and exactly one dialog: the late sign-in has neither reopened the event nor put
  // a second message on top.
  expect([await page.locator('#home').count(), await page.locator('dialog').count()]).toEqual([0, 1]);
});

it('fetches by itself the scripts and the data that a first visit has lost', async () => {
  // Playwright's page routes do not see requests that a service worker handles, so the worker is
  // blocked to let the losses below take effect.
  const page = await venue.arrive('about:blank', { serviceWorkers: 'block' });
  const { platform } = venue;
  let isLosing = true;
  await page.route(/\/assets\/shared.*\.js/, (route) => (isLosing ? route.abort() : route.continue()));
  await page.route(/\/blobs\/[^?]*$/, async (route) => {
    const response = await route.fetch();
    // The blob to lose is recognised by its content, so the others arrive and the home screen can
    // open without it.
    const isLost = isLosing && (await response.text()).includes('The Long Conversation');
    await (isLost ? route.abort() : route.fulfill({ response }));
  });
  await page.goto(linkFor(platform, accountOf(platform, 'Ida')));
  await page.locator('dialog').first().waitFor();
  await page.locator('#home').waitFor();
  // Both routes read this flag, so they let requests through from now on. Nothing is pressed or
  // reloaded afterwards: what arrives has been asked for by the app itself.
  isLosing = false;
  const listeners = () => platform.hub.members(platform.event.configuration.MobileAppPreferences.EventId).length;
  await expect.poll(listeners, { timeout: 30_000 }).toBe(1);
  await expect.poll(() => keptOn(page), { timeout: 30_000 }).toContain('Foyer Stage');
  // A handler may still be in the middle of a fetch when the test ends, and its error should not
  // count.
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});

it('tries the files of a first visit again, and then says so', async () => {
  const page = await venue.arrive('about:blank');
  await page.route(/\/assets\/.*\.css/, (route) => route.abort(), { times: 1 });
  // Lost as often as it is asked for, unlike the style sheet above, so trying again cannot help
  // and the page has to give up.
  await page.route(/\/assets\/index.*\.js/, (route) => route.abort());
  await page.goto(venue.platform.link);
  await page.getByText('Unable to connect to server').waitFor();
  await page.route(/\/assets\/index.*\.js/, (route) => route.continue());
  // This newest route takes the first script request after the press and is then used up. The next
  // request falls to the continuing route beneath it, so trying again has to survive one more
  // loss.
  await page.route(/\/assets\/index.*\.js/, (route) => route.abort(), { times: 1 });
  await press(page, 'Try again');
  await usable(page);
});

it('keeps the whole app for a time without a network, although requests are lost', async () => {
  const page = await venue.arrive('about:blank');
  let lost = 0;
  for (const file of [/\/sw\.js$/, /\/index\.html/]) {
    // Routed on the context, because what is requested by or for a service worker does not pass
    // the page's own routes.
    await page.context().route(file, (route) => route.abort().then(() => void lost++), { times: 1 });
  }
  await page.goto(venue.platform.link);
  await page.waitForFunction(() => navigator.serviceWorker.controller, null, { timeout: 50_000 });
  // Unless both files were really lost once, the worker's arrival would prove nothing.
  expect(lost).toBe(2);
});

it.each([
  ['script', /\/assets\/index.*\.js/],
  ['style sheet', /\/assets\/index.*\.css/],
])('says that it takes long when the first %s hangs, until it comes', async (_, file) => {
  const page = await venue.arrive('about:blank');
  // Installed before the page loads, so that the timers of its first scripts already run on the
  // clock that is moved below.
  await page.clock.install();
  const answer = await hang(page, file);
  // Waiting for the load event would not end while the file hangs, so the navigation counts as
  // done once the document begins to arrive.
  await page.goto(venue.platform.link, { waitUntil: 'commit' });
  await page.locator('#nAppLoadingIndicator').waitFor({ state: 'attached' });
  await page.clock.fastForward(10_000);
  await button(page, 'Try again').waitFor();
  await answer();
  await usable(page);
  await expect.poll(() => button(page, 'Try again').count()).toBe(0);
});

it('comes back to the page whose script hung when the attendee tries again', async () => {
  const page = await venue.arrive('about:blank', { serviceWorkers: 'block' });
  await page.clock.install();
  // Just the session page's script hangs, so the app starts normally and stalls when a session is
  // opened.
  const answer = await hang(page, /\/assets\/SessionPage.*\.js/);
  await page.goto(venue.platform.link);
  await press(page, 'Programme');
  await page.getByText('The Long Conversation').first().click();
  await onTop(page).getByText('Loading').waitFor();

  await page.clock.fastForward(10_000);
  await press(page, 'Try again');
  await answer();
  await onTop(page).locator('.sessionPage').getByText('The Long Conversation').first().waitFor();
  // Back must lead to the Programme: trying again may not cost the attendee the way they came.
  await back(page);
  await onTop(page).getByRole('heading', { name: 'Programme', level: 1 }).waitFor();
});

it('opens without the device’s copy when the browser’s database never answers, and spares it until a sign-out', async () => {
  const page = await arriveAndKeep(linkFor(venue.platform, accountOf(venue.platform, 'Ida')));
  await button(page, 'Log out').waitFor();
  // Both windows share this storage. The mark would be gone if the silent window cleared the
  // device when it starts.
  await page.evaluate(() => localStorage.setItem('noted', 'yes'));
  const silent = await page.context().newPage();
  await silent.addInitScript(() => {
    const open = IDBFactory.prototype.open;
    IDBFactory.prototype.open = function (name) {
      // Opens a database of another name, for instance "unheard outboxes" instead of "outboxes",
      // and hides the request's addEventListener behind one that does nothing. Success and error
      // go unheard, and the real databases stay untouched.
      return Object.assign(open.call(this, `unheard ${name}`), { addEventListener() {} });
    };
  });
  await silent.goto(venue.platform.link);
  await usable(silent);
  await press(silent, 'Programme');
  await silent.getByText('The Long Conversation').first().waitFor(SOON);
  await page.reload();
  await button(page, 'Log out').waitFor();
  expect(await page.evaluate(() => localStorage.getItem('noted'))).toBe('yes');

  await press(silent, 'Home');
  await press(silent, 'Log in');
  await signIn(silent);
  await press(silent, 'Log out');
  await press(silent, 'Yes');
  // The sign-out took place in the other window, and this one has to follow it without being
  // touched.
  await button(page, 'Log in').waitFor();
}, 120_000);

it('starts and stars with a full local storage', async () => {
  const page = await arriveAndKeep(linkFor(venue.platform, accountOf(venue.platform, 'Ida')));
  // Init scripts run on the next navigation, so the first sign-in was still stored normally and
  // the full storage begins with the reload.
  await page.addInitScript(() => {
    Storage.prototype.setItem = () => {
      throw new DOMException('Full', 'QuotaExceededError');
    };
  });
  await page.reload();
  await press(page, 'Programme');
  await page.getByText('The Long Conversation').first().click();
  // Listens before the press, since a fast reply could otherwise be over before anybody waits for
  // it.
  const stored = page.waitForResponse((reply) => reply.request().method() === 'MERGE');
  await Promise.all([press(page, 'Add to starred items'), stored]);
  await press(page, 'Remove from starred items');
  expect(await page.locator('dialog').count()).toBe(0);
});
