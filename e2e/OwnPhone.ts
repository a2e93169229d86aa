import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type BrowserContext, chromium, type Page } from 'playwright';
import type { Platform } from '../platform/startPlatform';
import { launchOptions } from '../scripts/chromium.mjs';
import { PHONE } from './attendees';

/** A phone whose browser runs for itself, so that it can be killed and started again with what was on the disk. */
export class OwnPhone {
  private device!: BrowserContext;
  /** What the app last proved itself with. */
  private authorization = '';

  private constructor(private readonly profile: string) {}

  static async start() {
    const phone = new OwnPhone(await mkdtemp(join(tmpdir(), 'phone-')));
    await phone.launch();
    return phone;
  }

  private async launch() {
    this.device = await chromium.launchPersistentContext(this.profile, { ...launchOptions(), ...PHONE });
    this.device.on('request', (request) => {
      this.authorization = request.headers().authorization ?? this.authorization;
    });
  }

  /** Another one after each kill. */
  get page() {
    return this.device.pages()[0] as Page;
  }

  /** Nothing that a journey still waited for on the page before happens on the next one. */
  async replacePage() {
    const { page } = this;
    await this.device.newPage();
    await page.close();
  }

  /** As a phone does that needs memory. Local storage hasn't reached the disk by then, the browser's database has. */
  async killBrowser() {
    const tools = await this.device.browser()?.newBrowserCDPSession();
    const processes = (await tools?.send('SystemInfo.getProcessInfo'))?.processInfo;
    const browser = processes?.find(({ type }) => type === 'browser');
    if (!browser) throw new Error('The browser doesn’t tell its process.');
    const gone = this.device.waitForEvent('close');
    process.kill(browser.id, 'SIGKILL');
    await gone;
    await this.launch();
  }

  /** The platform no longer knows who is signed in here, as after a long night. The app hears so when it next asks. */
  async endSession({ origin, event: { eventSlug, slug } }: Platform) {
    const address = `${origin}/api/Login/LogOut?${new URLSearchParams({ eventSlug, slug })}`;
    const { ok } = await fetch(address, { headers: { authorization: this.authorization } });
    if (!ok) throw new Error('Nobody was signed in.');
  }

  /** The platform gets what is next written to this address, but its reply is lost. Answers whether that has happened. */
  async loseReplyTo(address: string) {
    let isLost = false;
    await this.device.route(address, async (route) => {
      const isReading = address.includes('/storage/') && route.request().method() === 'GET';
      if (isLost || isReading) return route.fallback();
      isLost = true;
      await route.fetch();
      await route.abort();
    });
    return () => isLost;
  }

  /** All that the app is still to send, or that somebody is writing in it. It outlasts a kill. */
  async kept() {
    const entries = await this.page.evaluate(async () => {
      const open = indexedDB.open('outboxes');
      await new Promise((resolve) => open.addEventListener('success', resolve));
      const rows = open.result.transaction('entries').objectStore('entries').getAll();
      await new Promise((resolve) => rows.addEventListener('success', resolve));
      open.result.close();
      return rows.result;
    });
    return entries.join();
  }

  async close() {
    await this.device.close();
    await rm(this.profile, { recursive: true, force: true });
  }
}
