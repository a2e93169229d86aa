/*
 * Plays a live session with three pages that stay open throughout: two attendees and the host.
 * What one of them does is awaited on another's page, so it has to pass through the platform. The
 * tests build on each other in their order: each takes up the pages, tabs and moderation as the
 * one before has left them, and none can be moved or run alone without care for that.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { partitionOf, QUESTION_HUB } from '../platform/features/liveQuestions/QuestionDesk';
import { accountOf, back, linkFor, openVenue, press, type Venue } from './attendees';
import { openSession, sessionOnStage } from './onStage';

let venue: Venue;
let session: ReturnType<typeof sessionOnStage>;
let ida: Page;
let mateo: Page;
let host: Page;

beforeAll(async () => {
  venue = await openVenue();
  const { platform } = venue;
  session = sessionOnStage(platform);
  [ida, mateo, host] = await Promise.all([
    inTheHall('Ida'),
    inTheHall('Mateo'),
    venue.arrive(`${platform.origin}/organiser/host/${session.Id}`, {}),
  ]);
}, 150_000);
afterAll(() => venue.close());

async function inTheHall(name: 'Ida' | 'Mateo') {
  const page = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, name)));
  await openSession(page, session);
  return page;
}

/**
 * Part of a name is enough for Playwright, so "Recent" is found even with a count behind it.
 */
const tab = (page: Page, name: string) => page.getByRole('tab', { name }).click();
/**
 * Part of the text is enough here too: "pays?" finds both "Who pays?" and "Who really pays?",
 * while "Who pays?" finds only the first.
 */
const question = (page: Page, text: string) => page.locator('.question', { hasText: text });
/**
 * The button's name must fit exactly, as others on the same card may contain it.
 */
const hostDoes = (about: string, button: string) =>
  host.locator('article', { hasText: about }).getByRole('button', { name: button, exact: true }).click();

/**
 * Also sends a changed question, since `fill` replaces what stands in the field. It is done when
 * the field is empty again and the button has the focus.
 */
async function ask(page: Page, text: string) {
  await page.locator('.postContent').fill(text);
  await page.locator('.postQuestion').click();
  await expect.poll(() => page.locator('.postContent').inputValue()).toBe('');
  await page.locator('.postQuestion:focus').waitFor();
}

it('takes a question from its asker past a vote and the host’s answer', async () => {
  for (const page of [ida, mateo]) {
    await press(page, 'Live Question');
    await question(page, 'smallest change').waitFor();
    await tab(page, 'Recent');
  }
  // The tags must show as the letters they are: rendered as markup, they would be missing from the
  // text that Mateo's page is searched for.
  await ask(ida, 'Why <b>limes</b>?');
  // A question starts with one vote; Mateo's makes it two, which Ida's page must show.
  await question(mateo, 'Why <b>limes</b>?').getByLabel('Vote up: 1').click();
  await question(ida, 'limes').getByLabel('Vote up: 2').waitFor();
  expect(await question(mateo, 'limes').getByLabel('Edit or delete').count()).toBe(0);

  await host.locator('article', { hasText: 'limes' }).getByLabel('Your answer').fill('The bees.');
  await hostDoes('limes', 'Answer');
  // The count is part of the tab's name, so this click waits until the host's answer has been
  // counted.
  await tab(mateo, 'Answered 2');
  await question(mateo, 'The bees.').waitFor();
  // The next tests look for new questions on this tab of his.
  await tab(mateo, 'Recent');
});

