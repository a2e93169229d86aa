/*
 * Checks that what an attendee has written outlives the app and reaches the platform once. A
 * killed app is played by closing the page and opening another in the same browser context, which
 * keeps the device's storage but nothing that was running. Whether something arrived, and how
 * often, is read from the platform's own state. The tests share one venue, so counts include
 * whatever earlier tests have sent.
 */
import type { Page, Route } from 'playwright';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { leadsFeature } from '../platform/features/leads/leadsFeature';
import { messagesFeature } from '../platform/features/messages/messagesFeature';
import { accountOf, back, linkFor, onTop, openVenue, press, signIn, type Venue } from './attendees';

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue();
});
afterAll(() => venue.close());

const arrive = (name: 'Ida' | 'Greta') => venue.arrive(linkFor(venue.platform, accountOf(venue.platform, name)));

/**
 * Reads the outboxes database past the app. The entries are joined into one string, so a caller
 * can look for a text without knowing how they are built.
 */
const draftsOn = (page: Page) =>
  page.evaluate(async () => {
    const open = indexedDB.open('outboxes');
    // An IndexedDB request has no result until its success event, so opening and reading each wait
    // for theirs.
    await new Promise((resolve) => open.addEventListener('success', resolve));
    const drafts = open.result.transaction('entries').objectStore('entries').getAll();
    await new Promise((resolve) => drafts.addEventListener('success', resolve));
    return drafts.result.join();
  });

/** The app was killed: nothing of it remains but what the device holds. A busy one takes a moment for the last key. */
async function startAgain(page: Page, written = '') {
  // Closing the page before the text has reached the database would lose it, and the test would
  // fail for the wrong reason.
  await expect.poll(() => draftsOn(page)).toContain(written);
  // Taken before the page closes. The context outlives it and hands its databases, local storage
  // and service worker to the next page.
  const device = page.context();
  await page.close();
  const next = await device.newPage();
  await next.goto(venue.platform.link);
  return next;
}

/** The platform does what it is asked, and its answer is lost. */
const loseAnswers = (page: Page, action: string) =>
  page.route(`**/${action}*`, (route) => route.fetch().then(() => route.abort()));

it('brings a letter back, and sends it once although its answer was lost and the app was killed', async () => {
  // Counts on the platform, where a letter shows even if the app never learnt that it arrived.
  const lettersOf = (text: string) =>
    venue.platform.stateOf(messagesFeature).letters.filter((letter) => letter.text === text).length;
  // Walks to the form and returns the field untouched, so that the same steps serve for writing
  // and for looking at what came back.
  const write = async (page: Page) => {
    await press(page, 'Partners');
    await page.getByText('Drizzle Works').click();
    await page.locator('.showMessageForm').click();
    return page.getByRole('textbox', { name: 'Message' });
  };
  let page = await arrive('Ida');
  await (await write(page)).fill('How deep are your drains?');
  page = await startAgain(page, 'How deep are your drains?');
  const kept = await write(page);
  await expect.poll(() => kept.inputValue()).toBe('How deep are your drains?');

  // GetMessages is lost as well, as its answer could tell the app that the letter has arrived. The
  // routes belong to this page, so the one opened next reaches the platform normally.
  for (const action of ['SendMessage', 'GetMessages']) await loseAnswers(page, action);
  await press(page, 'Send');
  await page.getByText('may have arrived').waitFor();
  page = await startAgain(page);
  const field = await write(page);
  await page.getByText('Your message is on its way').waitFor();
  await press(page, 'OK');
  // Nothing is left in the field and one letter has arrived, although the platform took the first
  // sending while the app was left in doubt.
  expect([await field.inputValue(), lettersOf('How deep are your drains?')]).toEqual(['', 1]);
}, 120_000);

