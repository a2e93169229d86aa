/*
 * Plays the part of a phone for an app that runs in a browser page: the app calls the `Device`
 * members, and `obey` turns commands from outside into events, links, pushes, codes and beacons.
 * Listeners hang on one `EventTarget`, while signals hold the state that others may watch.
 * `putAside` sets `isInBackground` and shows the home screen, `open` clears it, and `receive`
 * looks at it to choose between a waiting notification and the app. `startApp` has to end before
 * the app starts, since a closed phone waits there for `resume`.
 */
import { signal } from '@preact/signals';
import type {
  AudioOutput,
  BeaconRanging,
  Camera,
  Device,
  DeviceEvent,
  OrganisationAccounts,
  PushNotification,
  PushService,
} from '../Device';
import { fileChooser } from '../fileChooser';
import { files } from './files';
import type { PhoneCommand, SentPush } from './PhoneCommand';
import { showHomeScreen, showQuestion } from './screens';
import { statusBar } from './statusBar';

/** While the app is closed: the notifications that wait beside it. */
const CLOSED = 'simulatedPhoneClosed';

const SYSTEM_VERSIONS = { Android: '16', iOS: '26.1' };

/** A phone in a browser page. What happens to a phone from outside is done with `obey`. */
export class SimulatedPhone implements Device {
  readonly isInBackground = signal(false);
  readonly isConnected = signal(true);
  readonly isScanning = signal(false);
  /** The beacons that the app looks for, by their identifiers. */
  readonly rangedBeacons = signal<string[]>([]);

  readonly isNative = true;
  readonly model = 'Simulated phone';
  readonly systemVersion: string;
  readonly files = files;
  readonly statusBar = statusBar;
  private readonly events = new EventTarget();
  private readonly notifications = signal<SentPush[]>([]);
  /**
   * These three do nothing until a home screen, a scanner or a search for beacons puts its own
   * function here, so `open` and `obey` can call them unchecked.
   */
  private closeHomeScreen = () => {};
  private answerScanner: (code: string) => void = () => {};
  private onBeaconFound: (identifier: string) => void = () => {};
  /** Links and pushes wait for an app that is still starting. */
  private readonly linksHeard = Promise.withResolvers<(address: string) => void>();
  /**
   * A promise settles once, so the first callback given to `start` stays. Pushes that came before
   * it reach it in their order of arrival.
   */
  private readonly pushesHeard = Promise.withResolvers<Parameters<PushService['start']>[0]['onNotification']>();

  constructor(
    readonly platform: 'Android' | 'iOS',
    /** Where pushes find this phone. */
    private readonly id: string,
  ) {
    this.systemVersion = SYSTEM_VERSIONS[platform];
    window.addEventListener('online', () => this.announce('online'));
    window.addEventListener('offline', () => this.announce('offline'));
  }

  /** Ends when the app is to start: at once, unless it was closed. */
  async startApp() {
    // `closeApp` stores `[]` even when nothing waits, so any stored text means closed and null
    // means a plain start.
    const left = sessionStorage.getItem(CLOSED);
    if (left === null) return;
    this.notifications.value = JSON.parse(left);
    this.putAside();
    await new Promise<void>((open) => this.on('resume', open));
    // The stored text goes only after `resume`: a page that is loaded again while closed still
    // finds it and stays closed.
    sessionStorage.removeItem(CLOSED);
  }

  isOnline = () => this.isConnected.peek() && navigator.onLine;

  on(event: DeviceEvent, listener: () => void) {
    this.events.addEventListener(event, listener);
    return () => this.events.removeEventListener(event, listener);
  }

  onLink(listener: (address: string) => void) {
    this.linksHeard.resolve(listener);
  }

  appVersion = async () => ({ number: '1.0.0', code: '1' });

  /** Whoever comes back to this window has left the other one. */
  async openWindow(address: string) {
    window.open(address, '_blank', 'noopener,noreferrer');
    // With `noopener` the call gives no handle on the new window, so its closing can't be watched;
    // the next focus of this one stands for it.
    await new Promise((resolve) => window.addEventListener('focus', resolve, { once: true }));
  }

  async askPermissions() {}

  readonly push: PushService = {
    start: async ({ onRegistration, onNotification }) => {
      this.pushesHeard.resolve(onNotification);
      onRegistration(this.id);
    },
    unregister: async () => {},
  };

  readonly scanner = {
    scan: (hint: string) => this.leaveApp(() => this.readCode(hint)),
  };