it('holds a moderated question back until it is approved, and again when it is changed', async () => {
  await press(host, 'Moderate');
  // Moderation has to be on before Ida asks, or her question might go straight through.
  await host.getByText('Stop moderating').waitFor();
  await ask(ida, 'Who pays?');
  await tab(ida, 'My Questions');
  await question(ida, 'Who pays?').getByText('Awaiting approval').waitFor();
  expect(await question(mateo, 'Who pays?').count()).toBe(0);
  await hostDoes('Who pays?', 'Approve');
  await question(mateo, 'Who pays?').getByText('Ida Bruun').waitFor();

  await question(ida, 'Who pays?').getByLabel('Edit or delete').click();
  await press(ida, 'Edit Question');
  await press(ida, 'Submit Anonymously');
  await ask(ida, 'Who really pays?');
  // "pays?" fits the old and the new wording, so neither may be left: a change takes the approval
  // away.
  await question(mateo, 'pays?').waitFor({ state: 'detached' });
  // Leaving and coming back shows that the waiting question is found again, not just left on the
  // screen.
  await back(ida);
  await press(ida, 'Live Question');
  await tab(ida, 'My Questions');
  await question(ida, 'Who really pays?').getByText('Awaiting approval').waitFor();
  await hostDoes('Who really pays?', 'Approve');
  await question(mateo, 'Who really pays?').getByText('Anonymous').waitFor();
  const stored = await venue.platform.storage.rows('lq');
  const rows = stored.filter((row) => String(row.Question).includes('pays?'));
  // One row: the change has replaced the question rather than added another. Neither Ida's surname
  // nor her id may be in it, so the name is gone from the storage and not just hidden on the page.
  expect(rows).toHaveLength(1);
  expect(JSON.stringify(rows)).not.toMatch(RegExp(`Bruun|${accountOf(venue.platform, 'Ida').details.Id}`));

  await question(ida, 'pays?').getByLabel('Edit or delete').click();
  await press(ida, 'Delete Question');
  await press(ida, 'Yes');
  await question(mateo, 'pays?').waitFor({ state: 'detached' });
});

it('reads what was asked while the connection was away, and lets go of it with the page', async () => {
  const { storage, hub } = venue.platform;
  // Written straight into the storage, so no message tells of it; only reading again after the
  // lost connection can bring it. `Details` is JSON that breaks off, which must not keep the
  // question from showing.
  const row = { PartitionKey: partitionOf(session), RowKey: 'x_y', Question: 'Missed?', Approved: true, Details: '[{' };
  await storage.putRow({ prefix: 'lq', row });
  hub.dropAll();
  await question(mateo, 'Missed?').waitFor();
  await Promise.all([back(ida), back(mateo)]);
  // Nobody may be left in the hub's audience once both have gone back.
  await expect.poll(() => hub.audience({ hub: QUESTION_HUB })).toEqual([]);
});

it('counts the answers to the host’s polls, and keeps a word that is being typed', async () => {
  for (const page of [ida, mateo]) await page.getByRole('button', { name: /^Poll/ }).click();
  await ida.getByRole('button', { name: 'By bicycle' }).click();
  await mateo.getByRole('button', { name: 'On foot' }).click();
  await ida.getByRole('button', { name: '50% On foot' }).waitFor();

  // Gives an empty text when there is no alert, which the check after closing relies on.
  const heard = async () => (await ida.getByRole('alert').allTextContents()).join('');
  await hostDoes('one word', 'Start');
  await expect.poll(heard).toMatch(/^Live Poll: .+ one word\?$/);
  // Typed but not sent. Publishing the results changes the page around the field, and the later
  // click sends the word without typing it again, so it must have outlasted that.
  await ida.locator('.livePollTextAnswer input').fill('yes');
  await hostDoes('one word', 'Publish results');
  await ida.locator('.livePollWordCloudContainer').waitFor();
  await ida.locator('.livePollTextAnswer button').click();
  await ida.locator('.lightGreenInput').waitFor();
  // Written in capitals, it still counts as the same word: "yes" and "YES" make "yes (2)".
  await mateo.locator('.livePollTextAnswer input').fill('YES');
  await mateo.locator('.livePollTextAnswer button').click();
  await mateo.getByRole('img', { name: 'yes (2)' }).getByText('yes').waitFor();

  await hostDoes('one word', 'Close');
  await expect.poll(heard).toBe(''); // The earlier one isn't new.
  await hostDoes('get here', 'Close');
  await expect.poll(() => ida.getByRole('button', { name: 'By car' }).isDisabled()).toBe(true);
});

it('keeps a question that could not be sent, and that it names nobody, for the next start', async () => {
  const open = async () => {
    await ida.reload();
    await openSession(ida, session);
    await press(ida, 'Live Question');
  };
  await open();
  await ida.locator('.postContent').fill('Who decides?');
  await press(ida, 'Submit Anonymously');
  await ida.context().setOffline(true);
  await ida.locator('.postQuestion').click();
  await ida.getByText('Your question stays here').waitFor();
  // The network is back before the reload, which needs it to fetch the page; the draft must come
  // from the device all the same.
  await ida.context().setOffline(false);
  await open();
  await expect.poll(() => ida.locator('.postContent').inputValue()).toBe('Who decides?');
  // Were this choice lost, the kept question would go out under her name at the next try.
  expect(await ida.locator('.anonymousButton').getAttribute('aria-pressed')).toBe('true');
});
