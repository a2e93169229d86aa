/*
 * Builds the page in the lists folder into a temporary directory, serves it with Vite's preview
 * server and opens it in a Chromium page with the size and touch input of a phone. Each of the two
 * lists is scrolled and then searched while the processor is throttled. The page notes its own
 * frames, started and stopped through page.evaluate, and every action gives one figure, four in
 * all. Browser, server and directory are cleared away in the finally block even when a measurement
 * throws.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { type CDPSession, type Page, chromium as playwright } from 'playwright';
import { build, preview } from 'vite';
import { chromium } from '../chromium.mjs';

/** Scrolls and searches long lists as slowly as a cheap phone would, and finds the longest frame. */

const SLOWER = 6;
const ROUNDS = 8;
const PHONE = { width: 390, height: 844 };
const LISTS = { attendees: '5,000 attendees', sessions: '500 grouped sessions' };
const SEARCHES = { attendees: 'dvo', sessions: 'hall' };

export interface Frames {
  what: string;
  /** Milliseconds. */
  longest: number;
}

export async function benchLists(): Promise<Frames[]> {
  const outDir = await mkdtemp(join(tmpdir(), 'lists-'));
  const settings = {
    root: fileURLToPath(new URL('lists', import.meta.url)),
    configFile: false,
    logLevel: 'error',
    oxc: { jsx: { runtime: 'automatic', importSource: 'preact' } },
    build: { outDir, emptyOutDir: true },
  } as const;
  await build(settings);
  // Port 0 takes whichever port is free, so the address has to be read from resolvedUrls below.
  const server = await preview({ ...settings, preview: { port: 0, host: '127.0.0.1' } });
  const browser = await playwright.launch({ executablePath: chromium() });
  try {
    const page = await browser.newPage({ viewport: PHONE, hasTouch: true, isMobile: true });
    const device = await page.context().newCDPSession(page);
    const results: Frames[] = [];
    for (const list of ['attendees', 'sessions'] as const) {
      await page.goto(`${server.resolvedUrls?.local[0]}?list=${list}`);
      await page.locator('.list__row').first().waitFor();
      // Throttled only once the first row is there, so loading runs at full speed. The rate goes
      // back to 1 before the next list is opened.
      await device.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
      results.push(await best(page, `Scrolling ${LISTS[list]}`, () => scroll(device)));
      results.push(await best(page, `Searching ${LISTS[list]}`, () => search(page, SEARCHES[list])));
      await device.send('Emulation.setCPUThrottlingRate', { rate: 1 });
    }
    return results;
  } finally {
    await browser.close();
    await server.close();
    await rm(outDir, { recursive: true });
  }
}

/** Down and up again, as fast as a thumb flings. */
async function scroll(device: CDPSession) {
  // A negative distance scrolls down. At 4,000 pixels a second the way down takes about 3 seconds
  // and the way up 1.5, so a round ends 6,000 pixels further down than it began while the list is
  // long enough.
  for (const yDistance of [-12_000, 6_000]) {
    const gesture = { x: 195, y: 500, yDistance, speed: 4000, gestureSourceType: 'touch' } as const;
    await device.send('Input.synthesizeScrollGesture', gesture);
  }
}

async function search(page: Page, text: string) {
  await page.locator('input').focus();
  await page.keyboard.type(text, { delay: 120 });
  // One Backspace for each character empties the field for the next round. For 'dvo' that makes
  // three searches on the way in and three on the way out.
  for (const _ of text) await page.keyboard.press('Backspace', { delay: 60 });
}

/** The best of several rounds: whatever else runs on this machine can only make a round worse. */
async function best(page: Page, what: string, act: () => Promise<void>): Promise<Frames> {
  const rounds: number[] = [];
  while (rounds.length < ROUNDS) {
    await page.evaluate('startFrames()');
    await act();
    const frames: number[] = await page.evaluate('stopFrames()');
    rounds.push(Math.max(...frames));
  }
  // Rounds whose longest frames were 40, 33 and 52 give 33.
  return { what, longest: Math.min(...rounds) };
}
