/*
 * Follows live sessions as the audience sees them: waiting room, broadcast, interpretation,
 * reactions, recording and the reports about attendance. The tests act on the studio at the
 * platform, moving the start, broadcasting or ending, and then wait for the pages to follow. All
 * of them share one venue, and two use the same session, so each sets the start time it needs and
 * closes its pages at the end. What can be heard is compared as a list of the videos that are
 * playing.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { agendaItemIdOf } from '../platform/event/ids';
import { LATE_SESSION, SOON_SESSION } from '../platform/event/programme/studio';
import { broadcastsFeature } from '../platform/features/broadcasts/broadcastsFeature';
import { groupOf } from '../platform/features/broadcasts/Studio';
import { leadsFeature } from '../platform/features/leads/leadsFeature';
import { accountOf, back, linkFor, openVenue, press, type Venue, whileAway } from './attendees';
import { findSession, playing } from './watching';

// Videos are decoded without a graphics card here, which takes long beside other journeys.
vi.setConfig({ testTimeout: 120_000 });

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue();
});
afterAll(() => venue.close());

const broadcasts = () => venue.platform.stateOf(broadcastsFeature);
/**
 * The whole list is compared, order included, so an extra video fails as well as a missing one.
 * Called without names, it expects silence.
 */
const hears = (page: Page, ...videos: string[]) => expect.poll(() => playing(page)).toEqual(videos);
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

async function enter(name: 'Ida' | 'Mateo', session: string) {
  const page = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, name)));
  await press(page, 'Programme');
  await (await findSession(page, session)).click();
  // The page is handed back only once the session's group has a member. A change made in the
  // studio before that might reach nobody.
  await expect.poll(() => venue.platform.hub.members(groupOf(agendaItemIdOf(session))).length).toBeGreaterThan(0);
  return page;
}

it('leads from the waiting room to the recording, and out', async () => {
  const { studio, captioner } = broadcasts();
  const id = agendaItemIdOf(SOON_SESSION);
  // Ten minutes leave ample time to see the countdown. Moving the start to two seconds from now
  // then lets it run out while the page is open, without a reload.
  studio.beginIn(id, 600_000);
  const page = await enter('Ida', SOON_SESSION);
  await press(page, 'Join Live Session');
  await page.getByText('Starting in').waitFor();
  studio.beginIn(id, 2000);
  await button(page, 'Raise Hand').waitFor();
  await hears(page, 'loud');
  // A handle stays with this one element, where a locator would look it up anew. If the page
  // replaced the video later, the old element would have no box and the size checks below would
  // fail, so they also prove that it keeps playing in place.
  const video = await page.locator('#liveStreamVideoIFrame video').elementHandle();

  await press(page, 'Dansk');
  await hears(page, 'quiet', 'loud');
  await press(page, 'CC');
  await captioner.write(id, '<b>Hello</b>');
  // The caption has to show its tags as plain text. Were they taken as markup, the page would hold
  // only "Hello" and this text would never be found.
  await page.getByText('<b>Hello</b>').waitFor({ state: 'attached' });

  await press(page, 'Request Info from Sponsors');
  await button(page, 'Request Info').first().click();
  await page.getByRole('radio').first().click();
  const [picture, form] = [await video?.boundingBox(), await page.locator('.page__content').last().boundingBox()];
  // The picture shrinks to 195 pixels, half of a page 390 wide, and the form has to begin below
  // its lower edge. With a picture at y 0 and 110 high, the form must start beyond 110.
  expect(picture?.width).toBe(195);
  expect(form?.y).toBeGreaterThan((picture?.y ?? 0) + (picture?.height ?? 0));
  await page.locator('.surveyButtons button').click();
  await press(page, 'OK');
  // The list has to hold exactly one lead, while fields not named here are ignored.
  expect(venue.platform.stateOf(leadsFeature)).toMatchObject([{ sessionId: id, responseType: 'UnattendedSession' }]);
  await back(page);

  await page.setViewportSize({ width: 844, height: 390 });
  // Turned sideways, the video fills the full height of 390. It is rounded because a scaled video
  // may measure a fraction of a pixel more or less.
  await expect.poll(async () => Math.round((await video?.boundingBox())?.height ?? 0)).toBe(390);
  await page.setViewportSize({ width: 390, height: 844 });
  await expect.poll(async () => (await video?.boundingBox())?.width).toBe(390);

  studio.endNow(id);
  await page.locator('#preSessionVideoContainer iframe').waitFor();
  await hears(page, 'loud');
  await press(page, 'Play Session Recording');
  await page.locator('#liveStreamVideoIFrame iframe').waitFor();
  await hears(page, 'loud');
  await back(page);
  await page.locator('.skipButton').click();
  await page.locator('.playerArea').waitFor({ state: 'detached' });
  // Leaving the player has to take the page out of the session's group too, or it would go on
  // receiving what is sent there.
  await expect.poll(() => venue.platform.hub.members(groupOf(id))).toEqual([]);
  await page.context().close();
});

