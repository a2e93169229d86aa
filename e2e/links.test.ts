/*
 * Opens altered event links on a device where an attendee is already signed in, and checks that
 * neither the sign-in nor the event is lost by accident. All tests share one venue, and each
 * arrives there on a page of its own. The first two derive their links from the whole address that
 * the app ended up with, and take the Log out button as proof of being signed in. The last one
 * begins as a guest and never signs in.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';
import { accountOf, IDA, keptOn, linkFor, openVenue, press, type Venue } from './attendees';

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue();
});
afterAll(() => venue.close());

const OTHER_EVENT = '0c5d2e7a-1b34-4f60-9d8e-7a6b5c4d3e2f';

/** Ida's phone, and the event's whole address. */
async function arriveSignedIn() {
  const page = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, 'Ida')));
  const isIn = () => page.getByRole('button', { name: 'Log out' }).waitFor();
  await isIn();
  return { page, isIn, whole: new URL(page.url()) };
}

it('leaves an attendee signed in, whatever has happened to a link', async () => {
  const { page, isIn, whole } = await arriveSignedIn();
  const id = whole.searchParams.get('id') ?? '';
  const changed = (changes: Record<string, string>) => {
    const address = new URL(whole);
    for (const [name, value] of Object.entries(changes)) address.searchParams.set(name, value);
    return address.href;
  };
  // Null stands for a link that the app has to put up with silently. An id that names nothing
  // brings a message, while an empty one doesn't. The cut in blobUri keeps 12 characters from
  // where the name begins: 8 for "blobUri=" and 4 of its value.
  const links: [link: string, told: string | null][] = [
    [changed({ id: id.slice(0, 20) }), 'This link leads to no event'],
    [changed({ id: id.toUpperCase() }), 'This link leads to no event'],
    [changed({ id: `${id}.` }), 'This link leads to no event'],
    [changed({ id: OTHER_EVENT }), 'This link leads to no event'],
    [changed({ id: OTHER_EVENT, blobUri: 'https://elsewhere.example/blobs' }), 'This link leads to no event'],
    [changed({ id: '' }), null],
    [whole.href.slice(0, whole.href.indexOf('slug=')), null],
    [whole.href.slice(0, whole.href.indexOf('blobUri=') + 12), null],
    [`${whole.origin}/?appCode=NOWHERE`, 'Invalid App Code'],
    [whole.origin, null],
  ];
  for (const [link, told] of links) {
    await page.goto(link);
    if (told) {
      await page.getByText(told).waitFor();
      await press(page, 'OK');
    }
    await isIn();
    await expect.poll(() => page.getByRole('dialog').count()).toBe(0);
    // The id in the address is the original one again. The link stands on both sides so that a
    // failure shows which row it was.
    expect([link, new URL(page.url()).searchParams.get('id')]).toEqual([link, id]);
  }
});

it('opens another event only for who wants to leave, and takes nothing along', async () => {
  const { page, isIn, whole } = await arriveSignedIn();
  // No event is found under the other id otherwise, so its blobs are answered with those of the
  // real event. The route is set on the context and thus holds for the second window too.
  await page.context().route(`**/blobs/${OTHER_EVENT}?*`, async (route) => {
    const address = route
      .request()
      .url()
      .replace(OTHER_EVENT, whole.searchParams.get('id') ?? '');
    await route.fulfill({ response: await route.fetch({ url: address }) });
  });
  const other = new URL(whole);
  other.searchParams.set('id', OTHER_EVENT);

  await page.goto(other.href);
  await press(page, 'No');
  await isIn();
  // A window of the same context shares the sign-in, so leaving in one window has to take the
  // other along.
  const otherWindow = await page.context().newPage();
  await otherWindow.goto(whole.href);

  await page.goto(other.href);
  await press(page, 'Yes');
  for (const window of [page, otherWindow]) {
    await window.getByRole('button', { name: 'Log in', exact: true }).waitFor();
    await expect.poll(() => new URL(window.url()).searchParams.get('id')).toBe(OTHER_EVENT);
  }
  expect(await keptOn(page)).not.toContain(IDA.email);
});

it('lets a guest of an installed app go on to another event', async () => {
  const phone = await venue.arrive(`${venue.platform.link}?phone=iOS`);
  await press(phone, 'Log in');
  await press(phone, 'Back');
  await press(phone, 'Yes');
  await phone.locator('#appCodeField').waitFor();
});
