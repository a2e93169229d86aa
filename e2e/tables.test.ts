/*
 * Seats attendees at one dinner through the browser while the platform's hall, read through
 * `dinner`, serves as the reference. The tests cover a race for a chair, an invitation shared by
 * two devices, a move by keyboard and a push on a stalled network. They share one venue, so seats
 * taken in one test stay taken for the next. Steps go through `onTop`, since pages opened earlier
 * remain beneath the current one.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { agendaItemIdOf } from '../platform/event/ids';
import { seatedAt } from '../platform/features/tables/Hall';
import { tablesFeature } from '../platform/features/tables/tablesFeature';
import { accountOf, back, linkFor, onTop, openVenue, press, type Venue } from './attendees';

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue({ withoutCameras: true });
});
afterAll(() => venue.close());

/**
 * Looked up at each call, so an assertion made after a change does not work on a hall fetched
 * before it.
 */
const dinner = () => venue.platform.stateOf(tablesFeature).hall(agendaItemIdOf('Canopy Dinner'));
/**
 * Throws on an unknown name, so that a misspelt table stops the test here and not in a later
 * comparison.
 */
const tableOf = (name: string) => {
  const table = dinner().tables.find((table) => table.name === name);
  if (!table) throw new Error(`No table is called ${name}`);
  return table;
};

/** The organiser's buttons beside a table. */
const play = (name: string, action: 'fill' | 'free') =>
  fetch(`${venue.platform.origin}/organiser/seats`, {
    method: 'POST',
    body: new URLSearchParams({ hall: dinner().id, table: tableOf(name).id, do: action }),
  });

const tap = (page: Page, text: string | RegExp) => onTop(page).getByRole('button', { name: text }).click();

async function openDinnerOf(name: 'Ida' | 'Mateo') {
  const page = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, name)));
  await openDinner(page);
  return page;
}

async function openDinner(page: Page) {
  await press(page, 'Who Sits Where');
  await tap(page, /^Canopy Dinner/);
}

it('gives the last chair to one of two, and tells the other', async () => {
  const [ida, mateo] = await Promise.all([openDinnerOf('Ida'), openDinnerOf('Mateo')]);
  // Ida already has a party to complete and Mateo has no table, so they come to the same list by
  // different rows.
  await tap(ida, 'Allocate remaining guests');
  await tap(mateo, /^No table yet/);
  for (const page of [ida, mateo]) {
    await tap(page, /^Linden/);
    await tap(page, 'Join Linden');
  }
  // Both have the question open before either confirms, so the two requests really compete.
  await Promise.all([ida, mateo].map((page) => press(page, 'Yes')));

  const isRefused = (page: Page) => page.getByText('Somebody may have been faster').isVisible();
  // Sorting makes it irrelevant who wins: false comes before true. Until the refusal arrives the
  // list is two times false, and two refusals would never match.
  await expect.poll(async () => [await isRefused(ida), await isRefused(mateo)].sort()).toEqual([false, true]);
  const [loser, winner] = (await isRefused(ida)) ? [ida, mateo] : [mateo, ida];
  await onTop(winner).getByRole('button', { name: 'Release my seats' }).waitFor();
  // Full to the last chair and not beyond, whichever of them got it.
  expect(seatedAt(dinner(), tableOf('Linden').id)).toHaveLength(tableOf('Linden').seats);

  // The others have moved on: what is left to choose from says so.
  await press(loser, 'OK');
  await back(loser);
  await onTop(loser)
    .getByRole('button', { name: /^Rowan/ })
    .waitFor();
  // `count()` does not wait. Rowan's row has to be there first, or an empty list would pass as one
  // without Linden.
  expect(
    await onTop(loser)
      .getByRole('button', { name: /^Linden/ })
      .count(),
  ).toBe(0);
});

it('keeps an invitation to a table that has filled up, until it is accepted on one of two devices', async () => {
  const [page, other] = await Promise.all([openDinnerOf('Mateo'), openDinnerOf('Mateo')]);
  await tap(other, /^Femke Postma/);
  // Typed but not sent. It has to survive both the table filling up and the reload.
  await onTop(other).getByRole('textbox').fill('Gladly');
  await play('Rowan', 'fill');
  await other.reload();
  await openDinner(other);
  await tap(other, /^Femke Postma/);
  await expect.poll(() => onTop(other).getByRole('textbox').inputValue()).toBe('Gladly');
  await tap(page, /^Femke Postma/);
  await tap(page, 'Accept Invitation');
  await page.getByText('This table has filled up').waitFor();
  await press(page, 'OK');
  await play('Rowan', 'free');
  // The same page accepts as soon as a chair is free; the refusal did not use up the invitation.
  await tap(page, 'Accept Invitation');
  await onTop(page).getByRole('button', { name: 'Rowan - Change table' }).waitFor();
  await onTop(page).getByText('Accepted').waitFor();

  // The other device is not reloaded here, so it learns of the acceptance by itself.
  await onTop(other).getByText('Accepted').waitFor();
  await back(other);
  await onTop(other).getByRole('heading', { name: 'Canopy Dinner', level: 1 }).waitFor();
});