it('reports who attends and what they watch, to an event without check-in jobs', async () => {
  const { platform } = venue;
  const { studio } = broadcasts();
  const id = agendaItemIdOf(SOON_SESSION);
  // A negative delay puts the start one second into the past, so the session can be joined without
  // a countdown.
  studio.beginIn(id, -1000);
  // The blank page gives the script and the route below time to be in place. Both have to be there
  // before the app loads for the first time.
  const page = await venue.arrive('about:blank');
  // The scans wait for a random part of three minutes.
  await page.addInitScript('{ const { random } = Math; Math.random = () => random() / 1000; }');
  await page.route(/\/api\/(Login|Component\/FetchComponentKeys)/, async (route) => {
    const response = await route.fetch();
    // The real answer is passed on with the key for check-in jobs renamed, so the app finds none
    // under the name it looks for. The rest of the answer stays as it was.
    await route.fulfill({ response, body: (await response.text()).replace('CheckInAttendeeJobType', 'Unused') });
  });
  const greta = accountOf(platform, 'Greta');
  await page.goto(linkFor(platform, greta));
  await press(page, 'Programme');
  await (await findSession(page, SOON_SESSION)).click();
  await press(page, 'Join Live Session');
  await press(page, 'Dansk');

  const contactId = greta.details.Id;
  // Entries without a quantity, or with 0, are left out, and so are those of other attendees.
  const billed = () => platform.activity.filter((doing) => doing.quantity && doing.contactId === contactId);
  // The two views may be reported in either order, so the lines are sorted before they are
  // compared.
  await expect
    .poll(() =>
      billed()
        .map(({ context, contextId }) => `${context} ${contextId}`)
        .sort(),
    )
    .toEqual([`Quenvo Session(interpretation window) ${id}`, `Quenvo Session(main session view) ${id}`]);
  studio.endNow(id);
  // The list must hold these two scans and no others, first in, then out.
  await expect.poll(() => studio.scans).toEqual(['in', 'out'].map((way) => ({ sessionId: id, contactId, way })));
  await page.context().close();
});

it('follows a presenter who is late, stops and starts again, with two in the audience', async () => {
  const { studio } = broadcasts();
  const id = agendaItemIdOf(LATE_SESSION);
  const [ida, mateo] = await Promise.all([enter('Ida', LATE_SESSION), enter('Mateo', LATE_SESSION)]);
  await press(ida, 'Join Live Session');
  await ida.getByText('Starting Soon').waitFor();
  await studio.broadcast(id, true);

  await press(ida, 'Raise Hand');
  await expect.poll(() => studio.audience()).toContainEqual(expect.objectContaining({ raisedHand: true }));
  await studio.lowerHand(id, accountOf(venue.platform, 'Ida').details.Id);
  await button(ida, 'Raise Hand').waitFor();

  await Promise.all([press(ida, 'heart'), press(mateo, 'laugh')]);
  // Each waits for the other's reaction, not their own, so it must have travelled through the
  // platform.
  await Promise.all([ida.locator('[data-reaction=laugh]').waitFor(), mateo.locator('[data-reaction=heart]').waitFor()]);

  await studio.broadcast(id, false);
  await ida.locator('#preSessionImageContainer').waitFor();
  await studio.broadcast(id, true);
  await hears(ida, 'loud');
  // Ida had joined before the break, so her sound returns by itself. Mateo never joined, so he is
  // offered the button again.
  await button(mateo, 'Join Live Session').waitFor();

  // Both changes happen while the group can't be reached. The pages get no message about them and
  // have to find out when they are connected again.
  await whileAway(venue.platform, groupOf(id), async () => {
    await studio.broadcast(id, false);
    await studio.allowReactions(id, false);
  });
  await hears(ida);
  await button(mateo, 'laugh').waitFor({ state: 'detached' });
  await Promise.all([ida, mateo].map((page) => page.context().close()));
});