it('shows no request again that is still on its way, and sends it once', async () => {
  const page = await arrive('Ida');
  const requests = () => venue.platform.stateOf(leadsFeature).length;
  const waiting: Route[] = [];
  // Holding the request keeps the sending unfinished while the form is closed and opened again.
  await page.route('**/SubmitLeadResponse*', (route) => void waiting.push(route));
  const send = onTop(page).locator('.surveyButtons button');
  const open = () => onTop(page).getByText('Ask for information').click();
  await press(page, 'Market Hall');
  await page.getByText('Lindqvist & Daughters').click();
  await open();
  await page.getByLabel('A call next week').check();
  await onTop(page).locator('textarea').fill('Elms, please');
  await send.click();
  await back(page);
  await open();
  // As long as the first request is out, the reopened form offers neither its text nor a second
  // sending.
  expect([await send.isDisabled(), await onTop(page).locator('textarea').inputValue()]).toEqual([true, '']);
  for (const route of waiting) await route.continue();
  await press(page, 'OK');
  await expect.poll(() => send.isEnabled()).toBe(true);
  // Counted after the button has come back, when a repeated request would already have had its
  // chance to arrive.
  expect([requests(), await onTop(page).locator('textarea').inputValue()]).toEqual([1, '']);
});

it.each(['first', 'last'])('keeps a post that was written %s when another window sends another', async (place) => {
  const sent = await arrive('Greta');
  // A second page of the same context: two windows of one device, which share the database holding
  // the drafts.
  const other = await sent.context().newPage();
  await other.goto(venue.platform.link);
  const field = (page: Page) => onTop(page).locator('textarea');
  const open = async (page: Page) => {
    await press(page, 'The Wall');
    await page.locator('.newPostBar').click();
  };
  const posts = [[other, `Birches, ${place}`] as const, [sent, `Alders, ${place}`] as const];
  // With "first" Birches is written before Alders, with "last" after it. Alders is the one sent
  // both times, so the draft that must survive is once the older and once the newer.
  for (const [page, text] of place === 'first' ? posts : posts.reverse()) {
    await open(page);
    await field(page).fill(text);
  }
  await press(sent, 'Post');
  await sent.locator('.list .wallPost', { hasText: `Alders, ${place}` }).waitFor();
  // This window is closed and replaced, so the text can only come back from the device.
  const again = await startAgain(other, `Birches, ${place}`);
  await open(again);
  await expect.poll(() => field(again).inputValue()).toBe(`Birches, ${place}`);
});

it('brings unsaved settings back after a new sign-in, until somebody leaves them', async () => {
  const account = accountOf(venue.platform, 'Greta');
  let page = await arrive('Greta');
  // A function rather than a fixed locator, because page is replaced below and a locator would
  // stay bound to the closed one.
  const bio = () => page.locator('#bio');
  const street = () => page.getByRole('textbox', { name: 'Which street do you love most?' });
  await press(page, 'My Settings');
  await bio().fill('Lindens');
  await street().fill('Elm Street');

  page = await startAgain(page, 'Elm Street');
  // The refusal makes the app ask for a new sign-in. It is lifted again before signIn, or My
  // Settings would be refused once more.
  await page.route('**/GetAttendeeAppConsent*', (route) => route.fulfill({ status: 401 }));
  await press(page, 'My Settings');
  await page.getByText('Please sign in again').waitFor();
  await press(page, 'Log in');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await page.unrouteAll();
  await signIn(page, account);
  await press(page, 'My Settings');
  await expect.poll(() => Promise.all([bio().inputValue(), street().inputValue()])).toEqual(['Lindens', 'Elm Street']);

  // Leaving on purpose, confirmed in the dialog, is what discards the draft. Closing the page, as
  // above, must not.
  await onTop(page).locator('.backButton').click();
  await press(page, 'Leave');
  await bio().waitFor({ state: 'hidden' });
  page = await startAgain(page);
  await press(page, 'My Settings');
  await street().waitFor();
  // The fields show what the account itself holds: its Bio, or nothing if it has none, and no
  // answer about the street, since that was never saved.
  expect([await bio().inputValue(), await street().inputValue()]).toEqual([account.details.Bio ?? '', '']);
}, 120_000);
