/*
 * Tests a meeting that two connected attendees have agreed on: joining at once, failing to get in,
 * coming late and changing device. The tests share one venue, so each begins with letThemMeet,
 * which clears the room of the pair and agrees on a new meeting around the present moment. Only
 * then do the devices arrive, and they are closed after each test so that none of them takes part
 * in the next one.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it, onTestFinished, vi } from 'vitest';
import { connectionsFeature } from '../platform/features/meetingHub/connectionsFeature';
import { roomsFeature } from '../platform/features/rooms/roomsFeature';
import { accountOf, linkFor, onTop, openVenue, press, type Venue } from './attendees';

vi.setConfig({ testTimeout: 120_000 });

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue({ withoutCameras: true });
});
afterAll(() => venue.close());

const MINUTE_MS = 60_000;

/** Ida and Mateo have agreed to meet now, and nobody is there yet. */
function letThemMeet() {
  const { platform } = venue;
  const { connections } = platform.stateOf(connectionsFeature);
  const [ida, mateo] = [accountOf(platform, 'Ida').details.Id, accountOf(platform, 'Mateo').details.Id];
  const connection = connections.between(ida, mateo);
  if (!connection) throw new Error('They are not connected.');
  // The room goes by the id of the connection, which is the same in every test. Ending it first
  // keeps a call left by the previous test from counting as somebody who is already there.
  platform.stateOf(roomsFeature).switchboard.end(connection.connectionId);
  const inMinutes = (minutes: number) => new Date(Date.now() + minutes * MINUTE_MS).toISOString();
  // The meeting began a minute ago and ends in ten: at 12:00 it runs from 11:59 to 12:10. It is
  // therefore under way when the devices arrive, and stays so while they join.
  platform.stateOf(connectionsFeature).meetings.agree(connection, inMinutes(-1), inMinutes(10));
}

async function arriveAs(name: 'Ida' | 'Mateo') {
  const page = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, name)));
  // This also runs when the test fails, so a device never outlives its test.
  onTestFinished(() => page.context().close());
  return page;
}

async function joinFromAgenda(page: Page, name: string) {
  await page.getByRole('button', { name: 'My Agenda' }).click();
  await onTop(page).getByText(name).click();
  await onTop(page).getByRole('button', { name: 'Join' }).click();
}

it('both press Join in the same second, and meet in one room', async () => {
  letThemMeet();
  const [ida, mateo] = await Promise.all([arriveAs('Ida'), arriveAs('Mateo')]);
  await Promise.all([press(ida, 'Join'), press(mateo, 'Join')]);
  await ida.getByRole('heading', { name: 'Mateo Romero' }).waitFor();
  await mateo.getByRole('heading', { name: 'Ida Bruun' }).waitFor();
  // Checked once, after both headings are there: by then the prompt to join must be gone from
  // Ida's page.
  expect(await ida.getByText('Meeting Starting Now').count()).toBe(0);
});

it('whoever doesn’t get into the room is asked again, and finds the other one there', async () => {
  letThemMeet();
  const [ida, mateo] = await Promise.all([arriveAs('Ida'), arriveAs('Mateo')]);
  await press(mateo, 'Join');
  await ida.getByText('Mateo is waiting for you').waitFor();
  const token = /GetMeetingHubRoomToken/;
  // Without a token Ida can't enter the room, so her first Join ends in a box that she closes with
  // OK. The route has to be removed before she tries again, or the second Join would fail in the
  // same way.
  await ida.route(token, (route) => route.abort());
  await press(ida, 'Join');
  await press(ida, 'OK');
  await ida.unroute(token);
  await press(ida, 'Join');
  await ida.getByRole('heading', { name: 'Mateo Romero' }).waitFor();
  await mateo.getByRole('heading', { name: 'Ida Bruun' }).waitFor();
});

it('whoever comes late finds the meeting in their own agenda, and the other one in its room', async () => {
  letThemMeet();
  const ida = await arriveAs('Ida');
  await press(ida, 'Join');
  // Mateo arrives only after Ida is seen waiting. He therefore can't have been there when she
  // joined, and has to find the meeting through his agenda.
  await ida.getByText('Waiting for Mateo').waitFor();

  const mateo = await arriveAs('Mateo');
  await joinFromAgenda(mateo, 'Ida Bruun');
  await ida.getByRole('heading', { name: 'Mateo Romero' }).waitFor();
  await mateo.locator('.participant', { hasText: 'Ida Bruun' }).waitFor();
  await press(ida, 'End');
  await mateo.locator('.participant').first().waitFor({ state: 'detached' });
});

it('goes on on the other device of one of them, and ends there when the other one leaves', async () => {
  letThemMeet();
  const [phone, mateo] = await Promise.all([arriveAs('Ida'), arriveAs('Mateo')]);
  await Promise.all([press(phone, 'Join'), press(mateo, 'Join')]);
  await phone.getByRole('heading', { name: 'Mateo Romero' }).waitFor();

  const room = (page: Page) => page.locator('.twilioContainer');
  const tablet = await arriveAs('Ida');
  await joinFromAgenda(tablet, 'Mateo Romero');
  // Joining on the tablet must take the call away from the phone, although both belong to Ida.
  // Mateo stays in the room meanwhile, so the tablet shows his name.
  await room(phone).waitFor({ state: 'detached' });
  await room(tablet).getByRole('heading', { name: 'Mateo Romero' }).waitFor();
  await press(mateo, 'End');
  await room(tablet).waitFor({ state: 'detached' });
});
