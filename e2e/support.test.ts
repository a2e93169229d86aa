/*
 * Plays both sides of live support: attendees in browser pages, and a desk that is either a page
 * of its own or the platform's support state called directly. A question starts as waiting, is
 * taken by the desk, and ends when one side closes it. The tests share one venue and ask as the
 * same person, so each has to end its ticket before the next begins. Network gaps are made on the
 * browser context, which lets the platform change while a page cannot hear of it.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it, onTestFinished, vi } from 'vitest';
import { roomsFeature } from '../platform/features/rooms/roomsFeature';
import { supportFeature } from '../platform/features/support/supportFeature';
import { accountOf, linkFor, openVenue, press, type Venue } from './attendees';

vi.setConfig({ testTimeout: 240_000 });

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue({ withoutCameras: true });
});
afterAll(() => venue.close());

const QUESTION = 'Where is my coat?';

/**
 * Leaves the page with a lodged question, and hands back the contact id under which the desk knows
 * it.
 */
async function askAsIda() {
  const account = accountOf(venue.platform, 'Ida');
  const page = await venue.arrive(linkFor(venue.platform, account));
  // Runs after a failed test too, so no page of Ida's stays connected into the next one.
  onTestFinished(() => page.context().close());
  await press(page, 'Ask Us');
  await ask(page);
  return { page, id: account.details.Id };
}

async function ask(page: Page) {
  await page.locator('#liveSupportQuestion').fill(QUESTION);
  await page.locator('#getLiveSupportButton').click();
  await page.locator('#liveSupportDetails').getByText('3').waitFor();
}

/** With the phone's own button. */
const goBackOnPhone = (page: Page) =>
  page.evaluate(async () => {
    // The listener has to be there before `history.back()`, which returns at once and fires
    // popstate later. Awaiting it keeps the next step from running ahead of the navigation.
    const hasGone = new Promise((resolve) => addEventListener('popstate', resolve, { once: true }));
    history.back();
    await hasGone;
  });

/**
 * Asks the platform afresh on each call. Undefined means that the desk has no entry for this
 * person, which is how the tests recognise a ticket that is over.
 */
const visitor = async (id: string) =>
  (await venue.platform.stateOf(supportFeature).visitors()).find(({ contactId }) => contactId === id);

it('waits, chats, and talks by video through a hole in the network', async () => {
  const { platform } = venue;
  const desk = await venue.arrive(`${platform.origin}/organiser/support/desk`);
  onTestFinished(() => desk.context().close());
  const { page, id } = await askAsIda();
  const conversation = page.locator('#showLiveSupportChatActionSheet');
  const ofIda = desk.locator('article', { hasText: 'Ida Bruun' });
  const offer = page.getByText('A team member is ready');
  await ofIda.getByRole('button', { name: 'Take' }).click();
  await offer.waitFor();
  // The desk takes its offer back once. Waiting for the offer to vanish matters, since the wait
  // after the second Take would otherwise be met by the first offer.
  await ofIda.getByRole('button', { name: 'Let them wait' }).click();
  await offer.waitFor({ state: 'detached' });
  await ofIda.getByRole('button', { name: 'Take' }).click();
  await offer.waitFor();
  await goBackOnPhone(page); // the offer stays
  // Accept can still be pressed, which is the proof that going back did not dismiss the offer.
  await press(page, 'Accept');
  await conversation.getByText(QUESTION).waitFor();
  await ofIda.getByRole('textbox').fill('On the third hook.');
  await ofIda.getByRole('button', { name: 'Answer' }).click();
  await conversation.getByText('On the third hook.').waitFor();
  await press(page, 'Close');
  // The next answer has to find the chat closed, because it is expected as a notice with a Reply
  // button and not as a line in the conversation.
  await conversation.waitFor({ state: 'detached' });
  await ofIda.getByRole('textbox').fill('Did you find it?');
  await ofIda.getByRole('button', { name: 'Answer' }).click();
  await page.locator('.personNotice').getByText('Did you find it?').waitFor();
  await press(page, 'Reply');
  await conversation.getByText('Did you find it?').waitFor();

  await conversation.locator('#requestVideoCallButton').click();
  await ofIda.getByRole('button', { name: 'Take the call' }).click();
  // The wait for the new tab starts together with the click; begun afterwards, it could miss a tab
  // that opens quickly.
  const [team] = await Promise.all([
    desk.context().waitForEvent('page'),
    ofIda.getByRole('link', { name: 'Drop in' }).click(),
  ]);
  const teamTile = page.locator('.participant', { hasText: 'Maren Holt' });
  const idasFace = team.locator('figure', { hasText: 'Ida Bruun' });
  await Promise.all([teamTile.waitFor(), idasFace.waitFor()]);

  const offlineBar = page.getByText('You are offline').last();
  await page.context().setOffline(true);
  await offlineBar.waitFor();
  await page.context().setOffline(false);
  // The locator is resolved anew at each use, so `last()` is detached only when no such bar is
  // left at all.
  await offlineBar.waitFor({ state: 'detached' });
  await press(page, 'Mic');
  // Read on the team's side: the muting crossed the connection after the gap, so the call survived
  // it.
  await team.getByText('Ida Bruun (muted)').waitFor();

  // The desk hangs up while nobody hears it.
  await page.context().setOffline(true);
  // Called on the platform and awaited, so the call is over before the network returns and the
  // page has to find out on reconnecting.
  await platform.stateOf(supportFeature).endCall(id);
  await page.context().setOffline(false);
  await teamTile.waitFor({ state: 'detached' });
  await page.getByText('The call has ended').waitFor();
  await press(page, 'OK');
  await conversation.locator('#requestVideoCallButton').waitFor();
  // Hanging up empties the rooms of both sides, although the team's tab is still open.
  await expect
    .poll(() => platform.stateOf(roomsFeature).switchboard.rooms.flatMap(({ members }) => members))
    .toEqual([]);

  await ofIda.getByRole('button', { name: 'Close' }).click();
  await page.getByText('The support ticket was closed').waitFor();
  await press(page, 'OK');
  // Closing the ticket leaves the conversation readable until the attendee leaves it.
  await conversation.getByText('Did you find it?').waitFor();
  await conversation.locator('#cancelLiveSupportActiveButton').click();
  await conversation.waitFor({ state: 'detached' });
  await press(page, 'Ask Us');
  // With the ticket closed, Home leads straight out. While one is open it asks first, as the next
  // test shows.
  await press(page, 'Home');
  await page.locator('#home.card--shown').waitFor();
});

