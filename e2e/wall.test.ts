/*
 * Follows posts, comments, likes and tags from the screens of the wall to the rows that the
 * storage holds. Attendees act in pages of their own, and the journeys then look at both sides,
 * polling the tables because a page may be ahead of them. One venue serves all, so rows that one
 * journey leaves are there for the next, and the texts searched for must tell the posts apart. The
 * journey that turns on moderation stands last, since nothing here turns it off again.
 */
import { readFileSync } from 'node:fs';
import type { Locator, Page } from 'playwright';
import sharp from 'sharp';
import { afterAll, beforeAll, expect, it, onTestFinished } from 'vitest';
import { accountOf, back, linkFor, onTop, openVenue, press, type Venue } from './attendees';

let venue: Venue;
beforeAll(async () => {
  venue = await openVenue();
  await venue.platform.storage.start(); // on a busy machine this alone would take most of the first journey's time
}, 120_000);
afterAll(() => venue.close());

const entry = (page: Page, name: string) => page.locator('#home').getByRole('button', { name });
const postWith = (page: Page, text: string) => page.locator('.list .wallPost').filter({ hasText: text });
/**
 * Exact, because a name otherwise matches as part of a longer one: "Comments, 2" would also find
 * "Comments, 24".
 */
const button = (within: Locator, name: string) => within.getByRole('button', { name, exact: true });
const field = (page: Page) => onTop(page).locator('textarea');

async function atTheWall(name: 'Ida' | 'Mateo' | 'Greta', parameters = '') {
  const page = await venue.arrive(linkFor(venue.platform, accountOf(venue.platform, name)) + parameters);
  onTestFinished(() => page.context().close());
  // "Top of the Wall" contains this name too, as case doesn't count, hence the first.
  await entry(page, 'The Wall').first().click();
  await page.locator('.wallPost').first().waitFor();
  return page;
}

async function compose(page: Page, text: string) {
  await page.locator('.newPostBar').click();
  await field(page).fill(text);
}

async function choose(page: Page, opener: string, mimeType: string, buffer: Buffer) {
  // Listening starts before the press, or the chooser could open with nobody waiting for it.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press(page, opener)]);
  await chooser.setFiles({ name: 'chosen', mimeType, buffer });
}

async function edit(page: Page, text: string) {
  await button(postWith(page, text), 'Options').click();
  await press(page, 'Edit post');
  await field(page).click(); // not before the sheet has gone
}

async function storedPost(text: string) {
  return (await venue.platform.storage.rows('swp')).find(({ Content }) => String(Content).includes(text));
}

it('lets one attendee post and tag, and another find and like it', async () => {
  const [ida, mateo] = await Promise.all([atTheWall('Ida'), atTheWall('Mateo')]);
  await compose(ida, 'ida@studio.dk <b>seeks</b> hedges,');
  // Typed key by key, as a person would, so that the suggestions for the tag come up; `fill` sets
  // the whole text at once.
  await field(ida).pressSequentially(' @rome');
  await ida.getByRole('button', { name: /Romero, Mateo/ }).click();
  await ida.keyboard.type('knows');
  await press(ida, 'Post');
  await expect
    .poll(() => ida.locator('.wallText').first().innerText())
    .toMatch(/<b>seeks<\/b> hedges, Mateo Romero\sknows/);
  // Exactly one row may be there: the `@` in the mail address at the start of the post makes no
  // tag.
  await expect
    .poll(() => venue.platform.storage.rows('swt'))
    .toMatchObject([{ TagId: accountOf(venue.platform, 'Mateo').details.Id }]);

  await press(mateo, 'Search');
  await mateo.keyboard.type('HEDGES bruun\n');
  await expect.poll(() => mateo.locator('.wallPost').allInnerTexts()).toEqual([expect.stringContaining('seeks')]);
  // Both like it at the same moment and neither like may get lost, so the count has to reach 2.
  await Promise.all([ida, mateo].map((page) => postWith(page, 'seeks').getByRole('button', { name: /^Like/ }).click()));
  await expect.poll(() => storedPost('seeks')).toMatchObject({ Likes: 2 });
}, 120_000);

it('counts a comment at the real post, and no longer when its author has deleted it', async () => {
  const { RowKey = '' } = (await storedPost('Eleven green lights')) ?? {};
  // The same `RowKey` in another partition: counting by the row key alone could hit this row. The
  // real post has to go from 2 comments to 3 and keep its 24 likes.
  await venue.platform.storage.putRow({ prefix: 'swp', row: { PartitionKey: '0', RowKey, Content: 'An impostor' } });
  const mateo = await atTheWall('Mateo');
  await button(postWith(mateo, 'Eleven green lights'), 'Comments, 2').click();
  await field(mateo).fill('Wait for me!');
  await press(mateo, 'POST');
  await expect.poll(() => storedPost('Eleven green lights')).toMatchObject({ Likes: 24, Comments: 3 });

  // A click fails when its locator matches several elements, so this also shows that only one
  // comment, his own, has options.
  await button(mateo.locator('.wallComment'), 'Options').click();
  await press(mateo, 'Delete comment');
  await press(mateo, 'Yes');
  await mateo.locator('.wallComment', { hasText: 'Wait for me!' }).waitFor({ state: 'detached' });
  await expect.poll(() => storedPost('Eleven green lights')).toMatchObject({ Comments: 2 });
});

