/*
 * Plays one breakout session in a single long journey, with three attendees' phones and the host's
 * desk acting on each other. The session is begun with an offset of minus a minute before the
 * phones open it, so they find its stage live. Each step builds on the one before: the audience
 * leaves the stage for two rooms, hears the host's broadcast there, loses touch for a while and
 * returns when the rooms close. Steps that share the few seconds before the broadcast, or before
 * the end, run side by side.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { agendaItemIdOf } from '../platform/event/ids';
import { SOON_SESSION } from '../platform/event/programme/studio';
import { breakoutFeature } from '../platform/features/breakout/breakoutFeature';
import { broadcastsFeature } from '../platform/features/broadcasts/broadcastsFeature';
import { groupOf } from '../platform/features/broadcasts/Studio';
import { roomsFeature } from '../platform/features/rooms/roomsFeature';
import { openVenue, press, type Venue, whileAway } from './attendees';
import { isMuted, openItemAs } from './watching';

// Three phones and a desk, on what may be a busy machine.
vi.setConfig({ testTimeout: 180_000 });

const SESSION = agendaItemIdOf(SOON_SESSION);
const [SHADE, WATER] = ['Shade for school yards', 'Who waters the trees'];
const [BROADCAST, INTERPRETER] = ['#breakoutRoomsBroadcastContainer video', '#translationVideoContainer video'];

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue({ withoutCameras: true });
  venue.platform.stateOf(broadcastsFeature).studio.beginIn(SESSION, -60_000);
});
afterAll(() => venue.close());

const stageOf = (page: Page) => page.locator('#liveStreamVideoIFrame video');
const tileOf = (page: Page, name: string) => page.locator('.participant', { hasText: name });
const hand = (page: Page) => page.locator('#twilioRoomRaiseHandButton');
/** As a screen reader says it at once. */
const hear = (page: Page, hasText: string | RegExp, within = '') =>
  page.locator(`${within} [role=alert]`, { hasText }).waitFor();
/**
 * Whether the attendee is barred from the microphone button. This is about their own voice, while
 * isMuted looks at the videos they hear.
 */
const isLocked = (page: Page) => page.locator('#muteMic').isDisabled();

/**
 * For somebody who joins when the rooms are already open: the stage comes first, then the room.
 */
async function comeLate(page: Page, topic: string) {
  await press(page, 'Join Live Session');
  await press(page, `Join ${topic}`);
}