  readonly camera: Camera = {
    takePicture: (settings) => this.leaveApp(() => fileChooser.takePicture(settings)),
    choosePicture: (settings) => this.leaveApp(() => fileChooser.choosePicture(settings)),
    recordVideo: () => this.leaveApp(fileChooser.recordVideo),
  };

  readonly beacons: BeaconRanging = {
    range: async (beacons, onFound) => {
      this.rangedBeacons.value = beacons.map(({ identifier }) => identifier);
      this.onBeaconFound = onFound;
    },
  };

  /** A browser has one way out for sound: the route is only noted on the page. */
  readonly audioOutput: AudioOutput = {
    use(route) {
      document.documentElement.dataset.audioRoute = route;
    },
  };

  readonly organisation: OrganisationAccounts = {
    acquireToken: async () => {
      const email = await ask('Your organisation’s account (email address)');
      const reply = await fetch('/phones/organisationToken', { method: 'POST', body: email });
      if (!reply.ok) throw new Error('The organisation does not know this account');
      const { accessToken, expires } = await reply.json();
      return { accessToken, expires: new Date(expires) };
    },
  };

  obey(command: PhoneCommand) {
    switch (command.type) {
      case 'back':
        return this.isInBackground.peek() || this.announce('back');
      case 'pause':
        return this.putAside();
      case 'resume':
        return this.open();
      case 'close':
        return this.closeApp();
      case 'offline':
      case 'online':
        // The value changes before the event, so a listener that asks `isOnline` gets the new
        // state.
        this.isConnected.value = command.type === 'online';
        return this.announce(command.type);
      case 'push':
        return this.receive(command.notification);
      case 'scan':
        return this.answerScanner(command.code);
      case 'beacon':
        return this.rangedBeacons.peek().includes(command.identifier) && this.onBeaconFound(command.identifier);
      case 'link':
        // Opening comes first: on a closed phone it lets `startApp` end, and the address then
        // waits until the started app calls `onLink`.
        this.open();
        return this.linksHeard.promise.then((onLink) => onLink(command.address));
    }
  }

  private announce(event: DeviceEvent) {
    this.events.dispatchEvent(new Event(event));
  }

  private putAside() {
    // Without this check a second pause would cover the app twice, and `closeHomeScreen` would
    // know only the upper screen.
    if (this.isInBackground.peek()) return;
    this.isInBackground.value = true;
    this.closeHomeScreen = showHomeScreen(this.notifications, (notification) => this.open(notification));
    this.announce('pause');
  }

  /** The phone stays on: what arrives now can open the app. */
  private closeApp() {
    sessionStorage.setItem(CLOSED, JSON.stringify(this.notifications.peek()));
    location.reload();
  }

  /**
   * Without `tapped` the app just returns. A tapped notification leaves the list by identity, so
   * an equal one beside it stays, and the app is told of it after `resume`, with `foreground:
   * false`.
   */
  private open(tapped?: SentPush) {
    if (!this.isInBackground.peek()) return;
    this.isInBackground.value = false;
    this.closeHomeScreen();
    this.announce('resume');
    if (!tapped) return;
    this.notifications.value = this.notifications.peek().filter((other) => other !== tapped);
    this.tellApp({ ...tapped, foreground: false });
  }

  private receive(notification: SentPush) {
    // The list is copied because a signal notices a new array, not a change within the old one.
    if (this.isInBackground.peek()) this.notifications.value = [...this.notifications.peek(), notification];
    else this.tellApp({ ...notification, foreground: true });
  }

  private tellApp(push: PushNotification) {
    this.pushesHeard.promise.then((onNotification) => onNotification(push));
  }

  /** Android shows its scanner and its camera as apps of their own. */
  private async leaveApp<Result>(work: () => Promise<Result>) {
    if (this.platform !== 'Android') return work();
    // `isInBackground` stays false here: the app hears pause and resume, but no home screen
    // appears and a push still counts as foreground.
    this.announce('pause');
    const result = await work();
    this.announce('resume');
    return result;
  }

  private async readCode(hint: string) {
    this.isScanning.value = true;
    // The answer may come from the form or from a `scan` command through `answerScanner`, and the
    // first one counts. After it the function that does nothing returns, so later codes are
    // dropped.
    const code = await ask(hint, (answer) => {
      this.answerScanner = answer;
    });
    this.isScanning.value = false;
    this.answerScanner = () => {};
    return code;
  }
}

/** Asks whoever holds the phone. `share` gets the function with which others can answer instead. */
async function ask(question: string, share?: (answer: (text: string) => void) => void) {
  const { promise, resolve } = Promise.withResolvers<string>();
  share?.(resolve);
  const close = showQuestion(question, resolve);
  const text = await promise;
  close();
  return text;
}
