/*
 * Plays whole calls between attendees and guests in real browsers, with video that is really
 * encoded and sent. Guests invite from a plain guest page, attendees answer in the app, and the
 * tests follow who is seen, heard and muted on each side. Every test opens a venue of its own,
 * because calls, rooms and the activity list would otherwise carry over. Arriving pages get a
 * wrapper around getUserMedia that collects the tracks they open, and the checks on freed devices
 * count those.
 */
import type { Page } from 'playwright';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { roomsFeature } from '../platform/features/rooms/roomsFeature';
import { accountOf, linkFor, openVenue, press, type Venue } from './attendees';

// Several browsers encode video for each other.
vi.setConfig({ testTimeout: 120_000 });

let venue: Venue;
beforeEach(async () => {
  venue = await openVenue();
});
afterEach(() => venue.close());

/** Signed in and within reach of invitations, on a device that notes every camera and microphone that it opens. */
async function arriveAs(name: 'Ida' | 'Mateo' | 'Greta', { hasCamera = true } = {}) {
  const { platform } = venue;
  const account = accountOf(platform, name);
  const page = await venue.arrive(linkFor(platform, account));
  const group = `attendeeRoomInvitation_${platform.event.configuration.MobileAppPreferences.EventId}`;
  const listening = () => platform.hub.members(group).map(({ contactId }) => contactId);
  // An invitation goes to the members of this group, so one sent before the device has joined
  // could pass it by. The wait is long because several browsers start at the same time.
  await expect.poll(listening, { timeout: 60_000 }).toContain(account.details.Id);
  // The script is text, so hasCamera is filled in before the page gets it. With hasCamera false
  // the condition reads "asked.video && true": a request with video fails as on a device without a
  // camera, while one for sound alone still goes through. The bind is needed because getUserMedia
  // refuses to run detached from mediaDevices.
  await page.evaluate(`{
    const open = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices);
    window.opened = [];
    navigator.mediaDevices.getUserMedia = async (asked) => {
      if (asked.video && ${!hasCamera}) throw new DOMException('No camera', 'NotFoundError');
      const stream = await open(asked);
      opened.push(...stream.getTracks());
      return stream;
    };
  }`);
  return page;
}

/**
 * A stopped track reports "ended", so the count drops to 0 once all that was opened since arrival
 * has been released. It is text because "opened" exists only in the page.
 */
const devicesInUse = (page: Page) => page.evaluate(`opened.filter((track) => track.readyState === 'live').length`);
const tileOf = (page: Page, name: string) => page.locator('.participant', { hasText: name });
const mutedMark = (page: Page, name: string) => tileOf(page, name).getByRole('img', { name: 'Muted' });

/**
 * A frozen picture is visible too, so visibility proves nothing. The frame count has to grow by at
 * least three: from 10 it must reach 13.
 */
async function expectMoving(video: ReturnType<Page['locator']>) {
  const frames = () =>
    video.evaluate((element: HTMLVideoElement) => element.getVideoPlaybackQuality().totalVideoFrames);
  const before = await frames();
  await expect.poll(frames).toBeGreaterThan(before + 2);
}

async function guestInvites(guest: Page, attendee: string, kind: string) {
  await guest.locator('[name=attendee]').selectOption(attendee);
  await guest.locator('[name=kind]').selectOption(kind);
  await press(guest, 'Invite');
}

async function pick(page: Page, name: string) {
  // The name is typed in capitals, so the contact is found only if the search ignores case. The
  // click then asks for the exact name as it is written.
  await page.locator('#contactSearch').fill(name.toUpperCase());
  await page.keyboard.press('Enter');
  await page.locator('.roomInvitation .list').getByText(name, { exact: true }).click();
}