it('an audience breaks out into rooms, hears its host there, and comes back to the stage', async () => {
  const { platform } = venue;
  const { breakouts } = platform.stateOf(breakoutFeature);
  const [ida, mateo, greta, host] = await Promise.all([
    openItemAs(venue, 'Ida', SOON_SESSION),
    openItemAs(venue, 'Mateo', SOON_SESSION),
    openItemAs(venue, 'Greta', SOON_SESSION),
    venue.arrive(`${platform.origin}/organiser/host/${SESSION}`, {}),
  ]);
  // The text picks one form or article at the desk, so that a button such as "Mute the room" is
  // pressed for that room and not for its neighbour.
  const atDesk = (within: string, hasText: string, name: string) =>
    host.locator(`#breakoutRooms ${within}`, { hasText }).getByRole('button', { name }).click();
  await press(ida, 'Join Live Session');
  await stageOf(ida).waitFor();
  // Chosen before the rooms open, so that the interpreter can be followed throughout: silent in
  // the room, heard during the broadcast, and heard again on the stage.
  await press(ida, 'Dansk');
  await press(host, 'Open the rooms');
  await hear(ida, 'The breakout rooms are open');
  await press(ida, `Join ${SHADE}`);
  await Promise.all([comeLate(mateo, SHADE), comeLate(greta, WATER)]);
  await Promise.all([tileOf(ida, 'Mateo Romero').waitFor(), greta.locator('.participant').waitFor()]);
  // Counts do not wait, so they come after both rooms have been seen with people in them.
  expect([await tileOf(greta, 'Ida').count(), await stageOf(ida).count()]).toEqual([0, 0]);
  await expect.poll(() => isMuted(ida, INTERPRETER)).toEqual([true]);

  // Greta's button is released only by the host's click, which shows that the hand went to the
  // desk and the answer came back. The "Mulberries" she looks for is written by writeToAll, which
  // runs at the same time; the wait covers either order.
  async function askTheHost() {
    await hand(greta).click();
    await atDesk('form', 'Greta', 'Lower hand');
    await expect.poll(() => hand(greta).getAttribute('aria-pressed')).toBe('false');
    await host.locator('#polls').getByRole('button', { name: 'Start' }).first().click();
    await greta.locator('#twilioRoomLivePollButton.redBackground').waitFor();
    await hear(greta, 'Live Poll: ', '.twilioContainer');
    await greta.locator('#twilioRoomDiscussionForumButton').click();
    await greta.getByText('Mulberries').waitFor();
    await greta.goBack();
  }

  async function writeToAll() {
    await mateo.locator('#twilioRoomDiscussionForumButton').click();
    await mateo.getByPlaceholder('Type a message').fill('Mulberries');
    await press(mateo, 'Send');
  }

  // The tools are used in the seconds until the host's picture shows.
  await Promise.all([
    ida.getByText('Activating Mute in').waitFor(),
    press(host, 'Speak to all and mute them').then(askTheHost),
    writeToAll(),
  ]);
  await ida.locator(BROADCAST).waitFor();
  await tileOf(ida, 'Mateo Romero').getByRole('img', { name: 'Muted' }).waitFor();
  // One value for each video: Ida listens to the interpreter, so the host's own sound is off and
  // the interpreter's is on. Mateo chose no language and hears the host directly.
  await expect.poll(() => isMuted(ida, BROADCAST, INTERPRETER)).toEqual([true, false]);
  await expect.poll(() => isMuted(mateo, BROADCAST)).toEqual([false]);

  async function missWhatTheHostSays() {
    await atDesk('article', SHADE, 'Mute the room');
    await expect.poll(() => isLocked(ida)).toBe(true);
    expect(await isLocked(greta)).toBe(false);
    await press(greta, 'End');
    // Greta enters a room that is locked already, so the lock has to reach those who come after it
    // was set.
    await press(greta, `Join ${SHADE}`);
    await tileOf(ida, 'Greta Lindqvist').getByRole('img', { name: 'Muted' }).waitFor();
    await expect.poll(() => isLocked(greta)).toBe(true);
    // The calls are nested because the two pieces of news go to different groups: the outer one
    // hides the end of the broadcast, the inner one the unlocking. The phones can learn of either
    // only after the connections have been dropped.
    await whileAway(platform, groupOf(SESSION), async () => {
      await breakouts.stopBroadcast(SESSION);
      await whileAway(platform, SESSION, () => breakouts.lock(SESSION, SHADE, 1, false));
    });
    await ida.locator(BROADCAST).waitFor({ state: 'detached' });
    await expect.poll(() => isLocked(greta)).toBe(false);
  }

  // Only announced: the rooms stay for as long as the machine needs.
  platform.hub.send(groupOf(SESSION), 'stopBreakoutRooms', {
    EndDateTimeUtc: new Date(Date.now() + 20_000).toISOString(),
  });
  // Any number will do, since how much of the 20 seconds is left depends on the machine.
  const hearOfTheEnd = hear(ida, /This room closes in \d+ seconds/);
  await Promise.all([ida.locator('.countdownCover').waitFor(), hearOfTheEnd, missWhatTheHostSays()]);
  // The announcement went to the phones alone; this closes the rooms on the platform.
  await breakouts.closeIn(SESSION, 0);
  await Promise.all([ida, mateo, greta].map((page) => stageOf(page).waitFor()));
  await hear(ida, 'The breakout rooms are closed');
  expect(await mateo.locator('.roomPopup, .twilioContainer').count()).toBe(0);
  await expect.poll(() => isMuted(ida, INTERPRETER)).toEqual([false]);
  // Polled, because the phones leave their rooms in their own time after the stage is back.
  await expect.poll(() => platform.stateOf(roomsFeature).switchboard.rooms).toEqual([]);
});