const focused = (page: Page) =>
  page.evaluate(() => {
    const element = document.activeElement;
    // Uses `||` and not `??`, so that an empty label or text falls through to the next source. A
    // control inside a label, such as a checkbox, is named by that label's text.
    const text = element?.ariaLabel || element?.closest('label')?.textContent || element?.textContent;
    return { name: text?.trim() ?? '', isRow: element?.matches('.list__row') };
  });

/** As far as it takes: from control to control with Tab, and from row to row of a list with the arrow. */
async function moveTo(page: Page, name: RegExp) {
  // Moves before it looks, so a control that has the focus already is not accepted at once. The
  // limit of 60 turns an unreachable control into an error instead of an endless loop.
  for (let presses = 0; presses < 60; presses += 1) {
    await page.keyboard.press((await focused(page)).isRow ? 'ArrowDown' : 'Tab');
    if (name.test((await focused(page)).name)) return;
  }
  throw new Error(`The keyboard never comes to ${name}`);
}

it('moves one of a party of three to another table by the keyboard alone', async () => {
  const page = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, 'Ida')), {
    viewport: { width: 1440, height: 900 },
  });
  const heading = (text: string) => onTop(page).getByRole('heading', { name: text, level: 1 }).waitFor();
  // Waiting for the heading keeps the next `moveTo` from walking the old page. `opens` is left out
  // where a question appears instead of a page.
  async function choose(name: RegExp, opens?: string) {
    await moveTo(page, name);
    await page.keyboard.press('Enter');
    if (opens) await heading(opens);
  }
  await page.getByRole('button', { name: 'Who Sits Where' }).waitFor();
  await choose(/^Who Sits Where/, 'Who Sits Where');
  await choose(/^Canopy Dinner/, 'Canopy Dinner');
  await choose(/^Linden/, 'Change table');
  await choose(/^Magnolia/, 'Magnolia');
  await moveTo(page, /^Asger/);
  // Space marks one person for the move and opens nothing, so the rest of the party stays where it
  // is.
  await page.keyboard.press('Space');
  await choose(/^Join Magnolia/);
  // The question has to be up before the keyboard looks for Yes, or the presses would go to the
  // page behind it.
  await page.getByText('Are you sure you would like').waitFor();
  await choose(/^Yes/, 'Canopy Dinner');
  await onTop(page)
    .getByRole('button', { name: /^Magnolia/ })
    .waitFor();
});

it('opens the function that a push names from what the device has, however slow the platform is', async () => {
  const account = accountOf(venue.platform, 'Mateo');
  const page = await venue.arrive(`${linkFor(venue.platform, account)}&phone=Android`);
  await press(page, 'Who Sits Where');
  // The list has to have arrived before requests are stalled below, since the push is answered
  // from it.
  await onTop(page)
    .getByRole('button', { name: /^Canopy Dinner/ })
    .waitFor();
  await press(page, 'Home');
  await page.route('**/GetTableAllocations?*', () => {}); // never answers

  const { phones, event } = venue.platform;
  const { Id } = account.details;
  await expect.poll(() => phones.reaches(Id)).toBe(true);
  phones.tell(phones.connected[0]?.id ?? '', { type: 'pause' });
  // The push has to meet an app in the background, so the platform must have noted the pause
  // before it is sent.
  await expect.poll(() => phones.connected[0]?.isInBackground).toBe(true);
  const component = event.configuration.MobileAppComponents.find(({ Type }) => Type === 'TableAllocation');
  const message = 'Femke invites you';
  phones.push(Id, { title: '', message, componentId: component?.Id ?? '', itemId: dinner().id });
  await press(page, message);
  // The allocations request is still hanging, so this heading can only come from what was loaded
  // earlier.
  await onTop(page).getByRole('heading', { name: 'Canopy Dinner', level: 1 }).waitFor();
});
