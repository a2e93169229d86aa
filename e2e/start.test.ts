/*
 * Checks how the app starts and what a device keeps: signing in by password or link, signing out,
 * opening by code, changes by the organiser, life without a network and browsers that refuse
 * storage. The attendee tests share one venue, while the later groups open their own, because they
 * change the event, stop the platform or break the browser's storage. Several tests compare what
 * the device holds before and after, so they first wait until the thing in question has been
 * stored. Others set up a waiter before the step that triggers it, as the answer could otherwise
 * come and go unnoticed.
 */
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { accountOf, IDA, keptOn, linkFor, openVenue, signIn, type Venue } from './attendees';

/**
 * A plain name has to match in full and in case, so "Log in" isn't found inside a longer label.
 * For a pattern Playwright ignores "exact", so /My Agenda/ also matches a label with more text
 * around it.
 */
const entry = (name: string | RegExp) => ({ name, exact: true });

/** Pictures are kept once the whole app is, which takes a while on a busy machine. */
const INSTALLED = { timeout: 40_000 };

describe('an attendee opens the event', () => {
  let venue: Venue;
  beforeAll(async () => {
    venue = await openVenue();
  });
  afterAll(() => venue.close());

  it('is let in with the right password, and finds what was asked for', async () => {
    const page = await venue.arrive();
    await page.getByRole('button', entry(/My Agenda/)).click();
    await signIn(page, { ...IDA, password: 'wrong' });
    await expect.poll(() => page.getByRole('alert').textContent()).toMatch(/password/i);
    await signIn(page);
    // The agenda was asked for before signing in, and has to open by itself afterwards, without
    // another tap.
    await page.getByRole('heading', { name: 'My Agenda', level: 1 }).waitFor();

    await page.reload();
    await page.getByRole('button', entry('Log out')).waitFor();
    // After the reload, the event is opened by its code instead of its link. Both ways have to
    // find the session that was kept.
    await page.goto(`${venue.platform.origin}?appCode=${venue.platform.event.appCode}`);
    await page.getByRole('button', entry('Log out')).waitFor();
  });

  it('leaves nothing behind when signing out', async () => {
    const page = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, 'Ida')));
    await page.getByRole('button', entry('Log out')).waitFor();
    const ownCode = accountOf(venue.platform, 'Ida').details.QrCode ?? '';
    const hasOwnCode = () => page.evaluate(async (url) => Boolean(await caches.match(url)), ownCode);
    // The picture must first be seen in the cache. Otherwise its absence after signing out would
    // prove nothing.
    await expect.poll(hasOwnCode, INSTALLED).toBe(true);
    // Takes the first SessionId after the user's details that has a dot within it, such as
    // "ab.cd", out of all that the device has kept. It is read now because it is gone once the
    // attendee has signed out.
    const [, session = ''] = /"UserDetails":.*?"SessionId":"([^".]+\.[^"]+)"/.exec(await keptOn(page)) ?? [];
    const otherWindow = await page.context().newPage();
    await otherWindow.goto(venue.platform.link);
    await otherWindow.getByRole('button', entry('Log out')).waitFor();
    await page.getByRole('button', entry('Log out')).click();
    // With the token still in the address, a reload would sign the attendee in again.
    expect(page.url()).not.toContain('attendeeAppToken');
    await page.getByRole('button', entry('Yes')).click();
    await page.getByRole('button', entry('Log in')).waitFor();
    await otherWindow.getByRole('button', entry('Log in')).waitFor();
    // Read only after both windows show that they are signed out, since the other window shares
    // this storage and could still be writing to it.
    const left = await keptOn(page);
    expect(await hasOwnCode()).toBe(false);
    expect(left).not.toContain(IDA.email);
    expect(left).not.toContain(session);
    expect(await page.context().cookies()).toEqual([]);
  });

  /** Ida's device, whose session the platform no longer knows. */
  async function arriveForgotten() {
    const page = await venue.arrive('about:blank');
    // Both waiters are set up before the page opens, because the request and the answer may pass
    // while it loads.
    const asked = page.waitForRequest(/GetContactSpecificComponentData/);
    // A live connection that is refused at its first try would put a box in the way.
    const connected = page.waitForResponse(/signalr\/start/);
    await page.goto(linkFor(venue.platform, accountOf(venue.platform, 'Ida')));
    const [request] = await Promise.all([asked, connected]);
    await page.getByRole('button', entry('Log out')).waitFor();
    // The address ".../Component/GetContactSpecificComponentData" becomes ".../Login/LogOut", sent
    // with the page's own headers and therefore for its session. The test sends it and not the
    // page, so the app goes on believing that it is signed in.
    await fetch(request.url().replace(/Component\/\w+/, 'Login/LogOut'), { headers: request.headers() });
    return page;
  }

  it('is signed out when the platform no longer knows the session', async () => {
    const page = await arriveForgotten();
    // What the app still reads by itself may tell it before the tap does.
    const signedOut = page.getByRole('button', entry('Log in')).waitFor();
    // If the app finds out by itself, the button may vanish and the tap would never succeed.
    // Promise.any accepts whichever comes first and ignores a failure of the other one; the
    // sign-out is then awaited in any case.
    await Promise.any([signedOut, page.getByRole('button', entry('My Agenda')).click()]);
    await signedOut;
    expect(await keptOn(page)).not.toContain(IDA.email);
  });

  it('is let in by their link at once when the platform no longer knows the session', async () => {
    const page = await arriveForgotten();
    // The answer can arrive while the page is still loading, so waiting only after goto could miss
    // it.
    const letIn = page.waitForResponse(/TokenLogin/);
    await page.goto(linkFor(venue.platform, accountOf(venue.platform, 'Ida')));
    await letIn;
    await page.getByRole('button', entry('Log out')).waitFor();
  });

  it('is let in by their link also when a list is the first to hear of it', async () => {
    const page = await arriveForgotten();
    // A handler that neither answers nor passes on the request leaves it hanging. The start
    // therefore can't learn from it that the session is gone, and the agenda is the first to be
    // refused.
    await page.route(/FetchComponentKeys/, () => {});
    await page.goto(linkFor(venue.platform, accountOf(venue.platform, 'Ida')));
    // Set up after the page has opened, so only a login answered from here on counts, not an
    // earlier one.
    const letIn = page.waitForResponse(/TokenLogin/);
    await page.getByRole('button', entry('My Agenda')).click();
    await letIn;
  });

  it('is signed in to every window of the device at once', async () => {
    const page = await venue.arrive();
    await page.getByRole('button', entry('Log in')).waitFor();
    const otherWindow = await page.context().newPage();
    await otherWindow.goto(linkFor(venue.platform, accountOf(venue.platform, 'Ida')));
    // The first window is never reloaded, so it has to hear of the sign-in from the other window.
    await page.getByRole('button', entry('Log out')).waitFor();
  });

  it('opens by its code', async () => {
    const page = await venue.arrive(venue.platform.origin);
    await page.locator('#appCodeField').fill('NOWHERE');
    await page.locator('#appCodeField').press('Enter');
    await expect.poll(() => page.getByRole('alert').textContent()).toBe('Invalid Event App Code');
    await page.locator('#appCodeField').fill(venue.platform.event.appCode);
    // The wrong code was sent with Enter and the right one goes by the button, so both ways of
    // submitting are used.
    await page.locator('#logInButton').click();
    await page.locator('#home').waitFor();
  });
});

