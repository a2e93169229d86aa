/*
 * Checks that the waiting page offers a restart after ten seconds in which no app file arrived,
 * and that other traffic doesn't count.
 */
import { render } from 'preact';
import { afterEach, expect, it, vi } from 'vitest';
import { lazily } from './lazily';

afterEach(() => vi.useRealTimers());

/** As the page notices it. */
async function letArrive(address: string) {
  const noticed = new Promise((resolve) => new PerformanceObserver(resolve).observe({ type: 'resource' }));
  await Promise.all([fetch(address), noticed]);
}

it('offers a new start once none of the app’s files arrives any more', async () => {
  const page = document.body.appendChild(document.createElement('div'));
  const Page = lazily(() => new Promise<() => null>(() => {}));
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  render(<Page />, page);
  await expect.poll(() => vi.getTimerCount()).toBe(1);
  const isOffered = async (afterMs: number) => {
    await vi.advanceTimersByTimeAsync(afterMs);
    return page.textContent?.includes('Try again');
  };

  // Six seconds are short of ten. The asset starts the count again, so six more still aren't
  // enough. The API reply doesn't, so twelve have passed since the asset.
  expect(await isOffered(6000)).toBe(false);
  await letArrive('/assets/another.js');
  expect(await isOffered(6000)).toBe(false);
  await letArrive('/api/anything');
  expect(await isOffered(6000)).toBe(true);
});
