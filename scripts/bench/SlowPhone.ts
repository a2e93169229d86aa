import type { CDPSession, Locator, Page } from 'playwright';
import { accountOf, linkFor, type Venue } from '../../e2e/attendees';
import type { Platform } from '../../platform/startPlatform';

const PHONE = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true };
/** Time enough for a page to slide in, and for an attendee to find the next thing to tap. */
const PAUSE_MS = 1500;
const DOWNLOADS_MS = 60_000;

/** A signed-in attendee's phone, as slow as a cheap one, with a stopwatch. All times are in milliseconds. */
export class SlowPhone {
  private constructor(
    readonly page: Page,
    private readonly device: CDPSession,
  ) {}

  /** On the home screen of an event that the phone has opened before. */
  static async start({ platform, arrive }: Venue, slower = 6) {
    const page = await arrive(linkFor(platform, accountOf(platform, 'Ida')), PHONE);
    const home = page.locator('#viewport:not(.disable-click) #home button').first();
    await home.waitFor();
    await page.evaluate(() => navigator.serviceWorker.ready);
    await untilDownloaded(page, platform);
    await page.reload();
    await home.waitFor();
    // What the script runner puts around named functions, such as those that are sent to the page below.
    await page.evaluate('globalThis.__name = (named) => named');
    const device = await page.context().newCDPSession(page);
    await device.send('Emulation.setCPUThrottlingRate', { rate: slower });
    await page.waitForTimeout(PAUSE_MS);
    return new SlowPhone(page, device);
  }

  /** From the tap to the frame that shows what the selector finds, and the longest frame until all has settled. */
  async tap(target: Locator, shown: string) {
    const stopwatch = await this.page.evaluateHandle((selector) => {
      const untilShown = new Promise<number>((resolve, reject) => {
        setTimeout(reject, 60_000, new Error(`The tap did not show ${selector}`));
        const look = (tapped: number) =>
          requestAnimationFrame(() => {
            if (!document.querySelector(selector)) return look(tapped);
            // Arrives as soon as this frame has been painted.
            const { port1, port2 } = new MessageChannel();
            port1.onmessage = () => resolve(performance.now() - tapped);
            port2.postMessage(null);
          });
        addEventListener('click', () => look(performance.now()), { capture: true, once: true });
      });
      return { untilShown };
    }, shown);
    const box = await target.boundingBox();
    if (!box) throw new Error('What is to be tapped is not on screen.');
    const longestFrame = await this.longestFrame(async () => {
      await this.page.touchscreen.tap(box.x + box.width / 2, box.y + box.height / 2);
      await this.page.waitForTimeout(PAUSE_MS);
    });
    return { untilShown: await stopwatch.evaluate(({ untilShown }) => untilShown), longestFrame };
  }

  /** By default down and up again, as fast as a thumb flings. Answers the longest frame. */
  scroll(distances = [-12_000, 6_000]) {
    return this.longestFrame(async () => {
      for (const yDistance of distances) {
        // A synthesised touch scrolls nothing in a browser without a window.
        const gesture = { x: 195, y: 500, yDistance, speed: 4000, gestureSourceType: 'mouse' } as const;
        await this.device.send('Input.synthesizeScrollGesture', gesture);
      }
    });
  }

  /** Types into the field and takes it back. Answers the longest frame. */
  async search(field: Locator, text: string) {
    await field.focus();
    return this.longestFrame(async () => {
      await this.page.keyboard.type(text, { delay: 120 });
      for (const _ of text) await this.page.keyboard.press('Backspace', { delay: 60 });
    });
  }

  async longestFrame(act: () => Promise<unknown>) {
    const frames = await this.page.evaluateHandle(() => {
      const frames = { longest: 0, isOver: false };
      const next = (last?: number) =>
        requestAnimationFrame((now) => {
          frames.longest = Math.max(frames.longest, now - (last ?? now));
          if (!frames.isOver) next(now);
        });
      next();
      return frames;
    });
    await act();
    return frames.evaluate((noted) => Object.assign(noted, { isOver: true }).longest);
  }

  close() {
    return this.page.context().close();
  }
}

/** The large lists arrive behind the first screen. Cut off by a reload, they would come again under the stopwatch. */
async function untilDownloaded(page: Page, { event }: Platform) {
  const notes = event.configuration.MobileAppComponents.filter(({ ComponentDataField }) =>
    ['Attendees', 'MeetingHubContacts'].includes(ComponentDataField ?? ''),
  ).map(({ ComponentDataField, Id }) => `BlobOf-${ComponentDataField}-${Id}`);
  for (const end = Date.now() + DOWNLOADS_MS; Date.now() < end; await page.waitForTimeout(200)) {
    const held = await page.evaluate(async () => {
      const open = indexedDB.open('componentDatas');
      await new Promise((resolve) => open.addEventListener('success', resolve));
      const keys = open.result.transaction('componentData').objectStore('componentData').getAllKeys();
      await new Promise((resolve) => keys.addEventListener('success', resolve));
      open.result.close();
      return keys.result.join();
    });
    if (notes.every((note) => held.includes(note))) return;
  }
  throw new Error('The lists of attendees have not arrived.');
}