describe('the organiser changes the event', () => {
  it('shows a new text at the next start, and keeps a closed event closed', async () => {
    const venue = await openVenue();
    const page = await venue.arrive();
    await page.locator('#home').waitFor();

    venue.platform.publish(({ configuration }) => {
      configuration.MobileAppPreferences.TextLineOne = 'Doors open at nine';
    });
    // The page loaded the old text before the change, so the new one is expected only after a
    // fresh start.
    await page.reload();
    await page.getByText('Doors open at nine').waitFor();

    venue.platform.publish(({ configuration }) => {
      Object.assign(configuration.MobileAppPreferences, {
        OnlineAvailabilityPreference: 'Closed',
        ClosedMessage: 'See you!',
      });
    });
    await page.reload();
    await page.getByText('See you!').waitFor();
    // The message alone isn't enough: a closed event must not show its home page behind it.
    expect(await page.locator('#home').count()).toBe(0);

    const phone = await venue.arrive(`${venue.platform.link}?phone=iOS`);
    // On a phone that opens a closed event, OK leads to the field for another code, so the
    // attendee isn't stuck at the message.
    await phone.getByRole('button', entry('OK')).click();
    await phone.locator('#appCodeField').waitFor();
    await venue.close();
  });
});

describe('the network is gone', () => {
  it('still has what was on the device', async () => {
    const venue = await openVenue();
    const page = await venue.arrive();
    await page.locator('#home').waitFor();
    const banner = page.locator('.pageBannerImage');
    const isKept = (address: string) => page.evaluate(async (url) => Boolean(await caches.match(url)), address);
    // The page has to be kept before the network goes, and that takes until the app is installed.
    // caches.match looks through all caches of the origin, so it doesn't matter which one holds
    // the picture.
    await expect.poll(async () => isKept((await banner.getAttribute('src')) ?? ''), INSTALLED).toBe(true);
    await expect.poll(() => isKept('/fonts/css?family=Figtree')).toBe(true);
    await page.getByRole('button', entry('Getting Here')).click();
    // A locator is looked up anew at each use, so the same one serves again after the reloads
    // below.
    const hall = page.locator('.card--shown').getByText('Kornhallen').first();
    await hall.waitFor();
    // At first only the platform stops, while the browser still believes that it has a network.
    // Further down the browser itself goes offline, and the app reports the two cases in different
    // words.
    await venue.platform.close();
    await page.reload();
    await page.getByText('You are offline').waitFor();

    const device = await page.context().newCDPSession(page);
    // This empties the HTTP cache but not the Cache Storage. What still appears afterwards must
    // come from what the app itself has kept.
    await device.send('Network.clearBrowserCache'); // which may be gone any day
    await device.detach();
    await page.context().setOffline(true);
    await page.reload();
    await page.getByText('Offline').waitFor();
    // An image that can't be loaded still has its element, so its presence says nothing. Decoding
    // fails for a broken picture, and a width other than 0 shows that there are real pixels.
    expect(await banner.evaluate((image: HTMLImageElement) => image.decode().then(() => image.naturalWidth))).not.toBe(
      0,
    );
    await page.getByRole('button', entry('Getting Here')).click();
    await hall.waitFor();
    await page.context().browser()?.close();
  });
});

