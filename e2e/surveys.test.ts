/*
 * Fills in surveys in the browser and compares what the platform has stored, read through
 * `sentBy`, with what was answered. The tests cover a failed submission, one made offline across a
 * change of account, and the survey met on leaving a session. They share one venue and its stored
 * submissions, so order counts: the last test expects a single entry from Mateo and relies on the
 * one before leaving him none.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { surveysFeature } from '../platform/features/surveys/surveysFeature';
import { accountOf, linkFor, openVenue, press, signIn, type Venue } from './attendees';
import { openSession, sessionOnStage } from './onStage';

const WHOLE = 'Kerb & Canopy as a Whole';

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue();
});
afterAll(() => venue.close());

const linkOf = (name: 'Ida' | 'Mateo' | 'Greta') => linkFor(venue.platform, accountOf(venue.platform, name));
/**
 * Gives one list of values per submission, so comparing the outer list also catches a survey sent
 * twice.
 */
const sentBy = (name: 'Ida' | 'Mateo' | 'Greta') =>
  venue.platform
    .stateOf(surveysFeature)
    .filter(({ contactId }) => contactId === accountOf(venue.platform, name).details.Id)
    .map(({ values }) => Object.values(values));

async function openSurveys(page: Page) {
  await press(page, 'How Was It?');
  await page.locator('.sessionSurveyList').getByText('Who Is the Street For?').waitFor();
}

async function logOut(page: Page) {
  for (const button of ['Home', 'Log out', 'Yes']) await press(page, button);
  await page.getByRole('button', { name: 'Log in', exact: true }).waitFor();
}

it('asks for what is missing, and keeps answers that could not be sent for the next opening', async () => {
  const page = await venue.arrive(linkOf('Greta'));
  await openSurveys(page);
  await page.getByText(WHOLE).click();
  await page.getByLabel('Which city should be next?').fill('Ghent');
  await press(page, 'Send');
  await press(page, 'OK');
  // Only the text was filled in. The page names the missing answer instead of sending.
  await page.getByText('This question needs an answer.').waitFor();
  await page.getByLabel('Partly agree').check();
  // With `times: 1` the failure hits the first attempt alone; the one after the reload goes
  // through.
  await page.route('**/SubmitSurvey*', (route) => route.fulfill({ status: 500 }), { times: 1 });
  await press(page, 'Send');
  await page.getByText('Unable to Submit').waitFor();

  await page.reload();
  await openSurveys(page);
  await page.getByText(WHOLE).click();
  // Nothing is filled in again: the choice and 'Ghent' come back from the device.
  await press(page, 'Send');
  await page.getByText('Survey Sent').waitFor();
  expect(sentBy('Greta')).toEqual([expect.arrayContaining(['1', 'Ghent'])]);
});

it('sends answers given without a network once, and only for who gave them', async () => {
  const first = await venue.arrive(linkOf('Ida'));
  const device = first.context();
  await openSurveys(first);
  await first.getByText(WHOLE).click();
  await first.getByRole('radio', { name: 'Disagree', exact: true }).check();
  // This outlasts the offline spell. Being set on the context, it also covers the page opened
  // later, so Ida's answers stay unsent even once the device is online.
  await device.route('**/SubmitSurvey*', (route) => route.abort());
  await device.setOffline(true);
  await press(first, 'Send');
  await first.getByText('will be sent when you are online').waitFor();
  // A killed browser may never have written its local storage.
  await first.evaluate(() => localStorage.removeItem('surveySubmissions'));
  // Closes the page but not its context, whose storage remains: the same device, started again.
  await first.close();

  await device.setOffline(false);
  const again = await device.newPage();
  await again.goto(venue.platform.link);
  await openSurveys(again);
  // For Ida the survey counts as answered, though nothing has arrived yet.
  await again.getByText(WHOLE).waitFor({ state: 'detached' });

  await logOut(again);
  // The way is free again only after Ida has logged out, so anything sent now would go out during
  // Mateo's login.
  await device.unrouteAll();
  await again.goto(linkOf('Mateo'));
  await openSurveys(again);
  await again.getByText(WHOLE).waitFor();
  // Ida's answers went out neither in her name nor in his, and the survey is still open to him.
  expect([sentBy('Ida'), sentBy('Mateo')]).toEqual([[], []]);

  const posts = () => venue.platform.requests.filter(({ path }) => path.endsWith('SubmitSurvey')).length;
  // Counted from here, because Greta's submission is already among the requests.
  const before = posts();
  await logOut(again);
  await again.goto(linkOf('Ida'));
  await expect.poll(() => sentBy('Ida')).toEqual([expect.arrayContaining(['4'])]);
  await openSurveys(again);
  // Opening the list first gives a second sending time to show up; the difference has to stay at
  // 1.
  expect([sentBy('Mateo'), posts() - before]).toEqual([[], 1]);
}, 120_000);

it('asks who answers before it asks anything else, then on the way out of a session, and only once', async () => {
  const session = sessionOnStage(venue.platform);
  const page = await venue.arrive();
  const sessionPage = page.locator('.sessionPage');
  await openSession(page, session);
  await page.locator('.startSurveyButton').click();
  await press(page, 'Log in');
  await page.getByRole('dialog').waitFor({ state: 'detached' }); // nothing behind it takes the keys before
  await signIn(page, accountOf(venue.platform, 'Mateo'));
  await page.locator('#joinSessionButtonContainer button').click();
  // Leaving a session that has been joined is what brings up the survey.
  await page.goBack();
  for (const name of ['5', 'Just right']) await page.getByRole('radio', { name }).check();
  await press(page, 'Send');
  await press(page, 'OK');
  await sessionPage.waitFor({ state: 'detached' });
  // Two answers, four values: the questions left alone keep their places in the list.
  expect(sentBy('Mateo')).toEqual([['5', null, 'right', '']]);

  await page.locator('.agendaItemRow', { hasText: session.Name }).click();
  await page.locator('#joinSessionButtonContainer button').click();
  expect(await page.locator('.startSurveyButton').count()).toBe(0);
  await page.goBack();
  // The same way in and out as before, but the page closes without a Send in between.
  await sessionPage.waitFor({ state: 'detached' });
});
