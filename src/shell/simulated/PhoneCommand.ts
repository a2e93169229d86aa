import type { Device, PushNotification } from '../Device';

/** A notification before the phone knows whether its app is open. */
export type SentPush = Omit<PushNotification, 'foreground'>;

/** What somebody does to a simulated phone, with its buttons or from the organiser's page. */
export type PhoneCommand =
  | { type: 'back' | 'pause' | 'resume' | 'close' | 'offline' | 'online' }
  | { type: 'push'; notification: SentPush }
  | { type: 'scan'; code: string }
  | { type: 'beacon'; identifier: string }
  | { type: 'link'; address: string };

/** What the phone tells the organiser's page of itself. */
export interface PhoneState {
  platform: Device['platform'];
  isInBackground: boolean;
  isOnline: boolean;
  isScanning: boolean;
  /** Identifiers of the beacons that the app looks for. */
  beacons: string[];
}