describe('a browser that keeps nothing', () => {
  it('tells how to install the app', async () => {
    const venue = await openVenue();
    const page = await venue.arrive('about:blank');
    await page.addInitScript(() => {
      // Reading still works here and only writing fails, as with a storage that is full. The
      // script runs before those of the page on every load.
      Storage.prototype.setItem = () => {
        throw new DOMException('Full', 'QuotaExceededError');
      };
    });
    await page.goto(venue.platform.link);
    await page.getByText('Private Browsing Detected').waitFor();
    await expect.poll(() => page.title()).toBe(venue.platform.event.configuration.MobileAppPreferences.ApplicationName);

    await page.addInitScript(() => {
      // This goes a step further: merely touching localStorage throws, so the app must cope before
      // it has read or written anything. The earlier script stays in force beside it.
      Object.defineProperty(window, 'localStorage', {
        get() {
          throw new DOMException('Denied', 'SecurityError');
        },
      });
    });
    await page.goto(venue.platform.origin);
    await page.getByText('Private Browsing Detected').waitFor();

    await page.setContent(`<iframe src="${venue.platform.link}"></iframe>`);
    // Inside a frame the app offers to open in a window of its own. The wait for the popup starts
    // together with the click, because a window that opens at once would be missed by a later
    // wait.
    const [window] = await Promise.all([
      page.waitForEvent('popup'),
      page.frameLocator('iframe').getByRole('button', { name: 'Open in a new window' }).click(),
    ]);
    expect(window.url()).toContain(venue.platform.origin);
    await venue.close();
  });
});
