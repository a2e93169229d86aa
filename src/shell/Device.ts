/** What the app asks of the device it runs on, whichever device that is. */
export interface Device {
  /** True inside the installed phone app, false in a browser. */
  readonly isNative: boolean;
  readonly platform: 'browser' | 'Android' | 'iOS';
  readonly systemVersion: string;
  /** As its maker calls it: "Pixel 9". Empty in a browser. */
  readonly model: string;
  isOnline(): boolean;
  /** Returns the function that stops listening. */
  on(event: DeviceEvent, listener: () => void): () => void;
  /** Links of the app's own scheme that open the app. */
  onLink(listener: (address: string) => void): void;
  appVersion(): Promise<AppVersion>;
  /** Opens an outside page; resolves when an in-app browser has been closed again. */
  openWindow(address: string): Promise<void>;
  /** Asks the attendee at once for what an event may need later, where the system lets an app do so. */
  askPermissions(): Promise<void>;
  readonly camera: Camera;

  /** The device's lasting files, or null where there are none (a browser). */
  readonly files: DeviceFiles | null;
  readonly statusBar: StatusBar | null;
  readonly push: PushService | null;
  readonly scanner: Scanner | null;
  readonly beacons: BeaconRanging | null;
  readonly organisation: OrganisationAccounts | null;
  readonly audioOutput: AudioOutput | null;
}

export type DeviceEvent = 'online' | 'offline' | 'resume' | 'pause' | 'back' | 'keyboardShown' | 'keyboardHidden';

interface AppVersion {
  /** Dotted, as people read it: "2.9.1". */
  number: string;
  /** Counts up with every build: "42". */
  code: string;
}

/** Files of the app, in one folder for each event. */
export interface DeviceFiles {
  /** Answers the empty text when there is no such file. */
  read(folder: string, name: string): Promise<string>;
  write(folder: string, name: string, text: string): Promise<void>;
  removeFolder(folder: string): Promise<void>;
  /** Downloads into a new file and answers where it lies. */
  download(address: string, folder: string, name: string): Promise<string>;
  open(path: string, mimeType: string): Promise<void>;
  saveToAlbum(path: string, album: string, kind: 'image' | 'video'): Promise<void>;
}

export interface StatusBar {
  show(): void;
  hide(): void;
  overlaysWebView(overlays: boolean): void;
  style(text: 'dark' | 'light'): void;
  backgroundColor(colour: string): void;
}

/** What the platform tells the attendee outside the app, and inside it while the app is open. */
export interface PushNotification {
  title: string;
  message: string;
  /** A component's type, or a text that contains its id. */
  componentId: string;
  /** What to open in the component. */
  itemId: string;
  /** False when the attendee tapped it while the app was in the background. */
  foreground: boolean;
}

export interface PushService {
  /** Asks for the attendee's leave if need be. `onRegistration` is told the device's id at every start. */
  start(listeners: {
    onRegistration(id: string): void;
    onNotification(notification: PushNotification): void;
    onError(reason: string): void;
  }): Promise<void>;
  unregister(): Promise<void>;
}

export interface Scanner {
  /**
   * Reads a code of one of the kinds, such as "QR_CODE", with the camera. Answers the empty text when the attendee
   * gives up.
   */
  scan(hint: string, kinds: readonly string[]): Promise<string>;
}

export interface PictureSettings {
  /** Of the JPEG, up to 100. */
  quality: number;
  /** The longest side in pixels; as large as it comes when left out. */
  size?: number;
}

/** Each answers null when the attendee gives up. A browser gives the chosen file as it is. */
export interface Camera {
  takePicture(settings: PictureSettings): Promise<Blob | null>;
  choosePicture(settings: PictureSettings): Promise<Blob | null>;
  recordVideo(): Promise<Blob | null>;
}

/** Where the sound of a call comes out. */
export interface AudioOutput {
  use(route: 'speaker' | 'earpiece'): void;
}

/** A small radio sender in a room. */
export interface Beacon {
  /** The app's own name for it; the beacon sends the other three. */
  identifier: string;
  uuid: string;
  major: number;
  minor: number;
}

export interface BeaconRanging {
  /**
   * Looks for these beacons and no longer for earlier ones. `onFound` is told the identifier again and
   * again while a beacon is near.
   */
  range(beacons: Beacon[], onFound: (identifier: string) => void): Promise<void>;
}

/** The accounts that an organisation gives its members. */
export interface OrganisationAccounts {
  /** Asks for a password only when the account isn't signed in on this device. Fails when nobody signs in. */
  acquireToken(organisation: Organisation): Promise<OrganisationToken>;
}

interface Organisation {
  authority: string;
  applicationId: string;
  redirectUri: string;
}

export interface OrganisationToken {
  accessToken: string;
  expires: Date;
}