it('shows whose a post and a comment are, whatever name they claim', async () => {
  const { storage, event } = venue.platform;
  const ContactId = accountOf(venue.platform, 'Mateo').details.Id;
  const claimed = { ContactId, ContactName: event.configuration.MobileAppPreferences.ApplicationName };
  const [PartitionKey, RowKey] = [event.configuration.MobileAppPreferences.EventId, `0_${ContactId}_forged`];
  const post = { PartitionKey, RowKey, ...claimed, PostType: 'AutoPostInfo', Content: 'Everybody has to leave' };
  // A comment belongs to the post whose row key is its partition.
  const comment = { PartitionKey: RowKey, RowKey, ...claimed, Comment: 'At once' };
  await storage.putRow({ prefix: 'swp', row: post });
  await storage.putRow({ prefix: 'swc', row: comment });
  const ida = await atTheWall('Ida');
  await postWith(ida, 'Everybody').getByRole('heading', { name: 'Mateo Romero' }).waitFor();
  // `count` doesn't wait, so it comes after the heading, when the post is surely drawn.
  expect(await postWith(ida, 'Everybody').locator('.wallAuthor__info').count()).toBe(0);
  await button(postWith(ida, 'Everybody'), 'Comments, 0').click();
  await ida.locator('.wallComment').getByRole('heading', { name: 'Mateo Romero' }).waitFor();
  await storage.deleteRow({ prefix: 'swp', row: post });
});

it('carries a large photo through a tunnel, upright and without its place, and keeps it through edits', async () => {
  const ida = await atTheWall('Ida');
  // Orientation 6 means a quarter turn: 4000 × 3000 is seen as 3000 × 4000, and scaled by 0.4 it
  // has to arrive as 1200 × 1600, with no EXIF data left.
  const photo = sharp({ create: { width: 4000, height: 3000, channels: 3, background: 'green' } })
    .withMetadata({ orientation: 6 })
    .withExifMerge({ IFD3: { GPSLatitudeRef: 'N', GPSLatitude: '55/1 40/1 0/1' } });
  await compose(ida, 'In the metro');
  await choose(ida, 'Add photo', 'image/jpeg', await photo.jpeg().toBuffer());
  await ida.getByRole('button', { name: 'Remove photo' }).waitFor();
  await ida.route('**/storage/blob/**', (route) => route.abort());
  // The first round cancels the waiting post, which leaves the composer open for another try. The
  // second lifts the block, and the waiting post has to go out without another press.
  for (const then of [() => press(ida, 'Cancel'), () => ida.unrouteAll()]) {
    await press(ida, 'Post');
    await ida.getByText('Waiting for a connection').waitFor();
    await then();
  }
  const address = await postWith(ida, 'In the metro').locator('.wallMedium img').getAttribute('src');
  const { width, height, exif } = await sharp(await (await fetch(address ?? '')).arrayBuffer()).metadata();
  expect({ width, height, exif }).toEqual({ width: 1200, height: 1600 });
  const frame = await postWith(ida, 'In the metro').locator('.wallMedium').boundingBox();
  // 1200 / 1600 is 0.75, and one digit of precision lets the frame be off by less than 0.05.
  expect((frame?.width ?? 0) / (frame?.height ?? 1)).toBeCloseTo(width / height, 1);

  // Leaving discards the removal of the photo. The second edit changes only the text, and the same
  // address afterwards shows that the picture was kept.
  await edit(ida, 'In the metro');
  await press(ida, 'Remove photo');
  await ida.goBack();
  await press(ida, 'Stay');
  await back(ida);
  await press(ida, 'Leave');
  await edit(ida, 'In the metro');
  await field(ida).fill('Out of the metro');
  await press(ida, 'Save');
  expect(await postWith(ida, 'Out of the metro').locator('.wallMedium img').getAttribute('src')).toBe(address);
});

it('posts a video from a phone, with its poster and a place', async () => {
  const greta = await atTheWall('Greta', '&phone=Android');
  await compose(greta, 'Moving');
  await choose(greta, 'Add video', 'video/mp4', readFileSync('platform/features/socialWall/demo/quay.mp4'));
  await greta.locator('#video-id').waitFor();
  await press(greta, 'Check in');
  await greta.getByRole('button', { name: /Canopy Dinner/ }).click();
  await press(greta, 'Post');
  await postWith(greta, 'Moving Checked in at Canopy Dinner (Glasshouse)').getByRole('img', { name: 'Video' }).click();
  const width = () => greta.locator('#postVideo').evaluate((video: HTMLVideoElement) => video.videoWidth);
  // The width is 0 until the browser has read the video's metadata, hence the polling.
  await expect.poll(width).toBe(480);
  expect(venue.platform.requests).toContainEqual({ method: 'GET', path: '/transcoding/video/transcode', status: 200 });
});

it('keeps a post from the wall until the moderator has approved it', async () => {
  const organiser = await venue.arrive(`${venue.platform.origin}/organiser`, {});
  await press(organiser, 'Moderate the wall');
  await organiser.getByText('wait here for your approval').waitFor();
  const mateo = await atTheWall('Mateo');
  await compose(mateo, 'Oranges for all');
  await press(mateo, 'Post');
  await mateo.getByText('will appear as soon as we have read it').waitFor();
  await press(mateo, 'OK');
  expect(await storedPost('Oranges')).toBeUndefined();

  await organiser.reload();
  await press(organiser, 'Approve');
  await expect.poll(() => storedPost('Oranges')).toBeDefined();
  await press(mateo, 'Home');
  await entry(mateo, 'The Wall').first().click();
  await button(postWith(mateo, 'Oranges'), 'Options').click();
  // The whole list is compared, so it also shows that "Edit post" is not offered here.
  expect(await mateo.locator('.actionSheet button').allInnerTexts()).toEqual(['Delete post', 'Cancel']);
  await press(mateo, 'Delete post');
  await press(mateo, 'Yes');
  await expect.poll(() => storedPost('Oranges')).toBeUndefined();
  await press(mateo, 'Home');
  await entry(mateo, 'Top of the Wall').click();
  await mateo.getByRole('heading', { name: 'Most points' }).waitFor();
});
