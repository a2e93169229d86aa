/*
 * Fills a room with up to eight guests, each a page in one shared browser context, then lets a
 * slow phone join and times taps on its microphone button. Rounds begin only when all videos have
 * a picture on the phone, so joining isn't part of the figures. The signalling of the guests is
 * rerouted before the first of their pages opens, because a route covers only sockets opened after
 * it is set.
 */
import type { BrowserContext } from 'playwright';
import { press } from '../../e2e/attendees';
import { SPEAKERS } from '../../platform/event/people/speakers';
import { SIGNALLING_PATH, type ToBrowser } from '../../src/subjects/video/local/signalling';
import { AT_MOST, type Bench, bestOf } from './hall';
import { SlowPhone } from './SlowPhone';

const GUESTS = Object.keys(SPEAKERS).slice(0, 8);

/** A room of nine with their cameras on, on a slow phone. */
export const benchRoom: Bench = async (hall) => {
  const phone = await SlowPhone.start(hall);
  const { page } = phone;
  const guests = (await hall.arrive('about:blank')).context();
  await keepApart(guests);
  for (const name of GUESTS) {
    const guest = await guests.newPage();
    await guest.goto(`${hall.platform.origin}/guest.html?room=nine&as=${name}`);
    // The last guest presses 'Invite' when the others have already pressed 'Talk', and the phone
    // joins after that.
    await press(guest, name === GUESTS.at(-1) ? 'Invite' : 'Talk');
  }
  await press(page, 'Join');
  // videoWidth is 0 until a video knows the size of its picture, so elements still waiting for one
  // don't count. The extra one comes on top of the guests.
  await page.waitForFunction(
    (all) => [...document.querySelectorAll('video')].filter(({ videoWidth }) => videoWidth).length === all,
    GUESTS.length + 1,
    { timeout: 120_000 },
  );
  await page.locator('#muteMic[aria-pressed=true]').waitFor();
  const figures = await bestOf(async () => {
    // Waits for the button to turn off, so each round has to begin with it on. The second tap,
    // whose figures aren't used, brings that back.
    const mute = await phone.tap(page.locator('#muteMic'), '#muteMic.roomButtonOff');
    await phone.tap(page.locator('#muteMic'), '#muteMic:not(.roomButtonOff)');
    return [
      { what: 'Room of nine, tap on Mic', value: mute.untilShown, atMost: AT_MOST.tap },
      { what: 'Room of nine, longest frame', value: mute.longestFrame, atMost: AT_MOST.frame },
    ];
  });
  await Promise.all([phone.close(), guests.close()]);
  return figures;
};

/** Guests who also filmed for each other, or watched, would take this machine from the phone. */
function keepApart(guests: BrowserContext) {
  return guests.routeWebSocket(`**${SIGNALLING_PATH}`, (guest) => {
    // Only messages from the server have a handler. What a guest sends goes on to the server by
    // itself.
    guest.connectToServer().onMessage((text) => {
      const message: ToBrowser = JSON.parse(String(text));
      // Of nine members a guest hears only of itself and of those whose identity starts with 'Ida
      // ', all without tracks. Messages of other types pass with their content unchanged.
      if (message.type === 'members')
        message.members = message.members
          .filter(({ sid, identity }) => sid === message.sid || identity.startsWith('Ida '))
          .map((member) => ({ ...member, tracks: {} }));
      guest.send(JSON.stringify(message));
    });
  });
}
