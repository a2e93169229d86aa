import { signal } from '@preact/signals';
import { shell } from '../shell/shell';
import type { MobileAppConfiguration, MobileAppManifest } from './records';

/**
 * What the whole app asks first: the event's configuration, its texts and how the app was launched.
 * `data/` fills the configuration; everybody else reads it here.
 */
const configuration = signal<MobileAppConfiguration | null>(null);
const manifest = signal<MobileAppManifest | null>(null);
let messages: Record<string, string> | undefined;

/** The card, by its id, to show after a sign-in. */
export const returnToIndex = signal<string | null>(null);

/** The component whose card is on screen. */
export const activeComponentId = signal<string | null>(null);

/** Components that call this while drawing are drawn again when the configuration changes. */
export function getAppConfiguration() {
  return configuration.value;
}

export function setAppConfiguration(record: MobileAppConfiguration | null) {
  configuration.value = record && withComponentAccess(record);
}

/** A platform may publish a component's tokens or hand them out at the sign-in: features find them in the component. */
function withComponentAccess(record: MobileAppConfiguration): MobileAppConfiguration {
  const access = record.UserDetails?.ComponentAccess;
  if (!access) return record;
  const MobileAppComponents = record.MobileAppComponents.map((component) => {
    const members = Object.entries(access[component.Id] ?? {});
    const isKnown = members.every(([name, value]) => Reflect.get(component, name) === value);
    return isKnown ? component : { ...component, ...access[component.Id] };
  });
  const isSame = MobileAppComponents.every((component, index) => component === record.MobileAppComponents[index]);
  return isSame ? record : { ...record, MobileAppComponents };
}

/** The manifest read last. */
export function getAppManifest() {
  return manifest.value;
}

export function setAppManifest(record: MobileAppManifest | null) {
  manifest.value = record;
}

/**
 * A localised text, or null when neither the event nor the caller has one. The event's texts are
 * taken once for the whole run, so that a screen never mixes two versions of them.
 */
export function getMessage(key: string, defaultText: string): string;
export function getMessage(key: string): string | null;
export function getMessage(key: string, defaultText: string | null = null) {
  messages ??= configuration.peek()?.Messages;
  return messages?.[key] || defaultText;
}

/** The keys under which the device keeps an event that it was told by a code. */
export const STORED_LAUNCH_VALUES = {
  id: 'nativeapp-AttendeeAppConfigurationId',
  eventSlug: 'nativeapp-EventSlug',
  slug: 'nativeapp-Slug',
  blobUri: 'nativeapp-BlobUri',
  publicBlobUri: 'nativeapp-PublicBlobUri',
};

/** What leads to an event and its data. */
export type LaunchValues = Record<keyof typeof STORED_LAUNCH_VALUES, string>;

export const LAUNCH_VALUES = Object.keys(STORED_LAUNCH_VALUES) as (keyof LaunchValues)[];

/** Those of the event that the app is about to open. */
export const launchValues = () =>
  Object.fromEntries(LAUNCH_VALUES.map((name) => [name, getQueryString(name)])) as LaunchValues;

export const hasStoredEvent = () => localStorage.getItem(STORED_LAUNCH_VALUES.id) !== null;

/** A launch parameter of the page's address; the event's own five also from the device's storage. */
export function getQueryString(name: string): string {
  const value = new RegExp(`[?&]${name}=([^&#]*)`).exec(location.search)?.[1];
  if (value !== undefined) return decode(value.replaceAll('+', ' '));
  const [, key] = Object.entries(STORED_LAUNCH_VALUES).find(([stored]) => stored === name) ?? [];
  return key && hasStoredEvent() ? (localStorage.getItem(key) ?? '') : '';
}

/** The raw value of a parameter of any address, found without regard to case. */
export function getQueryStringFromUrl(name: string, address: string): string | null {
  return new RegExp(`[?&]${name}=([^&#]*)`, 'i').exec(address)?.[1] ?? null;
}

/** A malformed escape leaves the value as it is. */
export function decode(value: string) {
  try {
    return decodeURIComponent(value);
  } catch {
    return value;
  }
}

export const isNative = () => shell.isNative;

const KNOWN_COMPONENTS = [
  'Agenda',
  'Attendees',
  'Alerts',
  'Contacts',
  'Exhibitors',
  'Information',
  'MyAgenda',
  'News',
  'Speakers',
  'Sponsors',
  'Twitter',
  'Meetings',
  'MissedMeetings',
  'LiveStreamingSessions',
  'ScanQrCode',
  'Favorites',
  'Advertising',
  'MyDetails',
  'QrCode',
  'Barcode',
  'SessionSurvey',
  'MyPhoto',
  'ScanLeads',
  'ViewLeads',
  'LogIn',
  'LogOut',
  'TableAllocation',
  'InteractiveSite',
  'InAppPurchases',
  'SocialWall',
  'SocialLeaderBoard',
  'Gamification',
  'ScanContacts',
  'AttendeeAppConsent',
  'AutoEventCheckIn',
  'EventNotes',
  'ResourceGallery',
  'LiveSupport',
  'Chat',
];

/** The component types that this version understands; a newer platform may send others. */
export const knownComponents = () => KNOWN_COMPONENTS;
