/*
 * Builds the device for the installed app out of Capacitor plugins. What the plugins answer only
 * by promise, such as the hardware's details and the first network state, is fetched before the
 * device is handed out, so that its plain properties can be read at once. Events go through one
 * table that maps each name to a plugin's listener. Parts that a platform lacks are null.
 */
import { App } from '@capacitor/app';
import { Browser } from '@capacitor/browser';
import type { PluginListenerHandle } from '@capacitor/core';
import { Device as Hardware } from '@capacitor/device';
import { Keyboard } from '@capacitor/keyboard';
import { Network } from '@capacitor/network';
import type { Device, DeviceEvent } from '../Device';
import { audioOutput } from './audioOutput';
import { beacons } from './beacons';
import { askForCamera, camera } from './camera';
import { files } from './files';
import { organisation } from './organisation';
import { push } from './push';
import { scanner } from './scanner';
import { openStatusBar } from './statusBar';

/** The installed app: a web view whose plugins reach the phone. */
export async function openCapacitorShell(): Promise<Device> {
  const [{ platform, osVersion, model }, network] = await Promise.all([Hardware.getInfo(), Network.getStatus()]);
  // The plugin tells the network state only by promise, but `isOnline` must answer at once. This
  // copy starts with the fetched state and follows each change.
  let isConnected = network.connected;
  Network.addListener('networkStatusChange', ({ connected }) => {
    isConnected = connected;
  });
  const isAndroid = platform === 'android';

  return {
    isNative: true,
    platform: isAndroid ? 'Android' : 'iOS',
    systemVersion: osVersion,
    model,
    isOnline: () => isConnected,
    on(event, listener) {
      const listening = LISTEN[event](listener);
      // The handle arrives later than this function is returned. Waiting for it lets a caller stop
      // listening even before the plugin has finished adding the listener.
      return () => listening.then((handle) => handle.remove());
    },
    onLink(listener) {
      App.addListener('appUrlOpen', ({ url }) => listener(url));
    },
    async appVersion() {
      const { version, build } = await App.getInfo();
      return { number: version, code: build };
    },
    openWindow,
    async askPermissions() {
      await askForCamera();
      await beacons.askPermission();
    },
    camera,
    files,
    statusBar: openStatusBar(isAndroid ? Number.parseInt(osVersion, 10) : undefined),
    push: import.meta.env.VITE_WithoutPush === 'true' ? null : push,
    scanner,
    // Only Android lets apps hear beacons by way of Bluetooth.
    beacons: isAndroid ? beacons : null,
    organisation,
    audioOutput: isAndroid ? audioOutput : null,
  };
}

const LISTEN: Record<DeviceEvent, (listener: () => void) => Promise<PluginListenerHandle>> = {
  // One plugin event serves both names: a change to connected false passes over this listener and
  // calls the one for `offline`.
  online: (listener) => Network.addListener('networkStatusChange', ({ connected }) => connected && listener()),
  offline: (listener) => Network.addListener('networkStatusChange', ({ connected }) => connected || listener()),
  resume: (listener) => App.addListener('resume', listener),
  pause: (listener) => App.addListener('pause', listener),
  back: (listener) => App.addListener('backButton', listener),
  keyboardShown: (listener) => Keyboard.addListener('keyboardDidShow', listener),
  keyboardHidden: (listener) => Keyboard.addListener('keyboardDidHide', listener),
};

async function openWindow(address: string) {
  // Listening starts before the page opens, so that closing it quickly is not missed. The listener
  // removes itself, or each opened page would leave one behind.
  const closed = new Promise<void>((resolve) => {
    const listening = Browser.addListener('browserFinished', () => {
      listening.then((handle) => handle.remove());
      resolve();
    });
  });
  await Browser.open({ url: address });
  await closed;
}
