/*
 * Drives calls and live chats between phones in real browsers, and checks that ringing, rooms and
 * chats end on the devices concerned. The pages of Ida and Mateo are shared by the tests, which
 * depend on their order: Ida is left on Mateo's page, where the next test finds the call buttons,
 * and is opened anew after a test has closed her app. Most steps wait for something on screen.
 * Where nothing on screen tells that news has been passed on, a test watches the hub instead, and
 * it also uses the hub to send news that no app has sent.
 */
import type { Page } from 'playwright';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { roomsFeature } from '../platform/features/rooms/roomsFeature';
import { accountOf, back, onTop, openVenue, press, type Venue } from './attendees';
import { arriveListening } from './listening';

vi.setConfig({ testTimeout: 120_000, hookTimeout: 60_000 });

let venue: Venue;
let ida: Page;
let mateo: Page;

beforeAll(async () => {
  venue = await openVenue({ withoutCameras: true });
  [ida, mateo] = await Promise.all([arriveAs('Ida'), arriveAs('Mateo')]);
  await find(ida, 'Mateo Romero');
});
afterAll(() => venue.close());

/** Signed in, and within reach of calls. */
const arriveAs = (name: 'Ida' | 'Mateo' | 'Greta') => arriveListening(venue, name, (id) => `meetingHubCall_${id}`);

/**
 * Leaves the page on the person's details, where calls and chats begin. A click takes a single
 * match only, so the name has to narrow the list to one row.
 */
async function find(page: Page, name: string) {
  await press(page, 'Who’s Here');
  await page.locator('#attendeeSearch').fill(name);
  await page.locator('.attendees .list__row').click();
  await onTop(page).getByText(name, { exact: true }).waitFor();
}

const RINGING_MS = 21_000;

const idOf = (name: 'Ida' | 'Mateo' | 'Greta') => accountOf(venue.platform, name).details.Id;
/**
 * Only the start of the name is compared, as the same helper answers calls and live chats.
 */
const accept = (page: Page) => page.getByRole('button', { name: /^Accept/ }).click();
const ringing = (page: Page) => page.getByRole('dialog', { name: 'Call Requested' });
const room = (page: Page) => page.locator('.twilioContainer');
/**
 * Resolves at once for a page without a room, so it shows that a call has ended only where the
 * room was seen before.
 */
const gone = (...pages: Page[]) => Promise.all(pages.map((page) => room(page).waitFor({ state: 'detached' })));
/**
 * The button is back on Ida's page once she is neither calling nor talking.
 */
const idle = () => ida.getByRole('button', { name: 'Video call' }).waitFor();

/** Until the platform has passed such news on. */
async function afterHearing(Type: string, act: () => Promise<unknown>) {
  // Watches before acting, so that news sent during the act is not missed. The spy still lets the
  // hub send.
  const passedOn = vi.spyOn(venue.platform.hub, 'send');
  await act();
  const said = expect.objectContaining({ Type });
  // The third argument of each send holds the fields, and one call with the right Type is enough,
  // whatever else was sent meanwhile.
  await vi.waitFor(() => expect(passedOn.mock.calls.map(([, , fields]) => fields)).toContainEqual(said), 30_000);
  passedOn.mockRestore();
}

/**
 * Needs Ida on Mateo's page. It is over when each of the two sees the other's name, so both are in
 * the room before a test goes on.
 */
async function talk() {
  await press(ida, 'Video call');
  await accept(mateo);
  await Promise.all([
    ida.getByRole('heading', { name: 'Mateo Romero', exact: true }).waitFor(),
    mateo.getByRole('heading', { name: 'Ida Bruun', exact: true }).waitFor(),
  ]);
}

/** As if a third attendee had got it past the platform. */
function forge(receiver: 'Ida' | 'Mateo', Type: string, data: object) {
  // The Type decides the group and the message name: "CallEnded" for Ida goes to meetingHubCall_
  // with her id, as meetingHubCallMessage. A Type that starts with "Connection" would go to the
  // connection group instead.
  const news = Type.startsWith('Connection') ? 'Connection' : 'Call';
  const Data = JSON.stringify(data);
  venue.platform.hub.send(`meetingHub${news}_${idOf(receiver)}`, `meetingHub${news}Message`, { Type, Data });
}

it('ends for both, whoever hangs up, and not because a third one says so', async () => {
  for (const ending of [ida, mateo]) {
    await talk();
    // Two false endings: one comes from somebody outside the call, the other names the right
    // person but another room. Neither may end the call.
    forge('Ida', 'CallEnded', { fromContactId: idOf('Greta'), toContactId: idOf('Ida'), roomId: 'another' });
    forge('Ida', 'CallEnded', { fromContactId: idOf('Mateo'), toContactId: idOf('Ida'), roomId: 'another' });
    await ida.getByRole('heading', { name: 'Mateo Romero', exact: true }).waitFor();
    await press(ending, 'End');
    await gone(ida, mateo);
  }
  await expect.poll(() => venue.platform.stateOf(roomsFeature).switchboard.rooms).toEqual([]);
});

