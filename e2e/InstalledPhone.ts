/*
 * Plays the native half of a Capacitor app to Playwright pages. `start` serves the built folder at
 * `APP` and puts a script into each document that names the played plugins and loads the
 * framework's own bridge. What a page posts to that bridge arrives in `answer`, which keeps a
 * listener or runs an entry of `plugins`, and the outcome goes back through `reply`. Events take
 * the other way, from `announce` to the listeners, and wait in `news` if there are none. Files and
 * news belong to the phone and outlast a page; listeners go with the document that added them.
 */
import { readFileSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { extname, join } from 'node:path';
import type { Browser, BrowserContext, Page } from 'playwright';

/**
 * An Android phone with the installed app. The app's page and the framework's bridge are the real ones; what lies behind
 * the bridge is played here, as the plugins' own sources do it.
 */

const APP = 'https://localhost';

/**
 * Browsers refuse a module script that comes without a JavaScript type. An extension that isn't
 * listed goes out as plain bytes.
 */
const TYPES: Record<string, string> = { '.html': 'text/html', '.js': 'text/javascript', '.css': 'text/css' };

type Options = Record<string, unknown>;
/**
 * What a method returns is sent as it stands, without waiting for a promise. What it throws
 * becomes the `error` of a failed reply.
 */
type Methods = Record<string, (options: Options, page: Page) => unknown>;

interface Call {
  pluginId: string;
  methodName: string;
  callbackId: string;
  options: Options;
}

export class InstalledPhone {
  /** The push service's name for it. */
  private readonly pushId = crypto.randomUUID();
  /** What the attendee answers when the app wants to use Bluetooth. */
  allowsBluetooth = true;
  isScanning = false;
  /**
   * By the path alone: other options of a call, such as the directory, aren't looked at.
   */
  private readonly files = new Map<string, unknown>();
  private listeners: { name: string; callbackId: string }[] = [];
  /** What nobody has listened to yet. */
  private news: { name: string; data: object }[] = [];

  private constructor(private readonly device: BrowserContext) {}

  /** `folder` holds the built app. */
  static async start(browser: Browser, folder: string) {
    const device = await browser.newContext({
      viewport: { width: 390, height: 844 },
      isMobile: true,
      hasTouch: true,
      reducedMotion: 'reduce',
      serviceWorkers: 'block',
      // The platform is on this machine.
      permissions: ['local-network-access', 'camera', 'microphone'],
    });
    const phone = new InstalledPhone(device);
    await device.route(`${APP}/**`, async (route) => {
      const { pathname } = new URL(route.request().url());
      const file = pathname === '/' ? 'index.html' : pathname.slice(1);
      // Only a failed read gives null and so the 404. An empty file is still a Buffer, which is
      // truthy, and is served.
      const body = await readFile(join(folder, file)).catch(() => null);
      if (!body) return route.fulfill({ status: 404 });
      await route.fulfill({ body, contentType: TYPES[extname(file)] ?? 'application/octet-stream' });
    });
    await device.exposeBinding('toPhone', ({ page }, call: string) => phone.answer(page, JSON.parse(call)));
    await device.exposeBinding('newPage', () => phone.forgetListeners());
    // Only the names of the plugins' methods go into the page; the functions stay in Node and are
    // reached through `toPhone`.
    await device.addInitScript({ content: bridgeTo(phone.plugins) });
    return phone;
  }

  async open() {
    const page = await this.device.newPage();
    page.on('close', () => this.forgetListeners());
    await page.goto(APP);
    return page;
  }

  /** Something happens to the phone: "App resume". The next who listens hears what nobody has heard. */
  async announce(page: Page, name: string, data: object = {}) {
    // Names are the plugin and the event with a space between, as `answer` puts them together.
    // `save` tells the bridge to keep the callback for the next event.
    const listeners = this.listeners.filter((listener) => listener.name === name);
    if (listeners.length === 0) this.news.push({ name, data });
    for (const { callbackId } of listeners) await reply(page, { callbackId, success: true, data, save: true });
  }

  /**
   * `bridgeTo` makes the page's plugin headers from these keys, so a plugin or method has to stand
   * here for the page to be told of it. `Keyboard` is empty and still gets the two listener
   * methods.
   */
  private readonly plugins: Record<string, Methods> = {
    App: { getInfo: () => ({ version: '1.0.0', build: '1' }) },
    Browser: { open: () => ({}) },
    Camera: { requestPermissions: () => ({ camera: 'granted', photos: 'granted' }) },
    Device: { getInfo: () => ({ platform: 'android', osVersion: '16', model: 'Played phone' }) },
    Keyboard: {},
    Network: { getStatus: () => ({ connected: true }) },
    StatusBar: { show() {}, hide() {}, setOverlaysWebView() {}, setStyle() {}, setBackgroundColor() {} },
    PushNotifications: {
      requestPermissions: () => ({ receive: 'granted' }),
      // The call is answered without waiting for the event. If the app listens only later, the
      // token waits in `news`.
      register: (_, page) => void this.announce(page, 'PushNotifications registration', { value: this.pushId }),
      unregister() {},
    },
    Filesystem: {
      readFile: ({ path }) => {
        if (!this.files.has(String(path))) throw { code: 'OS-PLUG-FILE-0008', message: 'File does not exist.' };
        return { data: this.files.get(String(path)) };
      },
      writeFile: ({ path, data }) => {
        this.files.set(String(path), data);
        return { uri: `file:///${path}` };
      },
      rmdir: ({ path }) => {
        // The slash keeps `photos` from taking `photos2/a` along. A Map allows deleting while its
        // keys are walked.
        for (const file of this.files.keys()) if (file.startsWith(`${path}/`)) this.files.delete(file);
      },
    },
    BluetoothLe: {
      initialize: () => {
        if (!this.allowsBluetooth) throw { message: 'Permission denied.' };
      },
      isEnabled: () => ({ value: true }),
      startEnabledNotifications() {},
      stopEnabledNotifications() {},
      requestLEScan: ({ manufacturerData }) => {
        const filters = manufacturerData as { dataPrefix?: string }[];
        // One filter without a prefix fails the whole call, and `isScanning` stays as it was.
        if (filters.some(({ dataPrefix }) => !dataPrefix)) {
          throw { message: 'dataPrefix is required when specifying manufacturerData.' };
        }
        this.isScanning = true;
      },
      stopLEScan: () => {
        this.isScanning = false;
      },
    },
  };

  private async answer(page: Page, { pluginId, methodName, callbackId, options }: Call) {
    if (methodName === 'addListener') return this.listen(page, `${pluginId} ${options.eventName}`, callbackId);
    if (methodName === 'removeListener') {
      // Two ids meet here: the one in `options` names the listener to drop, the outer one belongs
      // to this call.
      this.listeners = this.listeners.filter((listener) => listener.callbackId !== options.callbackId);
      return;
    }
    try {
      const data = this.plugins[pluginId]?.[methodName]?.(options, page);
      await reply(page, { callbackId, success: true, data });
    } catch (error) {
      await reply(page, { callbackId, success: false, error });
    }
  }

  private forgetListeners() {
    this.listeners = [];
  }

  private async listen(page: Page, name: string, callbackId: string) {
    // The order matters: `announce` would put the news back if it found no listener yet, and news
    // that stayed in the list would be heard again by the next who listens.
    this.listeners.push({ name, callbackId });
    const missed = this.news.filter((news) => news.name === name);
    this.news = this.news.filter((news) => news.name !== name);
    for (const { data } of missed) await this.announce(page, name, data);
  }
}

/** A page that has gone on hears nothing. */
const reply = (page: Page, result: object) =>
  page.evaluate((answer) => Reflect.get(window, 'Capacitor').fromNative(answer), result).catch(() => {});

/** What the framework puts into the app's page on Android. */
function bridgeTo(plugins: Record<string, Methods>) {
  const require = createRequire(import.meta.url);
  const assets = join(require.resolve('@capacitor/android/package.json'), '../capacitor/src/main/assets');
  // `rtype` makes the framework hand out a promise. The listener methods go without it, since they
  // work by callback.
  const headers = Object.entries(plugins).map(([name, methods]) => ({
    name,
    methods: [
      { name: 'addListener' },
      { name: 'removeListener' },
      ...Object.keys(methods).map((method) => ({ name: method, rtype: 'promise' })),
    ],
  }));
  // The old document's listeners go first, before the new one can add its own; frames inside the
  // page don't count as a new one. The bridge's source comes last because it builds on the objects
  // set before it.
  return `
    if (window === top) newPage();
    window.Capacitor = { DEBUG: false, isLoggingEnabled: false, Plugins: {} };
    window.androidBridge = { postMessage: (call) => toPhone(call) };
    window.Capacitor.PluginHeaders = ${JSON.stringify(headers)};
    ${readFileSync(join(assets, 'native-bridge.js'), 'utf8')}`;
}
