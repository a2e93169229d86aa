/*
 * Measures opening the wall, liking a post and scrolling on a slowed phone. The posts go straight
 * into the platform's storage once, and every round then starts a phone of its own that taps,
 * flings and closes. A counter inside the page notes gaps during the scrolling. It needs the
 * list's element, so it is attached after the wall has opened and before the first fling.
 */
import sharp from 'sharp';
import type { Platform } from '../../platform/startPlatform';
import { timeKey } from '../../src/features/social/wall/storage/timeKey';
import { type Bench, bestOf } from './hall';
import { SlowPhone } from './SlowPhone';

const POSTS = 120;
const FRAME_MS = 50;
/** In pixels. */
const FLING = 6000;

/** A wall of 120 more posts, each with a photo of its own, six times slower than this machine. */
export const benchWall: Bench = async (hall) => {
  await fill(hall.platform);
  return bestOf(async () => {
    const phone = await SlowPhone.start(hall);
    const entry = phone.page.getByRole('button', { name: 'The Wall', exact: true });
    await entry.tap({ trial: true }); // brings it into reach, and waits until nothing covers it
    const first = await phone.tap(entry, '.wallPost');
    const like = phone.page.locator('.wallPost [aria-pressed]').first();
    // Waits for the opposite of the present state: "false" now means waiting for "true", and the
    // other way round. So a like that an earlier round has left doesn't matter.
    const toggled = `[data-index="1"] [aria-pressed="${(await like.getAttribute('aria-pressed')) === 'false'}"]`;
    const liking = await phone.tap(like, toggled);
    let scrolling = 0;
    // A handle leaves the object in the page, where its count goes on growing. A plain `evaluate`
    // would bring back a copy that still says 0.
    const gaps = await phone.page.evaluateHandle(countGaps);
    while (!(await phone.page.evaluate(hasPassed, POSTS)))
      scrolling = Math.max(scrolling, await phone.scroll([-FLING]));
    const gapCount = await gaps.evaluate(({ count }) => count);
    await phone.close();
    return [
      { what: 'Wall, first tap to posts, with their download', value: first.untilShown },
      { what: 'Wall, tap to like', value: liking.untilShown, atMost: 100 },
      { what: 'Wall, scrolling 120 photos, longest frame', value: scrolling, atMost: FRAME_MS },
      { what: 'Wall, scrolling 120 photos, frames with a post missing', value: gapCount, unit: '' },
    ];
  });
};

/** Whoever draws nothing has no long frames. A post is missing when the drawn ones end before the list's edge. */
function countGaps() {
  const gaps = { count: 0 };
  const list = document.querySelector('.wallColumn') as HTMLElement;
  list.addEventListener(
    'scroll',
    () => {
      const last = [...list.querySelectorAll('.list__line:not([inert])')].at(-1);
      const isAtEnd = last?.ariaPosInSet === last?.ariaSetSize;
      if (!last || (!isAtEnd && last.getBoundingClientRect().bottom < list.getBoundingClientRect().bottom))
        gaps.count++;
    },
    { capture: true },
  );
  return gaps;
}

/**
 * Runs in the page and can't see this module's constants, so the number is handed over as an
 * argument.
 */
const hasPassed = (posts: number) =>
  Array.from(document.querySelectorAll<HTMLElement>('.wallColumn [data-index]:not([inert])')).some(
    ({ dataset }) => Number(dataset.index) >= posts,
  );

async function fill({ storage, event }: Platform) {
  const noise = { type: 'gaussian', mean: 128, sigma: 12 } as const;
  const grain = sharp({ create: { width: 900, height: 900, channels: 3, background: 'grey', noise } });
  const content = new Blob([new Uint8Array(await grain.jpeg({ quality: 50 }).toBuffer())], { type: 'image/jpeg' });
  // Each post is a second older than the one before. They share one grainy picture, stored under a
  // name for each.
  for (const [index, person] of event.attendees.slice(0, POSTS).entries()) {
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
    await Promise.all([
      storage.putRow({ prefix: 'swp', row }),
      storage.putFile({ prefix: 'swb', name: row.Photo, content }),
    ]);
  }
}