it('is taken from the home screen without a mouse, and leaves its place to those who hang up', async () => {
  await press(ida, 'Voice call');
  await ida.locator('[aria-label="Cancel Call"]:focus').waitFor();
  await mateo.locator('dialog:focus').waitFor();
  // The keys go to whatever has the focus, hence the wait for the dialog itself. From there the
  // second Tab reaches the button that accepts, and Enter presses it.
  for (const key of ['Tab', 'Tab', 'Enter']) await mateo.keyboard.press(key);
  await ida.getByRole('heading', { name: 'Mateo Romero', exact: true }).waitFor();
  await press(mateo, 'End');
  await gone(ida, mateo);
  // Once the room is gone, the focus must land on a heading on both phones, or somebody without a
  // mouse would have lost their place.
  await Promise.all([ida, mateo].map((page) => page.locator('h1:focus').waitFor()));
});

it('is declined, and stops ringing on every device of the one who is called', async () => {
  const tablet = await arriveAs('Mateo');
  await press(ida, 'Voice call');
  await Promise.all([mateo, tablet].map((page) => ringing(page).waitFor()));
  // Declined on the tablet, so the phone can fall silent only through news from the platform.
  await press(tablet, 'Decline');
  await ringing(mateo).waitFor({ state: 'detached' });
  await idle();
  await tablet.close();
});

it('stops ringing when the caller gives up, and never rings once the network is back', async () => {
  await press(ida, 'Video call');
  await ringing(mateo).waitFor();
  await press(ida, 'Cancel Call');
  await ringing(mateo).waitFor({ state: 'detached' });

  // Counts how often ringing begins, not how often the page changes: a notice that stays through
  // ten changes adds one. The braces keep isRinging local, while timesRung sits on the window for
  // the test to read later.
  await mateo.evaluate(`{
    let isRinging = false;
    window.timesRung = 0;
    new MutationObserver(() => {
      const wasRinging = isRinging;
      isRinging = document.querySelector('.personNotice') !== null;
      if (isRinging && !wasRinging) timesRung += 1;
    }).observe(document.body, { childList: true, subtree: true });
  }`);
  // Both the call and its cancelling happen without a network, so the platform hears of them only
  // when it is back.
  await ida.context().setOffline(true);
  await press(ida, 'Video call');
  await press(ida, 'Cancel Call');
  await afterHearing('CallGivenUp', () => ida.context().setOffline(false));
  await talk();
  await press(ida, 'End');
  await gone(ida, mateo);
  // The one ring is that of talk. A late ring for the cancelled call would have made it two.
  expect(await mateo.evaluate('timesRung')).toBe(1);
});

it('opens no room for somebody who has cancelled, and none for those who were never asked', async () => {
  // Two ways to give up: the button, and leaving the page while it rings. They are functions, so
  // that each runs in its own round.
  const leave = [() => press(ida, 'Cancel Call'), () => back(ida)];
  for (const giveUp of leave) {
    await press(ida, 'Video call');
    await ringing(mateo).waitFor();
    const group = `meetingHubCall_${idOf('Mateo')}`;
    // Kept from before the groups change, because the same devices are put back into the group
    // afterwards.
    const devices = venue.platform.hub.members(group);
    for (const { groups } of devices) groups.delete(group); // He misses that it is over.
    await afterHearing('CallGivenUp', giveUp);
    for (const { groups } of devices) groups.add(group);
    // He still sees the dialog and accepts a call that is over, which must not leave him alone in
    // a room.
    await accept(mateo);
    await gone(mateo);
  }
  // The second round ended with a step back to the list, so Mateo's page has to be opened again.
  await ida.locator('.attendees .list__row').click();
  // Both acceptances name a new room: one for a call that Ida has cancelled, one from somebody she
  // never called.
  for (const to of ['Mateo', 'Greta'] as const) {
    const request = { fromContactId: idOf('Ida'), toContactId: idOf(to), type: 'VideoCallRequested' };
    forge('Ida', 'CallAccepted', { ...request, roomId: crypto.randomUUID() });
  }
  await press(ida, 'Video call');
  await ringing(mateo).waitFor();
  expect(await room(ida).count()).toBe(0); // Whatever it has heard before, it has had the time to act on.
  await press(mateo, 'Decline');
  await idle();
});

