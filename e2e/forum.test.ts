/*
 * Lets two attendees and a guest talk in one session's forum while connections drop and requests
 * are delayed. The guest writes straight into the platform's state, the attendees through the
 * page. One list of expected lines grows along the way, and both pages are compared with the whole
 * of it, so each step builds on those before.
 */
import type { Page, Route } from 'playwright';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { agendaItemIdOf } from '../platform/event/ids';
import { forumOf } from '../platform/features/chat/Chats';
import { chatFeature } from '../platform/features/chat/chatFeature';
import { accountOf, linkFor, openVenue, press, type Venue, whileAway } from './attendees';

const TALK = 'Sixty Kilometres of Sunday';
/**
 * Derived from the session's name and used both to write as the guest and to find the forum's
 * members in the hub.
 */
const FORUM = forumOf({ AgendaItemId: agendaItemIdOf(TALK) });

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue();
  await venue.platform.storage.start();
});
afterAll(() => venue.close());

async function openForumAs(name: 'Ida' | 'Mateo') {
  const tallEnoughForTheProgramme = { viewport: { width: 800, height: 3000 } };
  const page = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, name)), tallEnoughForTheProgramme);
  await press(page, 'Programme');
  await page.getByText(TALK).first().click();
  await press(page, 'Discussion Forum');
  return page;
}

const field = (page: Page) => page.getByPlaceholder('Type a message');
/**
 * Rows still marked as sending are left out, so a line counts only after that mark has gone.
 */
const said = (page: Page) => page.locator('.chatRow:not(.chatRow--sending) .chatRow__bubble').allTextContents();

async function write(page: Page, text: string) {
  await field(page).fill(text);
  await press(page, 'Send');
}

it('two attendees talk in a forum, through a tunnel and a time away', async () => {
  const guest = venue.platform.stateOf(chatFeature);
  // The lines contain markup on purpose. Text contents match them only if the page shows the
  // characters instead of turning them into elements.
  const lines = ['<img src=x onerror=alert(1)>'];
  // Appends the line and compares the complete list, so a lost, doubled or misplaced line fails
  // too. Calls must follow the order in which the lines should stand.
  const expectSaid = async (line: string, ...pages: Page[]) => {
    lines.push(line);
    for (const page of pages) await expect.poll(() => said(page)).toEqual(lines);
  };
  await guest.write(FORUM, { text: lines.join() });
  const [ida, mateo] = await Promise.all([openForumAs('Ida'), openForumAs('Mateo')]);

  await write(ida, '<b>Is</b> 2 < 3\nand 3 > 2?');
  await expectSaid('<b>Is</b> 2 < 3\nand 3 > 2?', ida, mateo);
  expect(await ida.locator('.chatRow--right bdi').allTextContents()).toEqual(['Me']);
  expect(await mateo.locator('.chatRow--left bdi').allTextContents()).toEqual(['Maren Holt', 'Ida Bruun']);

  await mateo.context().setOffline(true);
  await write(mateo, 'From the tunnel');
  await mateo.getByText('Your message could not be sent').waitFor();
  await press(mateo, 'OK');
  // The unsent text is back in the field, and is sent from there further down without being typed
  // again.
  expect(await field(mateo).inputValue()).toBe('From the tunnel');
  await mateo.context().setOffline(false);
  await mateo.getByText('You are offline').waitFor({ state: 'hidden' });
  // Both must have rejoined before the next interruption begins, or it would overlap with the one
  // just ended.
  await expect.poll(() => venue.platform.hub.members(FORUM)).toHaveLength(2);

  await whileAway(venue.platform, FORUM, () => guest.write(FORUM, { text: 'Anybody there?' }));
  await expectSaid('Anybody there?', ida, mateo);
  await press(mateo, 'Send');
  await expectSaid('From the tunnel', mateo, ida);

  // On weak Wi-Fi a line takes its time, and stands behind those that were faster.
  const held: Route[] = [];
  // Just the writing is held. Reading goes on, so Mateo keeps seeing Ida's lines while his own
  // waits.
  const hold = (route: Route) => (route.request().method() === 'POST' ? void held.push(route) : route.continue());
  await mateo.route('**/storage/table/**', hold);
  await write(mateo, 'Slow');
  await expect.poll(() => held.length).toBe(1);
  await ida.waitForTimeout(1000); // The message has been dated already, in whole seconds.
  for (const line of ['One', 'Two', 'Three']) {
    await write(ida, line);
    // Holds for Mateo's page as well, since his Slow is still being sent and said leaves it out.
    await expectSaid(line, ida, mateo);
  }
  await mateo.unroute('**/storage/table/**');
  await Promise.allSettled(held.map((route) => route.continue()));
  // Slow was written before One, Two and Three but arrives after them, and has to stand last on
  // both pages.
  await expectSaid('Slow', mateo, ida);
}, 120_000);
