import { existsSync, readFileSync } from 'node:fs';
import { parseEnv } from 'node:util';
import type { CapacitorConfig } from '@capacitor/cli';

/**
 * The installed phone app: all that its native projects need, in one place. `npm run phone` makes them from this and
 * from what is filled in in `.env.phone`.
 */

const files = ['.env.phone', '.env.phone.local'].filter((file) => existsSync(file));
export const given: Record<string, string | undefined> = {
  ...Object.assign({}, ...files.map((file) => parseEnv(readFileSync(file, 'utf8')))),
  ...process.env,
};
const { VITE_CustomAppId: appId = '', APP_NAME: appName = '', APP_FOLDER: folder = 'phone' } = given;

/** The platform of `npm run dev` for one, which a phone reaches by a cable. */
const isUnencrypted = given.VITE_AttendeeAppNativeAppWebApiUri?.startsWith('http:') ?? false;

export default {
  appId,
  appName,
  webDir: `${folder}/web`,
  android: {
    path: `${folder}/android`,
    allowMixedContent: isUnencrypted,
    minWebViewVersion: 108, // as in vite.config.ts; the page itself tells who has one that is too old
  },
  ios: { path: `${folder}/ios` },
  server: { cleartext: isUnencrypted },
  plugins: {
    // An open app shows its pushes itself.
    PushNotifications: { presentationOptions: ['badge', 'sound'] },
    // The page says the same, but only once it is there.
    SystemBars: { initialViewportFitValueHint: 'cover' },
  },
} satisfies CapacitorConfig;

export const android = {
  /** The scanner needs it. */
  minSdkVersion: 26,
  /** For calls. The plugins bring their own. */
  permissions: ['CAMERA', 'RECORD_AUDIO', 'MODIFY_AUDIO_SETTINGS'],
  /** What the permissions stand for: the store would keep the app from devices that lack one of them. */
  optionalFeatures: ['camera', 'camera.autofocus', 'microphone', 'location', 'location.gps'],
};

export const ios = {
  oldest: '15.5', // as in vite.config.ts
  /** What an iPhone tells the attendee when it asks for their leave. */
  reasons: {
    NSCameraUsageDescription: 'For video calls, your photo and scanning codes.',
    NSMicrophoneUsageDescription: 'For calls and videos.',
    NSPhotoLibraryUsageDescription: 'To choose pictures that you share.',
    NSPhotoLibraryAddUsageDescription: 'To keep pictures from the event.',
    NSBluetoothAlwaysUsageDescription: 'To notice when you are at a door where you can check in.',
  },
  /** The store asks why an app reads the times of its files. The plugin for files does, within the app's own folder. */
  privacy: {
    NSPrivacyAccessedAPITypes: [
      {
        NSPrivacyAccessedAPIType: 'NSPrivacyAccessedAPICategoryFileTimestamp',
        NSPrivacyAccessedAPITypeReasons: ['C617.1'],
      },
    ],
  },
  transport: { NSAllowsLocalNetworking: isUnencrypted },
  /** The store asks at every upload that doesn't say it. The app uses what the system brings. */
  hasOwnEncryption: false,
};

/** Links of these schemes open the app. The organisation's sign-in comes back by one of its own. */
export const schemes = {
  link: given.APP_LINK_SCHEME ?? '',
  signIn: given.VITE_AzureADRedirectUri?.split(':', 1)[0] || `${appId}.signin`,
};