it('crosses another, and stops ringing on the second device of the one whose call is accepted', async () => {
  const tablet = await arriveAs('Ida');
  await find(mateo, 'Ida Bruun');
  await press(mateo, 'Video call');
  await Promise.all([ida, tablet].map((page) => ringing(page).waitFor()));
  // She calls him while his own call is still ringing on her two devices. He accepts hers, and the
  // tablet has to stop ringing for his.
  await press(ida, 'Video call');
  await accept(mateo);
  await room(ida).waitFor();
  await ringing(tablet).waitFor({ state: 'detached' });
  await press(ida, 'End');
  await gone(ida, mateo);
  // Leaves Ida's page, which find had opened for this test alone.
  await back(mateo);
  await tablet.close();
});

it('of three ends for each who presses End, and for the last', async () => {
  // Greta has two devices, so that joining on one can be seen to withdraw the invitation on the
  // other.
  const [greta, laptop] = [await arriveAs('Greta'), await arriveAs('Greta')];
  const join = (page: Page) => page.getByRole('button', { name: 'Join', exact: true });
  await talk();
  await press(ida, 'Add Attendees to this Call');
  await ida.locator('#contactSearch').fill('Greta Lindqvist');
  await ida.keyboard.press('Enter');
  await ida.locator('.roomInvitation .list').getByText('Greta Lindqvist', { exact: true }).click();
  await press(ida, 'Send Invitation');
  await join(laptop).waitFor();
  await join(greta).click();
  await join(laptop).waitFor({ state: 'detached' });
  await mateo.getByRole('heading', { name: 'Ida Bruun & Greta Lindqvist' }).waitFor();

  // With three in the room, only the one who presses End leaves, and the headings of the others
  // lose her name. With two left, Mateo's End is the end for Greta as well.
  await press(ida, 'End');
  await gone(ida);
  await mateo.getByRole('heading', { name: 'Greta Lindqvist', exact: true }).waitFor();
  await greta.getByRole('heading', { name: 'Mateo Romero', exact: true }).waitFor();
  await press(mateo, 'End');
  await gone(mateo, greta);
  await Promise.all([greta.close(), laptop.close()]);
});

it('becomes a live chat, in which only the two write', async () => {
  await press(ida, 'Chat');
  await press(ida, 'Start Live Chat with Mateo');
  await accept(mateo);
  // The tags have to arrive as plain text: read as markup, they would be gone from what getByText
  // compares.
  await mateo.getByPlaceholder('Type a message').fill('Are you <b>here</b>?');
  await press(mateo, 'Send');
  await ida.getByText('Are you <b>here</b>?').waitFor();
  await mateo.getByText('Are you <b>here</b>?').tap(); // The button makes way for a phone's keyboard.
  await press(mateo, 'End Live Chat');
  await Promise.all([ida, mateo].map((page) => page.getByPlaceholder('Type a message').waitFor({ state: 'detached' })));
  await mateo.locator('.cover').waitFor({ state: 'detached' }); // He is back where he was when she asked.
});

it('tells who has left when an app is closed', async () => {
  // The live chat left her on the Chat tab, and talk needs the call buttons.
  await press(ida, 'Call');
  await talk();
  // Closed without pressing End. Mateo is told, but stays in the room until he ends it himself.
  await ida.close();
  await mateo.getByText('Ida Bruun has left').waitFor();
  await press(mateo, 'End');
  await gone(mateo);
});

it('tells who has left when an app is closed during a live chat', async () => {
  // Her page was closed by the test before. The shared variable is set again because helpers such
  // as idle read it.
  ida = await arriveAs('Ida');
  await find(ida, 'Mateo Romero');
  await press(ida, 'Chat');
  await press(ida, 'Start Live Chat with Mateo');
  await accept(mateo);
  await mateo.getByPlaceholder('Type a message').waitFor();
  await ida.close();
  await mateo.getByText('Ida Bruun has left').waitFor();
  expect(await mateo.getByPlaceholder('Type a message').count()).toBe(0);
  await back(mateo);
});

it('rings out on both sides', async () => {
  ida = await arriveAs('Ida');
  await find(ida, 'Mateo Romero');
  // Installed before the call starts, so that the timers of the ringing run on clocks the test can
  // move.
  await Promise.all([ida, mateo].map(({ clock }) => clock.install()));
  await press(ida, 'Video call');
  await ringing(mateo).waitFor();
  // It is there for a second: a busy machine would miss it.
  await ida.clock.pauseAt(Date.now() + 5000);
  // Each try moves her paused clock by 900 ms, less than the second for which the message shows,
  // so no step can jump over it.
  const isUnanswered = async () => {
    await ida.clock.runFor(900);
    return ida.getByText('No response').isVisible();
  };
  await expect.poll(isUnanswered).toBe(true);
  await ida.clock.resume();
  // Each page has a clock of its own, so the time that passed for Ida has not passed for Mateo.
  await mateo.clock.fastForward(RINGING_MS);
  await Promise.all([idle(), ringing(mateo).waitFor({ state: 'detached' })]);
});
