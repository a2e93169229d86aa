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
  /** The device's lasting files, or null where there are none (a browser). */
  readonly files: DeviceFiles | null;
  readonly statusBar: StatusBar | null;
}

export type DeviceEvent = 'online' | 'offline' | 'resume' | 'pause' | 'back';

export interface AppVersion {
  /** Dotted, as people read it: "2.9.1". */
  number: string;
  /** Counts up with every build: "42". */
  code: string;
}

/** Files of the app, in one folder for each event. */
export interface DeviceFiles {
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
