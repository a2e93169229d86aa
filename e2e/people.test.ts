/*
 * Checks what attendees share about themselves, how their settings survive failures and lost
 * networks, and how photos and speakers reach another screen. Changes are made on one page and
 * then looked for on another one, in the platform's state or after a reload. Mateo's page is
 * opened once and serves several tests as the onlooker, so helpers first bring it back to a known
 * screen. Failures are staged with routes that answer a request wrongly, late or not at all.
 */
import type { Page, Route } from 'playwright';
import sharp from 'sharp';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { componentIdOf } from '../platform/event/components';
import { peopleFeature } from '../platform/features/people/peopleFeature';
import { programmeOf } from '../platform/features/programme/programmeOf';
import type { MobileAppManifest } from '../src/core/records';
import { accountOf, back, keptOn, linkFor, onTop, openVenue, press, signIn, type Venue } from './attendees';

const OPENING = 'Who Is the Street For?';

let venue: Venue;
let mateo: Page;

/**
 * Arrives through the attendee's own link, so no sign-in is needed. Without a time zone the
 * venue's usual page options apply.
 */
const deviceOf = (name: 'Ida' | 'Mateo', timezoneId?: string) =>
  venue.arrive(linkFor(venue.platform, accountOf(venue.platform, name)), timezoneId ? { timezoneId } : undefined);

beforeAll(async () => {
  venue = await openVenue();
  mateo = await deviceOf('Mateo');
});
afterAll(() => venue.close());

const title = (page: Page) => onTop(page).locator('.navigationBar__title').textContent();

/** The row of somebody, in the directory that Mateo has just opened. */
async function rowSeenByMateo(words: string) {
  // An earlier test may have left the directory open. Going home first makes the next press open
  // it anew instead of searching in an old list.
  if (await mateo.locator('.card--shown .attendees').count()) await press(mateo, 'Home');
  await press(mateo, 'Who’s Here');
  await mateo.locator('#attendeeSearch').fill(words);
  return mateo.locator('.attendees .list__row');
}

it('shows the others only what Ida shares, and keeps answers that could not be fetched', async () => {
  const ida = await deviceOf('Ida');
  const street = ida.getByRole('textbox', { name: 'Which street do you love most?' });
  await press(ida, 'My Settings');
  await street.fill('Blågårdsgade');
  await ida.locator('#bio').fill('Hedges, <b>mostly</b>.');
  await press(ida, 'Save');
  await ida.locator('#home.card--shown').waitFor();

  const row = await rowSeenByMateo('ida bruun');
  await row.locator('.liveDot').waitFor();
  await row.locator('img').waitFor();

  // Only the first request for the answers fails; the next one gets through. The wait for the
  // response is set up before the press, since a quick reply could otherwise be missed.
  await ida.route('**/GetProfileAnswers*', (route) => route.fulfill({ status: 500 }), { times: 1 });
  const failed = ida.waitForResponse('**/GetProfileAnswers*');
  await press(ida, 'My Settings');
  await failed;
  await ida.locator('#consentWithdrawnRadioOption').check();
  await press(ida, 'Save');
  await press(ida, 'Yes');
  await press(ida, 'My Settings');
  // The form was saved while the answers were missing from it. Finding the street again proves
  // that this save did not overwrite it with nothing.
  await expect.poll(() => street.inputValue()).toBe('Blågårdsgade');
  await press(ida, 'Save');
  await ida.locator('#home.card--shown').waitFor(); // without the question from before

  // The locator in row looks the element up at each use, so it also finds the row of the newly
  // opened directory.
  await rowSeenByMateo('ida');
  await row.getByText('B, Ida').click();
  // The pattern is anchored at both ends: initials, shortened name and role may appear, and
  // anything more, such as the bio or the street, fails the test.
  await expect.poll(() => mateo.locator('.selectedContact').innerText()).toMatch(/^IB\s+Ida B\s+Delegate\s*$/);
  await back(mateo);
});

it('lets Mateo go on while his settings are on their way, and tells him when they fail', async () => {
  const held: Route[] = [];
  // The route is kept without an answer, so the request stays open until the test fulfils it. The
  // home screen has to appear in the meantime.
  await mateo.route('**/UpdateContactSettings*', (route) => held.push(route));
  if (await mateo.locator('.card--shown .attendees').count()) await press(mateo, 'Home');
  await press(mateo, 'My Settings');
  await mateo.locator('#bio').fill('Still typing');
  await press(mateo, 'Save');
  await mateo.locator('#home.card--shown').waitFor({ timeout: 20_000 }); // sooner than the request gives up
  // The reply has a good HTTP status and says only in its body that saving failed. That must count
  // as a failure too.
  await held[0]?.fulfill({ json: { data: { Success: false } } });
  await mateo.getByText('Your settings could not be saved').waitFor();
  await press(mateo, 'OK');
});

