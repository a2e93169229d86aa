import { getAppConfiguration, getQueryString, isNative } from './app';
import { logFailure } from './log';
import type { MobileAppConfiguration } from './records';
import { timeZones } from './time/timeZones';
import { DAY_MS } from './time/wallClock';

/** Small questions that every feature asks: who is signed in, what the event says, how a name is written. */

export const getUserDetails = () => getAppConfiguration()?.UserDetails ?? null;
export const loggedIn = () => getUserDetails() !== null;
export const getMyContactId = () => getUserDetails()?.Id ?? '';
/** Do Not Disturb. */
export const dnd = () => getUserDetails()?.dnd === 1;

export const getMobileAppPreferences = () => getAppConfiguration()?.MobileAppPreferences;
export const getEventId = () => getMobileAppPreferences()?.EventId ?? '';
/** Switches everything that calls by video. */
export const QuenvoEnabled = () => Boolean(getMobileAppPreferences()?.EnableQuenvo);

export function getComponent(componentId: string) {
  return getAppConfiguration()?.MobileAppComponents.find(({ Id }) => Id === componentId);
}

export function hasAttendeeAppConsentComponent({ MobileAppComponents }: MobileAppConfiguration) {
  return MobileAppComponents.some(({ Type }) => Type === 'AttendeeAppConsent');
}

/** Whether the platform is new enough for a request form that `version` brought. */
export function isMinServerVersion(version: number) {
  return Number.parseFloat(String(getAppConfiguration()?.ServerVersion)) >= version;
}

/** Where the event's manifest lies. */
export function getPublicBlobUri() {
  const publicBlobUri = isNative() ? getQueryString('publicBlobUri') : '';
  return publicBlobUri && publicBlobUri !== 'null' ? publicBlobUri : getQueryString('blobUri');
}

/** The time on the event's clocks, whatever the device's zone. The event's offset never changes in summer. */
export function getCurrentEventTime() {
  return Temporal.Instant.fromEpochMilliseconds(Date.now()).toZonedDateTimeISO(getEventOffset()).toPlainDateTime();
}

/** The event's fixed offset as a zone, "+10:00"; the device's zone when the event has none. */
export function getEventOffset() {
  const offset = Number.parseFloat(String(getMobileAppPreferences()?.EventTimeZoneMilliseconds));
  if (!(Math.abs(offset) < DAY_MS)) return Temporal.Now.timeZoneId();
  const [, clock] = new Date(Math.abs(offset)).toISOString().split('T');
  return `${offset < 0 ? '-' : '+'}${clock?.slice(0, 5)}`;
}

/** "EventTimeZone" when the event's zone is unknown, null for a zone without rules. */
export function getCurrentEventTimeZoneId(): string | null {
  const zone = timeZones[getMobileAppPreferences()?.EventTimeZoneId ?? ''];
  return zone === undefined ? 'EventTimeZone' : zone;
}

/** A random id, as the platform writes them. */
export function guid() {
  const digits = Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) => byte.toString(16).padStart(2, '0'));
  return digits.join('').replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}

/** The id that follows: the upper end of the cloud rows whose key begins with `id`. */
export function nextGuid(id: string) {
  const [, start = '', digit = '', end = ''] = /^(.*?)([^f-]?)([f-]*)$/.exec(id) ?? [];
  const next = digit === '9' ? 'a' : digit && String.fromCharCode(digit.charCodeAt(0) + 1);
  return start + next + end.replaceAll('f', '0');
}

interface Contact {
  FirstName?: string | null;
  LastName?: string | null;
  Organization?: string | null;
  Position?: string | null;
  PhotoUri?: string | null;
}

export const getContactDisplayName = ({ FirstName, LastName }: Contact) => `${FirstName ?? ''} ${LastName ?? ''}`;
export const getMyDisplayName = () => getContactDisplayName(getUserDetails() ?? {});

export function getAnyContactInitials({ FirstName, LastName }: Contact) {
  const [first = ''] = FirstName ?? '';
  const [last = ''] = LastName ?? '';
  return first + last;
}
export const getContactInitials = () => getAnyContactInitials(getUserDetails() ?? {});

/** How cloud rows introduce an attendee to exhibitors. */
export function getAttendeeData(contact: Contact) {
  return JSON.stringify({
    displayName: getContactDisplayName(contact),
    organization: contact.Organization,
    position: contact.Position,
    photoUri: contact.PhotoUri,
  });
}

export const isEmail = (text: string) => /^[\w.-]+@[a-z\d.-]+\.[a-z]{2,4}$/i.test(text);

/** Makes the line breaks of a text show in markup. */
export const getFormattedContent = (text: string) => text.replace(/\r\n|\r|\n/g, '<br>');

export function getWebsiteDisplay(address: string | null | undefined) {
  return (address ?? '').replace(/\/$/, '').replace('https://', '').replace('http://', '');
}

/** The address without one parameter; the rest, its fragment included, stays as it was. */
export function removeParameterFromUrl(url: string, parameter: string) {
  const pair = new RegExp(`([?&])${parameter}=[^&#]*(&|(?=#|$))`);
  return url.replace(pair, (_, before: string, after: string) => (after ? before : ''));
}

/** A whole number from `min` to `max`, both included. */
export const getRandomInt = (min: number, max: number) => min + Math.floor(Math.random() * (max - min + 1));

const SHOW_OPTIONS: Record<string, string> = {
  Function: 'Functions',
  Session: 'AgendaSessions',
  HotelBooking: 'Accommodation',
  HotelCheckout: 'Accommodation',
  TravelBooking: 'Travel',
  Presentation: 'Presentations',
};

/** Whether a my-agenda that shows these kinds takes a starred item of the type. */
export function canShowAgendaType(showOptions?: string | string[] | null, agendaType?: string | null) {
  return !showOptions || !agendaType || showOptions.includes(SHOW_OPTIONS[agendaType] ?? agendaType);
}

/** Names the page, and its icon when the attendee keeps it on the home screen. */
export function setDocumentProperties(name: string) {
  document.title = name;
  const given = document.querySelector<HTMLMetaElement>('meta[name=apple-mobile-web-app-title]');
  const title = given ?? document.head.appendChild(document.createElement('meta'));
  title.name = 'apple-mobile-web-app-title';
  title.content = name;
}

export const logHubSuccess = (name: string, groupId: string) => console.log(`hub - ${name} joined group ${groupId}`);
export const logHubError = (name: string, error: unknown) => logFailure(`hub - ${name} failed to join group`, error);