it('is over at once for whoever leaves, and the desk hears it when it can', async () => {
  const { page, id } = await askAsIda();
  // The reload further down happens offline, so the service worker has to be active before the
  // network goes.
  await page.evaluate(() => navigator.serviceWorker.ready);
  await page.context().setOffline(true);
  await page.locator('#cancelLiveSupportWidgetButton').click();
  await page.locator('#liveSupportDetails').waitFor({ state: 'detached' });
  // For the attendee it is over, while the platform has not heard and still lists the question.
  expect(await visitor(id)).toMatchObject({ status: 'waiting', question: QUESTION });

  // Reloading drops what the page held in memory. The platform can learn of the leaving only from
  // something stored on the device.
  await page.reload();
  await page.context().setOffline(false);
  await expect.poll(() => visitor(id)).toBeUndefined();
  expect(await page.locator('#liveSupportDetails').count()).toBe(0);

  await press(page, 'Ask Us');
  await ask(page);
  await press(page, 'Ask Us');
  // Nobody presses Accept here: with the support page open, being taken is enough to bring up the
  // active chat.
  await venue.platform.stateOf(supportFeature).take(id);
  await page.locator('#liveSupportActive').waitFor();
  await press(page, 'Home');
  // No keeps the ticket and the page, so Home can be pressed again; Yes ends the ticket on the
  // platform as well.
  await press(page, 'No');
  await press(page, 'Home');
  await press(page, 'Yes');
  await expect.poll(() => visitor(id)).toBeUndefined();
  await page.locator('#home.card--shown').waitFor();
});

it('asks only the device on which nobody has answered, and lets go of whom the desk has left', async () => {
  const { page, id } = await askAsIda();
  const tablet = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, 'Ida')));
  onTestFinished(() => tablet.context().close());
  const desk = venue.platform.stateOf(supportFeature);
  // The tablet never asked anything. The question reaches it through the account.
  await tablet.locator('#liveSupportDetails').waitFor();
  await desk.take(id);
  const offers = [page, tablet].map((device) => device.getByText('A team member is ready'));
  await Promise.all(offers.map((offer) => offer.waitFor()));
  await press(page, 'Accept');
  // Index 1 is the tablet, following the order of `[page, tablet]`. Accepting on the first device
  // withdraws the offer there.
  await offers[1]?.waitFor({ state: 'detached' });

  await press(page, 'Close');
  await press(page, 'Ask Us');
  await press(page, 'Home');
  await desk.close(id); // while the app asks whether that ends it
  await page.getByText('The support ticket was closed').waitFor();
  await press(page, 'OK');
  await press(page, 'Home');
  await page.locator('#home.card--shown').waitFor();
  // `count()` does not wait, so it comes last, after the other device has shown the notice and
  // gone home.
  expect(await tablet.getByText('The support ticket was closed').count()).toBe(0);
});
