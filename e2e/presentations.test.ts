/*
 * Takes one demo presentation with two free seats from the first sign-up to its end, in several
 * browser pages at once. Attendees compete for the seats, the host arrives later, one attendee
 * moves to another device, and settings change during the session. The pages share one venue, and
 * each step starts from the seats that the step before left behind, so the order can't be changed.
 * What the pages show is checked first, and the platform's own list of rooms last.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { FULL_BUT_TWO, presentationIdOf } from '../platform/features/presentations/demoPresentations';
import { presentationsFeature } from '../platform/features/presentations/presentationsFeature';
import { roomsFeature } from '../platform/features/rooms/roomsFeature';
import { accountOf, linkFor, openVenue, press, type Venue, whileAway } from './attendees';

// Three phones and a desk, on what may be a busy machine.
vi.setConfig({ testTimeout: 180_000 });

const ID = presentationIdOf(FULL_BUT_TWO);

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue({ withoutCameras: true });
});
afterAll(() => venue.close());

const row = (page: Page) => page.locator('.presentationRow', { hasText: FULL_BUT_TWO });
const join = (page: Page) => row(page).getByRole('button', { name: 'Join' }).click();
const tileOf = (page: Page, name: string) => page.locator('.participant', { hasText: name });
const hand = (page: Page) => page.locator('#twilioRoomRaiseHandButton');

/**
 * The seat label is also the signal that the list has loaded, so it must match the seats free at
 * that moment. The default fits only while nobody has joined; a later caller has to pass its own
 * text.
 */
async function openList(name: Parameters<typeof accountOf>[1], seats = '2 seats left') {
  const page = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, name)));
  await press(page, 'Market Hall');
  await page.getByRole('tab', { name: 'Live at the Stands' }).click();
  await row(page).getByText(seats).waitFor();
  return page;
}

it('three attendees want two seats, and their host comes late', async () => {
  const { platform } = venue;
  const presenters = platform.stateOf(presentationsFeature);
  const [phone, mateo, greta] = await Promise.all([openList('Ida'), openList('Mateo'), openList('Greta')]);
  await Promise.all([join(phone), join(mateo)]);
  // Two seats minus two joins leaves none, so Greta sees FULL. When Mateo leaves, one is free;
  // when Greta takes it, Mateo sees FULL in his turn.
  await row(greta).getByRole('button', { name: 'FULL' }).waitFor();
  await Promise.all([phone, mateo].map((page) => page.getByText('Waiting for Presenter').waitFor()));
  await press(mateo, 'Leave');
  await row(greta).getByText('1 seat left').waitFor();
  await join(greta);
  await row(mateo).getByRole('button', { name: 'FULL' }).waitFor();

  const host = await venue.arrive(`${platform.origin}/organiser/presenter/${ID}`, {});
  await press(host, 'Come');
  await Promise.all([tileOf(phone, 'Greta Lindqvist').waitFor(), tileOf(greta, 'Ida Bruun').waitFor()]);

  // The phone leaves her seat to her tablet.
  const ida = await openList('Ida', '0 seats left');
  // The list says that no seat is left, yet Ida gets in, because her account already holds one.
  // Her phone falls back to the list instead of staying in the room.
  await join(ida);
  await row(phone).waitFor();
  await Promise.all([tileOf(ida, 'Greta Lindqvist').waitFor(), tileOf(greta, 'Ida Bruun').waitFor()]);

  await hand(ida).click();
  await press(host, 'Lower hand');
  // The host's press reaches Ida's page by way of the platform, so her button is polled rather
  // than read once.
  await expect.poll(() => hand(ida).getAttribute('aria-pressed')).toBe('false');
  await ida.locator('#twilioRoomLiveQuestionButton').click();
  await ida.locator('.liveQuestion textarea').fill('Which one is for short legs?');
  await ida.locator('.postQuestion').click();
  await host.getByText('Which one is for short legs?').waitFor();
  await ida.goBack();

  // What is changed while nobody hears it holds, too.
  await whileAway(platform, ID, () => presenters.change(ID, { Format: 1, EnableRaiseHand: false }));
  // Both changes were made while the pages were cut off, so these controls disappear only if the
  // pages catch up with the settings afterwards.
  await Promise.all([ida, greta].map((page) => page.locator('#muteCamera').waitFor({ state: 'detached' })));
  await hand(greta).waitFor({ state: 'detached' });

  await press(host, 'End');
  await Promise.all([ida, greta].map((page) => page.getByText('This session is over').waitFor()));
  await Promise.all([ida, greta].map((page) => row(page).waitFor()));
  await row(mateo).getByText('2 seats left').waitFor();
  // Rooms may close a little after the pages have left, hence the poll. An entry that stays would
  // mean that ending the presentation left a room open.
  await expect.poll(() => platform.stateOf(roomsFeature).switchboard.rooms).toEqual([]);
});