it('keeps what Greta has chosen on either of her devices, also while one of them has no network', async () => {
  const account = accountOf(venue.platform, 'Greta');
  const [phone, laptop] = await Promise.all([1, 2].map(() => venue.arrive(linkFor(venue.platform, account))));
  if (!phone || !laptop) return;
  // Reads the platform's own state, so it shows what has really arrived and not what a device
  // displays.
  const stored = () => venue.platform.stateOf(peopleFeature).detailsOf(account);
  await press(phone, 'My Settings');
  await phone.locator('#consentWithdrawnRadioOption').check();
  await phone.locator('#bio').fill('Elms and *limes*');
  await press(phone, 'Save');
  await press(phone, 'Yes');
  await expect.poll(() => stored().Bio).toBe('Elms and *limes*');

  // Picks the consent out of what the laptop has stored, as the word true or false. Once it says
  // false, the phone's change has reached the laptop, and the laptop can go offline with a known
  // starting point.
  const nameOnLaptop = async () => /"ConsentGiven":(\w+)/.exec(await keptOn(laptop))?.[1];
  await expect.poll(nameOnLaptop).toBe('false');

  // The reload further down happens without a network and works only if a service worker is
  // already active.
  await laptop.evaluate(() => navigator.serviceWorker.ready);
  await laptop.context().setOffline(true);
  await press(laptop, 'My Settings');
  await laptop.locator('#youtube').fill('example.org/greta');
  await press(laptop, 'Save');
  await press(laptop, 'OK');

  // Now the two devices differ: the laptop holds an unsent address, while the phone changes bio
  // and consent. The laptop's late save may bring in its address but must not put back the old bio
  // or the withdrawn consent.
  await press(phone, 'My Settings');
  await phone.locator('#bio').fill('Only limes');
  await phone.locator('#consentGivenRadioOption').check();
  await press(phone, 'Save');
  await expect.poll(() => stored().Bio).toBe('Only limes');

  await laptop.reload();
  await press(laptop, 'My Settings');
  await laptop.getByText('Saved on this device').waitFor();
  expect(await laptop.locator('#youtube').inputValue()).toBe('example.org/greta');
  // This text is never saved. It stands for typing that is under way when the network returns.
  await laptop.locator('#bio').fill('Typed meanwhile');
  await laptop.context().setOffline(false);
  await expect.poll(() => JSON.stringify(stored().SocialMedia)).toContain('https://example.org/greta');
  expect(stored()).toMatchObject({ Bio: 'Only limes', ConsentGiven: true });
  // The untouched consent takes over the phone's value, whereas the field being edited keeps its
  // text.
  await expect.poll(() => laptop.locator('#consentGivenRadioOption').isChecked()).toBe(true);
  expect(await laptop.locator('#bio').inputValue()).toBe('Typed meanwhile');
}, 120_000);

it('asks Noor for her consent first, and shows Mateo the part of her photo that she chose', async () => {
  const noor = await venue.arrive();
  const question = noor.getByRole('dialog', { name: 'My Settings' });
  // The first two requests for the consent break off, so the dialog cannot know an earlier choice
  // and Save has to ask for one.
  await noor.route('**/GetAttendeeAppConsent*', (route) => route.abort(), { times: 2 });
  await noor.getByRole('button', { name: 'Who’s Here' }).click();
  await signIn(noor, accountOf(venue.platform, 'Noor'));
  await press(noor, 'OK');
  await question.getByRole('button', { name: 'Save' }).click();
  await noor.getByText('Please choose first').waitFor();
  await noor.reload();
  await question.locator('#consentGivenRadioOption:checked').waitFor();
  // Neither Escape nor going back may close the question: the next step still presses Save inside
  // it.
  await noor.keyboard.press('Escape');
  await noor.goBack();
  // A reply that lacks the Success field must be treated as a failed save, and the question must
  // stay open for another try.
  await noor.route('**/UpdateContactSettings*', (route) => route.fulfill({ json: { data: {} } }), { times: 1 });
  await question.getByRole('button', { name: 'Save' }).click();
  await noor.getByText('Your settings could not be saved').waitFor();
  await press(noor, 'OK');
  await question.getByRole('button', { name: 'Save' }).click();

  // As a camera sends it: lying on its side. Upright it is red above and blue below.
  const blue = { input: { create: { width: 400, height: 400, channels: 3, background: 'blue' } } } as const;
  // Red fills the left half and blue the right half of 800 by 400 pixels. Orientation 6 turns this
  // clockwise for display, so the left half ends up on top of a picture 400 wide and 800 high.
  const buffer = await sharp({ create: { width: 800, height: 400, channels: 3, background: 'red' } })
    .composite([{ ...blue, left: 400, top: 0 }])
    .withMetadata({ orientation: 6 })
    .jpeg()
    .toBuffer();
  await press(noor, 'My Photo');
  // These bytes are no image although the file name and type say JPEG. After the message the
  // attendee must be able to choose again.
  await choosePhoto(noor, Buffer.from('no picture'));
  await press(noor, 'OK');
  await choosePhoto(noor, buffer);
  const frame = noor.locator('cropper-selection');
  // Hovering puts the mouse in the middle of the frame, so pressing there grabs it. The drag goes
  // down in small steps, towards the blue half.
  await frame.hover();
  await noor.mouse.down();
  await noor.mouse.move(200, 700, { steps: 10 });
  await noor.mouse.up();
  await press(noor, 'Save');
  await noor.locator('img#myPhotoImage').waitFor();

  const photo = await (await rowSeenByMateo('noor haddad')).locator('img').getAttribute('src');
  const { dominant } = await sharp(await (await fetch(photo ?? '')).arrayBuffer()).stats();
  // JPEG does not keep colours exactly, so the check allows some room. Red above 50 would mean
  // that the wrong half was cut out or that the orientation was ignored.
  expect([dominant.r < 50, dominant.b > 200]).toEqual([true, true]);

  await noor.evaluate(() => navigator.serviceWorker.ready);
  await noor.context().setOffline(true);
  await noor.reload();
  await press(noor, 'My Photo');
  await press(noor, 'OK');
  await expect.poll(() => widthOf(noor, '#myPhotoImage')).toBe(400);
  await press(noor, 'Home');
  await press(noor, 'Lunch Code');
  await expect.poll(() => widthOf(noor, '#barcodeImage')).toBeGreaterThan(0);
});