it('attendees are invited, invite others, see and hear each other, and leave their devices free', async () => {
  const [ida, mateo, greta] = await Promise.all([
    arriveAs('Ida'),
    arriveAs('Mateo', { hasCamera: false }),
    arriveAs('Greta'),
  ]);
  const guest = await venue.arrive(`${venue.platform.origin}/guest.html`);
  await guestInvites(guest, 'Ida Bruun', 'A meeting');
  await press(ida, 'Join');
  await expectMoving(tileOf(ida, 'Maren Holt').locator('video'));

  await press(ida, 'Add Attendees to this Call');
  await pick(ida, 'Mateo Romero');
  await pick(ida, 'Greta Lindqvist');
  await press(ida, 'Send Invitation');
  await press(greta, 'Decline');
  await ida.getByText('Greta Lindqvist Declined to join').waitFor();
  await press(mateo, 'Join');
  await ida.getByRole('heading', { name: 'Maren Holt & Mateo Romero' }).waitFor();

  // The made-up microphone beeps.
  await ida.locator('.participant--speaking', { hasText: 'Mateo Romero' }).locator('.participantPhoto').waitFor();
  await press(ida, 'Mic');
  await mutedMark(mateo, 'Ida Bruun').waitFor();
  await press(guest, 'Share a screen');
  await expectMoving(mateo.locator('.screenShareContainer video'));
  await press(guest, 'Leave');
  await mateo.locator('.screenShareContainer').waitFor({ state: 'detached' });

  await mateo.context().setOffline(true);
  await tileOf(ida, 'Mateo Romero').getByRole('img', { name: 'Reconnecting' }).waitFor();
  // Ida unmutes while Mateo is offline, so he can't hear of it when it happens. The mark goes away
  // on his side only if his page catches up after reconnecting.
  await press(ida, 'Mic');
  await mateo.context().setOffline(false);
  await mutedMark(mateo, 'Ida Bruun').waitFor({ state: 'detached' });
  await expectMoving(tileOf(mateo, 'Ida Bruun').locator('video'));

  await press(ida, 'End');
  await tileOf(mateo, 'Ida Bruun').waitFor({ state: 'detached' });
  await mateo.goBack();
  // Ida leaves by the button and Mateo by the browser's back navigation. Both ways have to stop
  // camera and microphone.
  await expect.poll(() => Promise.all([ida, mateo].map(devicesInUse))).toEqual([0, 0]);
  await expect.poll(() => venue.platform.stateOf(roomsFeature).switchboard.rooms).toEqual([]);
});

it('a voice call gives way to an exhibitor’s meeting', async () => {
  const ida = await arriveAs('Ida');
  const [caller, exhibitor] = [
    await venue.arrive(`${venue.platform.origin}/guest.html?as=Kenji Fujita`),
    await venue.arrive(`${venue.platform.origin}/guest.html`),
  ];
  await guestInvites(caller, 'Ida Bruun', 'A voice call');
  await press(ida, 'Join');
  await caller.getByText('Ida Bruun', { exact: true }).and(caller.locator('figcaption')).waitFor();
  // A voice call holds one live track, the microphone, and offers no camera button.
  expect([await devicesInUse(ida), await ida.locator('#muteCamera').count()]).toEqual([1, 0]);

  await guestInvites(exhibitor, 'Ida Bruun', "An exhibitor's stand");
  await press(ida, 'Join');
  await ida.getByRole('heading', { name: 'Harbour Parks' }).waitFor();
  await expectMoving(exhibitor.locator('figure', { hasText: 'Ida Bruun' }).locator('video'));
  // Two live tracks are the microphone and camera of the new meeting. A third would mean that the
  // voice call still held its microphone. The caller's page has one figure left.
  expect([await devicesInUse(ida), await caller.locator('figure').count()]).toEqual([2, 1]);
  const billed = () => venue.platform.activity.map(({ context }) => context);
  // Both kinds of call have to appear in the activity, in whatever order and among whatever else
  // is recorded.
  await expect.poll(billed).toEqual(expect.arrayContaining(['Meeting Hub Call', 'Exhibitor Instant Meeting']));
});
