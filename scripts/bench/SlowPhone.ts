import { availableParallelism } from 'node:os';
import { Worker } from 'node:worker_threads';
import type { BrowserContext, CDPSession, Locator, Page } from 'playwright';
import { accountOf, linkFor, type Venue } from '../../e2e/attendees';
import type { Platform } from '../../platform/startPlatform';
import { AT_MOST, type Bench, bestOf, type Figure } from './hall';

const PHONE = { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true };
const HOME = '#viewport:not(.disable-click) #home button';
const SLOWER = 6;
/** For what the app reads ahead when it is left alone, before the machine is slowed down. */
const READING_AHEAD_MS = 3000;
/** Time enough for a page to slide in, and for an attendee to find the next thing to tap. */
const PAUSE_MS = 1000;
const DOWNLOADS_MS = 60_000;

let device: Promise<BrowserContext> | undefined;

/** The phone of a signed-in attendee, as slow as a cheap one, with a stopwatch. All times are in milliseconds. */
export class SlowPhone {
  private constructor(
    readonly page: Page,
    private readonly speed: CDPSession,
  ) {}

  /** On the home screen of an event that the phone has opened before. */
  static async start(hall: Venue) {
    device ??= prepare(hall);
    const page = await (await device).newPage();
    await page.goto(hall.platform.link);
    await page.locator(HOME).first().waitFor();
    await page.waitForTimeout(READING_AHEAD_MS);
    // What the script runner puts around named functions, such as those that are sent to the page below.
    await page.evaluate('globalThis.__name = (named) => named');
    const speed = await page.context().newCDPSession(page);
    await speed.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
    return new SlowPhone(page, speed);
  }

  /** Taps an entry of the home screen. */
  open(entry: string, shown: string) {
    return this.tap(this.page.getByRole('button', { name: entry, exact: true }), shown);
  }

  goHome() {
    return this.open('Home', '#home.card--shown');
  }

  /** From the tap to the frame that shows what the selector finds, and the longest frame until all has settled. */
  async tap(target: Locator, shown: string) {
    await target.tap({ trial: true }); // brings it into reach, and waits until nothing covers it
    const stopwatch = await this.page.evaluateHandle((selector) => {
      const untilShown = new Promise<number>((resolve, reject) => {
        setTimeout(reject, 60_000, new Error(`The tap did not show ${selector}`));
        const look = (tapped: number) =>
          requestAnimationFrame(() => {
            if (!document.querySelector(selector)) return look(tapped);
            // Once this frame has been painted, a message arrives or, on a phone that is behind, the next one begins.
            const onPainted = () => resolve(performance.now() - tapped);
            requestAnimationFrame(onPainted);
            const { port1, port2 } = new MessageChannel();
            port1.onmessage = onPainted;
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

  /** Flings a list down and up again, and on a busy machine further down. */
  async scrollList(name: string): Promise<Figure[]> {
    const gaps = await this.page.evaluateHandle(countGaps);
    const longestFrame = await this.scroll();
    await whileBusy(() => this.fling(-9000));
    const gapCount = await gaps.evaluate(({ count }) => count);
    return [
      { what: `${name}, scrolling, longest frame`, value: longestFrame, atMost: AT_MOST.frame },
      { what: `${name}, frames with a gap, also on a busy machine`, value: gapCount, unit: '', atMost: 0 },
    ];
  }

  /** Answers the longest frame. */
  scroll() {
    return this.longestFrame(() => this.fling(-6000, 3000));
  }

  /** As fast as a thumb does. */
  private async fling(...distances: number[]) {
    for (const yDistance of distances) {
      // A synthesised touch scrolls nothing in a browser without a window.
      const gesture = { x: 195, y: 500, yDistance, speed: 4000, gestureSourceType: 'mouse' } as const;
      await this.speed.send('Input.synthesizeScrollGesture', gesture);
    }
  }

  /** Spreads two fingers, and drags what lies under them. Answers the longest frame. */
  pinch() {
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...places: [x: number, y: number][]) =>
      this.speed.send('Input.dispatchTouchEvent', { type, touchPoints: places.map(([x, y], id) => ({ x, y, id })) });
    return this.longestFrame(async () => {
      await touch('touchStart', [190, 400], [200, 400]);
      for (let way = 0; way < 100; way += 2) await touch('touchMove', [190 - way, 400], [200 + way, 400]);
      for (let way = 0; way < 200; way += 4) await touch('touchMove', [90 + way / 2, 400 - way], [300, 400 - way]);
      await touch('touchEnd');
      await this.page.waitForTimeout(PAUSE_MS);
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

  private async longestFrame(act: () => Promise<unknown>) {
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
    return this.page.close();
  }
}

/** A bench of what one attendee does, each round after another start of the app. */
export function onPhone(visit: (phone: SlowPhone) => Promise<Figure[]>): Bench {
  return (hall) =>
    bestOf(async () => {
      const phone = await SlowPhone.start(hall);
      const figures = await visit(phone);
      await phone.close();
      return figures;
    });
}

async function prepare({ platform, arrive }: Venue) {
  const page = await arrive(linkFor(platform, accountOf(platform, 'Ida')), PHONE);
  await page.locator(HOME).first().waitFor();
  await page.evaluate(() => navigator.serviceWorker.ready);
  await untilDownloaded(page, platform);
  await page.close();
  return page.context();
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

/** Beside programs that want all but two of this machine's cores. */
async function whileBusy(act: () => Promise<unknown>) {
  const programs = Array.from({ length: availableParallelism() - 2 }, () => new Worker('for (;;);', { eval: true }));
  await act();
  await Promise.all(programs.map((program) => program.terminate()));
}

/** Whoever draws nothing has no long frames. There is a gap where the drawn lines don't cover a list that has moved. */
function countGaps() {
  const gaps = { count: 0 };
  const hasGap = (list: HTMLElement) => {
    const [sight, content] = [list, list.querySelector('.list__lines') as Element].map((one) =>
      one.getBoundingClientRect(),
    ) as [DOMRect, DOMRect];
    const lines = Array.from(list.querySelectorAll('.list__line'), (line) => line.getBoundingClientRect());
    let covered = Math.max(sight.top, content.top);
    for (const { top, bottom } of lines.sort((one, other) => one.top - other.top)) {
      if (top < covered + 1) covered = Math.max(covered, bottom);
    }
    return covered + 1 < Math.min(sight.bottom, content.bottom);
  };
  const onScroll = ({ target }: Event) => {
    if (target instanceof HTMLElement && target.matches('.list') && hasGap(target)) gaps.count += 1;
  };
  addEventListener('scroll', onScroll, { capture: true });
  return gaps;
}
