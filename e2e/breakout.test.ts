import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { agendaItemIdOf } from '../platform/event/ids';
import { SOON_SESSION } from '../platform/event/programme/studio';
import { breakoutFeature } from '../platform/features/breakout/breakoutFeature';
import { broadcastsFeature } from '../platform/features/broadcasts/broadcastsFeature';
import { groupOf } from '../platform/features/broadcasts/Studio';
import { roomsFeature } from '../platform/features/rooms/roomsFeature';
import { openVenue, press, type Venue, whileAway } from './attendees';
import { openItemAs } from './watching';

// Several browsers encode video for each other.
vi.setConfig({ testTimeout: 300_000 });

const SESSION = agendaItemIdOf(SOON_SESSION);
const [SHADE, WATER] = ['Shade for school yards', 'Who waters the trees'];

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue();
  venue.platform.stateOf(broadcastsFeature).studio.beginIn(SESSION, -60_000);
});
afterAll(() => venue.close());

const stageOf = (page: Page) => page.locator('#liveStreamVideoIFrame video');
const tileOf = (page: Page, name: string) => page.locator('.participant', { hasText: name });
const hand = (page: Page) => page.locator('#twilioRoomRaiseHandButton');

async function watchAs(name: 'Ida' | 'Mateo' | 'Greta') {
  const page = await openItemAs(venue, name, SOON_SESSION);
  await press(page, 'Join Live Session');
  return page;
}

it('an audience breaks out into rooms, hears its host there, and comes back to the stage', async () => {
  const { platform } = venue;
  const [ida, mateo] = await Promise.all([watchAs('Ida'), watchAs('Mateo')]);
  await stageOf(ida).waitFor();
  const host = await venue.arrive(`${platform.origin}/organiser/host/${SESSION}`, {});
  const deskOf = (name: string) => host.locator('#breakoutRooms form', { hasText: name });
  await press(host, 'Open the rooms');

  await Promise.all([ida, mateo].map((page) => press(page, `Join ${SHADE}`)));
  const greta = await watchAs('Greta');
  await press(greta, `Join ${WATER}`);
  await tileOf(ida, 'Mateo Romero').waitFor();
  await hand(greta).click();
  await deskOf('Greta').getByRole('button', { name: 'Lower hand' }).click();
  await expect.poll(() => hand(greta).getAttribute('aria-pressed')).toBe('false');
  expect([await tileOf(greta, 'Ida').count(), await stageOf(ida).count()]).toEqual([0, 0]);

  await host.locator('#polls').getByRole('button', { name: 'Start' }).first().click();
  await ida.locator('#twilioRoomLivePollButton.redBackground').waitFor();
  await mateo.locator('#twilioRoomDiscussionForumButton').click();
  await mateo.getByPlaceholder('Type a message').fill('Mulberries');
  await press(mateo, 'Send');
  await greta.locator('#twilioRoomDiscussionForumButton').click();
  await greta.getByText('Mulberries').waitFor();
  await greta.goBack();

  await Promise.all([ida.getByText('Activating Mute in').waitFor(), press(host, 'Speak to all and mute them')]);
  await ida.locator('#breakoutRoomsBroadcastContainer video').waitFor();
  await tileOf(ida, 'Mateo Romero').getByRole('img', { name: 'Muted' }).waitFor();

  await host.locator('article', { hasText: WATER }).getByRole('button', { name: 'Mute the room' }).click();
  await expect.poll(() => greta.locator('#muteMic').isDisabled()).toBe(true);
  expect(await ida.locator('#muteMic').isDisabled()).toBe(false);
  const { breakouts } = platform.stateOf(breakoutFeature);
  await whileAway(platform, groupOf(SESSION), () => breakouts.stopBroadcast(SESSION));
  await ida.locator('#breakoutRoomsBroadcastContainer').waitFor({ state: 'detached' });

  await press(greta, 'End');
  await press(greta, `Join ${SHADE}`);
  await tileOf(ida, 'Greta Lindqvist').waitFor();
  breakouts.closeIn(SESSION, 12_000);
  await ida.locator('.countdownCover').waitFor();
  await Promise.all([ida, mateo, greta].map((page) => stageOf(page).waitFor()));
  expect(await mateo.locator('.roomPopup, .twilioContainer').count()).toBe(0);
  await expect.poll(() => platform.stateOf(roomsFeature).switchboard.rooms).toEqual([]);
});
