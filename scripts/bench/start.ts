import { type Browser, chromium as playwright } from 'playwright';
import { startPlatform } from '../../platform/startPlatform';
import { chromium } from '../chromium.mjs';

/** Opens a large event as an attendee does, first with an empty device and then again. */

const LARGE_EVENT = { attendees: 5000, sessions: 500 };
/** At launch, and for the event's splash: the start is asked to wait that long. */
const STATED_WAITS_MS = 500 + 4000;
const WARM_STARTS = 5;

export interface StartFigures {
  /** Compressed script that the first screen needs. */
  scriptKilobytes: number;
  /** Milliseconds to a usable home screen beyond the stated waits. */
  emptyCache: number;
  warmCache: number;
}

export async function benchStart(): Promise<StartFigures> {
  const platform = await startPlatform(LARGE_EVENT);
  const browser = await playwright.launch({ executablePath: chromium() });
  try {
    return await measure(browser, platform.link);
  } finally {
    await browser.close();
    await platform.close();
  }
}

async function measure(browser: Browser, link: string): Promise<StartFigures> {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await page.goto(link);
  const untilUsable = async () => {
    await page.waitForFunction(
      () => document.querySelector('#home button') && !document.querySelector('.disable-click'),
    );
    return (await page.evaluate(() => performance.now())) - STATED_WAITS_MS;
  };

  const emptyCache = await untilUsable();
  const scriptBytes = await page.evaluate(() =>
    performance
      .getEntriesByType('resource')
      .filter(({ name }) => name.endsWith('.js'))
      .reduce((sum, entry) => sum + (entry as PerformanceResourceTiming).encodedBodySize, 0),
  );
  await page.evaluate(() => navigator.serviceWorker.ready);

  const warmStarts: number[] = [];
  while (warmStarts.length < WARM_STARTS) {
    await page.reload();
    warmStarts.push(await untilUsable());
  }
  const warmCache = warmStarts.sort((a, b) => a - b)[Math.floor(WARM_STARTS / 2)] ?? Number.NaN;
  return { scriptKilobytes: scriptBytes / 1024, emptyCache, warmCache };
}