async function choosePhoto(page: Page, buffer: Buffer) {
  // The wait begins before the press, because the chooser event is not repeated for a late
  // listener.
  const chooser = page.waitForEvent('filechooser');
  await press(page, 'Edit');
  await (await chooser).setFiles({ name: 'me.jpg', mimeType: 'image/jpeg', buffer });
}

/**
 * Gives 0 while the picture is not loaded and false for an element that is no image, so polling
 * goes on in both cases.
 */
const widthOf = (page: Page, image: string) =>
  page.locator(image).evaluate((element) => element instanceof HTMLImageElement && element.naturalWidth);

it('leads from a speaker to handouts and session, after a first download that failed', async () => {
  const page = await deviceOf('Ida', 'Pacific/Honolulu');
  await page.getByRole('button', { name: 'Speakers', exact: true }).waitFor();
  const blob = await speakersBlobOf(page.url());
  // The failure is set up after the home screen has appeared and holds for one request. The first
  // press therefore ends in a message, and the second one must download again.
  await page.context().route(`**/${blob}*`, (route) => route.fulfill({ status: 404 }), { times: 1 });
  await press(page, 'Speakers');
  await press(page, 'OK');
  await press(page, 'Home');
  await press(page, 'Speakers');

  await page.locator('#speakerSearch').fill('sandberg');
  await page.getByText('Nils Sandberg').click();
  await press(page, 'Handouts');
  await page.getByText('Three trench sections with prices').click();
  await expect.poll(() => title(page)).toBe('Three trench sections with prices');
  // Going back has to reveal the screens in reverse order: from the handout to the list, then to
  // the speaker, then to the search.
  for (const revealed of ['Handouts', 'Details', 'Speakers']) {
    await back(page);
    await expect.poll(() => title(page)).toBe(revealed);
  }

  // The opening talk is on the evening before in Honolulu: day and time say so together.
  await page.locator('#speakerSearch').fill('holt');
  await page.getByText('Maren Holt').click();
  const talk = page.getByRole('button', { name: OPENING });
  // If no session had this name, the date would be invalid and the expectations below would fail.
  const { StartDateTimeUtc } = programmeOf(venue.platform.event).find(({ Name }) => Name === OPENING) ?? {};
  const inHonolulu = (style: Intl.DateTimeFormatOptions) =>
    new Date(StartDateTimeUtc ?? '').toLocaleString('en-US', { timeZone: 'Pacific/Honolulu', hour12: false, ...style });
  const line = await talk.innerText();
  expect(line).toContain(inHonolulu({ dateStyle: 'full' }));
  expect(line).toContain(`${inHonolulu({ timeStyle: 'short' })} - `);
  await talk.click();
  await expect.poll(() => title(page)).toBe('Session');
});

/** The launch address names the manifest, and that names the blob. */
async function speakersBlobOf(launch: string) {
  const { searchParams } = new URL(launch);
  const { Data } = await (await fetch(`${searchParams.get('blobUri')}/${searchParams.get('id')}`)).json();
  const { ComponentDataManifests }: MobileAppManifest = Data;
  return ComponentDataManifests.find(({ ComponentId }) => ComponentId === componentIdOf('speakers'))?.DataStorageId;
}
