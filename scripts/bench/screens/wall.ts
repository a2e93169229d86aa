/*
 * Stores 120 posts with photos straight into the platform's storage, then opens the wall on a slow
 * phone, likes a post and scrolls. Filling happens once, before onPhone starts. The first figure
 * has no limit, as it includes the download of the photos.
 */
import sharp from 'sharp';
import type { Platform } from '../../../platform/startPlatform';
import { timeKey } from '../../../src/features/social/wall/storage/timeKey';
import { AT_MOST, type Bench } from '../hall';
import { onPhone } from '../SlowPhone';

const POSTS = 120;

/** A wall of 120 more posts, each with a photo of its own. */
export const benchWall: Bench = async (hall) => {
  await fill(hall.platform);
  return onPhone(async (phone) => {
    const first = await phone.open('The Wall', '.wallPost');
    const like = phone.page.locator('.wallPost [aria-pressed]').first();
    // Waits for the opposite of the present state: from 'false' it looks for 'true', and otherwise
    // for 'false'. So it works whether or not the post was liked before.
    const toggled = `[data-index="1"] [aria-pressed="${(await like.getAttribute('aria-pressed')) === 'false'}"]`;
    const liking = await phone.tap(like, toggled);
    return [
      { what: 'Wall, first tap to posts, with their download', value: first.untilShown },
      { what: 'Wall, tap to like', value: liking.untilShown, atMost: AT_MOST.tap },
      ...(await phone.scrollList('Wall')),
    ];
  })(hall);
};

async function fill({ storage, event }: Platform) {
  const noise = { type: 'gaussian', mean: 128, sigma: 12 } as const;
  const grain = sharp({ create: { width: 900, height: 900, channels: 3, background: 'grey', noise } });
  // Encoded only once. The same bytes are stored under the names gravel-0 to gravel-119.
  const content = new Blob([new Uint8Array(await grain.jpeg({ quality: 50 }).toBuffer())], { type: 'image/jpeg' });
  for (const [index, person] of event.attendees.slice(0, POSTS).entries()) {
    // Each post is a second older than the one before, and the same time goes into RowKey and
    // PostedDate so that they agree.
    const time = Date.now() - index * 1000;
    const row = {
      PartitionKey: event.configuration.MobileAppPreferences.EventId,
      RowKey: timeKey(time, person.ContactId, 'bench'),
      ContactName: person.DisplayName,
      ContactPhoto: person.PhotoUri,
      PostedDate: new Date(time).toISOString(),
      Content: `Gravel,<br>with <span class="socialWallPostTag" tagId="${person.ContactId}">${person.DisplayName}</span>`,
      Photo: `gravel-${index}`,
      PostType: 'Post',
    };
    // The file is stored under row.Photo, the name by which the post refers to it.
    await Promise.all([
      storage.putRow({ prefix: 'swp', row }),
      storage.putFile({ prefix: 'swb', name: row.Photo, content }),
    ]);
  }
}
