/*
 * Starts the app against a stubbed `fetch` and checks which view shows, which box opens, who is
 * signed in and what the device keeps. Most cases fill `platform` with replies, set the address or
 * the stored data, and then call `checkExistingSession` with what is known of the event. Address,
 * storage, view and connection state are shared, so `beforeEach` puts them back, while message
 * boxes stay in the document. Where a case leads to a new start, `nextStart` catches the reload,
 * which would otherwise take the test page away.
 */
import { render } from 'preact';
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { getAppConfiguration, hasStoredEvent, setAppConfiguration } from '../core/app';
import { isOnline, platformAnswered, watchConnection } from '../core/offline/connection';
import type { MobileAppManifest, MobileAppPreferences, UserDetails } from '../core/records';
import { getComponentData, removeLocalData, storeComponentData } from '../data/ComponentDataHelper';
import { loadConfiguration, loadManifest, setUserDetails } from '../data/configuration';
import { endWithOtherWindows } from '../data/endSession';
import { browserShell } from '../shell/browserShell';
import { useShell } from '../shell/shell';
import { reloadPage } from '../ui/layers/browserBack';
import { activeView, showView } from '../ui/screen';
import { Viewport } from '../ui/Viewport';
import { checkExistingSession, checkIfRequiresLogin, readKnownEvent } from './LoginHelper';
import { storeEvent } from './NativeAppHelper';
import { followOpening } from './opening/closing';
import { followSignInLink, passSignInLink } from './opening/signInLink';
import { waitForLink } from './opening/waitForLink';

// With `spy` the module keeps its real behaviour and its calls are recorded, so `nextStart` can
// replace `reloadPage` for a single call.
vi.mock('../ui/layers/browserBack', { spy: true });

/** What the platform answers, by the last part of the address. */
let platform: Record<string, unknown>;

vi.stubGlobal('fetch', async (address: string) => {
  // Only the path counts: `/blobs/ab12?x=1` is answered by `platform.ab12`. The property is read
  // once per request, so a getter can answer differently each time, and a promise holds the reply
  // back until it is resolved.
  const data = await platform[new URL(address, location.href).pathname.split('/').at(-1) ?? ''];
  if (!data) return new Response(null, { status: 404, statusText: 'Not Found' });
  // A number stands for a bare HTTP status, such as 503. Null or an absent key has already become
  // a 404 above.
  if (typeof data === 'number') return new Response(null, { status: data });
  // The payload goes out under both spellings, so the stub needn't know which of them the caller
  // reads.
  return Response.json({ Data: data, data });
});

/**
 * Only `agenda` is listed as visible. `leads` also requires a login, so this attendee is refused
 * there even when signed in.
 */
const attendee: UserDetails = { Id: 'me', SessionId: 'session', VisibleComponentIds: ['agenda'] };

const configuration = {
  MobileAppPreferences: { EventId: 'e', ApplicationName: 'Event', NavigationOption: 'List' },
  MobileAppComponents: [
    { Id: 'news', Type: 'News', Heading: 'News' },
    { Id: 'agenda', Type: 'Agenda', Heading: 'Agenda', RequiresLogin: true },
    { Id: 'leads', Type: 'ScanLeads', Heading: 'Leads', RequiresLogin: true },
  ],
  UserDetails: null,
  WebApiUri: '/',
  TenantAlias: 'test',
};

/**
 * `ConfigurationStorageId` has to equal the key in `platform` under which a case puts its
 * configuration, or the start gets a 404 for it.
 */
const manifest: MobileAppManifest = {
  MinAppVersion: null,
  ConfigurationStorageId: 'configuration',
  AttendeesStorageId: '',
  ComponentDataManifests: [],
};

render(<Viewport views={{}} />, document.body.appendChild(document.createElement('div')));

/**
 * Includes boxes left open by earlier cases. A case therefore compares the count with one taken
 * before its start, and looks for its own text in the last box.
 */
const boxes = () => Array.from(document.querySelectorAll('dialog'), ({ textContent }) => textContent);

beforeEach(async () => {
  // The `id` here is the key under which the cases answer with the manifest.
  history.replaceState(null, '', '/?id=ab12&blobUri=/blobs');
  await removeLocalData();
  localStorage.clear();
  showView(null);
  // A case before may have ended with the platform counted as gone, which would send the next
  // start down the offline path.
  platformAnswered();
});

interface Start {
  offline?: true;
  /** The device holds the event from an earlier start. */
  cached?: true;
  /**
   * Null makes the platform answer 404 for the manifest. Fields given here are laid over the
   * default one, and leaving it out keeps the default.
   */
  manifest?: Partial<MobileAppManifest> | null;
  preferences?: Partial<MobileAppPreferences>;
  /** By the platform's clock, as the device has learned it from the attendee's record. */
  serverTime?: number;
}

const HOUR = 60 * 60 * 1000;
const tomorrow = Date.now() + 24 * HOUR;
const opensTomorrow = { OnlineAvailabilityPreference: 'LiveBetweenDates', EventTimeZoneAvailableFromDate: tomorrow };
/**
 * The later key wins in the spread, so this keeps the preference and only moves the opening to an
 * hour ago.
 */
const hasOpened = { ...opensTomorrow, EventTimeZoneAvailableFromDate: Date.now() - HOUR };

// A null view means that nothing of the event shows, and a null box that no message opens.
// Otherwise `box` is a part of the expected text.
it.each<[what: string, start: Start, view: string | null, box: string | null]>([
  ['a first start', {}, 'main', null],
  ['a first start offline', { offline: true }, null, 'has not been previously loaded'],
  ['a first start without the platform', { manifest: null }, null, 'Unable to connect to server'],
  ['a later start offline', { offline: true, cached: true }, 'main', null],
  ['a later start without the platform', { cached: true, manifest: null }, 'main', 'Unable to connect to server'],
  [
    'a new configuration that can’t be had',
    { cached: true, manifest: { ConfigurationStorageId: 'missing' } },
    'main',
    'Unable to load application preferences',
  ],
  ['a deleted event', { cached: true, manifest: { EventDeleted: true } }, null, 'no longer available'],
  ['a closed event', { preferences: { OnlineAvailabilityPreference: 'Closed', ClosedMessage: 'Over' } }, null, 'Over'],
  [
    'an event that has opened, on a device whose clock is late',
    { cached: true, preferences: opensTomorrow, serverTime: tomorrow + HOUR },
    'main',
    null,
  ],
  [
    'an open event, on a device whose clock has been set right since it learned of the platform’s',
    { cached: true, preferences: hasOpened, serverTime: Date.now() - 24 * HOUR },
    'main',
    null,
  ],
  ['an event that opens tomorrow', { preferences: opensTomorrow }, null, 'App is not yet open'],
])('%s', async (_, start, view, box) => {
  const MobileAppPreferences = { ...configuration.MobileAppPreferences, ...start.preferences };
  // `FetchComponentKeys` answers with the present time, so a device that asks again learns that
  // its clock and the platform's agree.
  platform = {
    configuration: { ...configuration, MobileAppPreferences },
    ab12: start.manifest === null ? null : { ...manifest, ...start.manifest },
    FetchComponentKeys: { UserDetails: { ...attendee, ServerUtc: new Date().toISOString() } },
  };
  // Needs `platform` filled, as it fetches, and comes before this row's shell can report the
  // device as offline.
  if (start.cached) await loadConfiguration('configuration');
  // Also signs the attendee in. With `tomorrow + HOUR` the platform seems 25 hours ahead, so an
  // event opening in 24 hours counts as open. With 24 hours ago, one that opened an hour ago seems
  // 23 hours from opening until the start asks for the time again.
  if (start.serverTime) await setUserDetails({ ...attendee, ServerUtc: new Date(start.serverTime).toISOString() });
  // Set for every row, because `beforeEach` doesn't put the shell back.
  useShell({ ...browserShell, isOnline: () => !start.offline });
  const before = boxes().length;

  // Not awaited: without a known event, a failed start waits for its box to be answered, and
  // nobody answers it here.
  checkExistingSession(await readKnownEvent());

  await expect.poll(() => [activeView.value, boxes().length > before]).toEqual([view, box !== null]);
  if (box) expect(boxes().at(-1)).toContain(box);
});

it('counts as offline for as long as the platform is gone', async () => {
  platform = { configuration, ab12: manifest };
  await checkExistingSession(null);
  watchConnection(loadManifest);
  // Faked before the platform goes away, so that the timer for asking again runs on the clock that
  // is moved by a minute below. Promises go on as usual.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  platform = {};
  // Can be awaited although a box opens, since a known event is shown without waiting for the
  // answer.
  await checkExistingSession(getAppConfiguration());
  expect(isOnline()).toBe(false);
  platform = { ab12: manifest };
  await vi.advanceTimersByTimeAsync(60_000);
  vi.useRealTimers();
  await expect.poll(isOnline).toBe(true);
});

// `UserDetails: null` is an answer, and it refuses the link. A plain null becomes a 404, which
// decides nothing about the token, so it stays in the address.
it.each([
  ['signs in by link, and drops its token', { UserDetails: attendee }, 'me', false],
  ['stays signed out after a refused link, and drops its token', { UserDetails: null }, undefined, false],
  ['keeps the token of a link that can’t be checked', null, undefined, true],
])('%s', async (_, TokenLogin, id, isKept) => {
  platform = { configuration, ab12: manifest, TokenLogin };
  history.replaceState(null, '', `${location.href}&attendeeAppToken=secret`);
  const before = boxes().length;
  await checkExistingSession(null);
  expect(getAppConfiguration()?.UserDetails?.Id).toBe(id);
  // The event opens in all three cases. A box is expected exactly when nobody ends up signed in.
  expect([activeView.value, boxes().length > before]).toEqual(['main', id === undefined]);
  expect(location.href.includes('secret')).toBe(isKept);
});

it('signs in by link although an answer is lost', async () => {
  const answers = [503, { UserDetails: attendee }];
  platform = {
    configuration,
    ab12: manifest,
    get TokenLogin() {
      // The first request gets the 503 and the second the attendee. A third would find the list
      // empty and get a 404.
      return answers.shift();
    },
  };
  history.replaceState(null, '', `${location.href}&attendeeAppToken=secret`);
  await checkExistingSession(null);
  expect(getAppConfiguration()?.UserDetails?.Id).toBe('me');
});

it('leaves whoever has signed in meanwhile when a link is answered late', async () => {
  const { promise: TokenLogin, resolve: letIn } = Promise.withResolvers();
  platform = { configuration, ab12: manifest, TokenLogin };
  // Opens the event without a token first, so that the link can be followed by hand below while
  // its answer is still held back.
  await checkExistingSession(null);
  history.replaceState(null, '', `${location.href}&attendeeAppToken=secret`);
  const following = followSignInLink();
  await setUserDetails({ ...attendee, Id: 'another' });
  letIn({ UserDetails: attendee });
  await following;
  expect(getAppConfiguration()?.UserDetails?.Id).toBe('another');
});

it('signs in by link while the splash shows, and shows the event when both have ended', async () => {
  const { promise: TokenLogin, resolve: letIn } = Promise.withResolvers();
  // Any text that isn't empty counts as a splash image, and this data address needs no request.
  const MobileAppPreferences = { ...configuration.MobileAppPreferences, SplashImage: 'data:,' };
  platform = { configuration: { ...configuration, MobileAppPreferences }, ab12: manifest, TokenLogin };
  history.replaceState(null, '', `${location.href}&attendeeAppToken=secret`);
  const isCovered = () => document.getElementById('viewport')?.inert;
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  // Left running, as it ends only when both the splash and the sign-in have, and the answer to the
  // link is let in further down.
  checkExistingSession(null);
  await expect.poll(isCovered).toBe(true);
  await vi.advanceTimersByTimeAsync(5000);
  expect(isCovered()).toBe(true);
  letIn({ UserDetails: attendee });
  await expect.poll(isCovered).toBe(false);
  vi.useRealTimers();
  expect([activeView.value, getAppConfiguration()?.UserDetails?.Id]).toEqual(['main', 'me']);
});

it('forgets what a killed browser has brought back of the attendee before', async () => {
  platform = { configuration, ab12: manifest };
  await checkExistingSession(null);
  // The stamp may be written after the start has returned, and the copy below must contain it.
  await expect.poll(() => localStorage.getItem('wipeStamp')).not.toBeNull();
  const onDisk = { ...localStorage, termsAcceptedSessionIds: '["theirs"]' };
  await removeLocalData();
  await checkExistingSession(null);
  // Puts back the entries from before the wipe, old stamp included, beside a configuration stored
  // after it. `readKnownEvent` then hands that configuration to `finishLastWipe`, which has to
  // clear the leftovers.
  Object.assign(localStorage, onDisk);
  await checkExistingSession(await readKnownEvent());
  expect(localStorage.getItem('termsAcceptedSessionIds')).toBeNull();
});

it.each([
  [undefined, null, 'open'],
  ['news', null, 'open'],
  ['agenda', null, 'signInFirst'],
  ['agenda', attendee, 'open'],
  ['leads', attendee, 'refused'],
])('component %s for %o: %s', (id, UserDetails, access) => {
  setAppConfiguration({ ...configuration, UserDetails });
  // An undefined id finds no component, which is the case of a card without one: open to all.
  expect(checkIfRequiresLogin(configuration.MobileAppComponents.find(({ Id }) => Id === id))).toBe(access);
});

/** What the app would start anew with. */
const nextStart = () =>
  new Promise<string>((resolve) => {
    // Replaces one reload only, so call `nextStart` before the step that leads to it. The default
    // address is read when the reload happens, not when this is set up.
    vi.mocked(reloadPage).mockImplementationOnce((address = location.href) => {
      resolve(address);
      // Never settles, so whoever awaits the reload goes no further, just as if the page had gone.
      return new Promise(() => {});
    });
  });

const answer = async (question: string, text: string) => {
  const box = () => [...document.querySelectorAll('dialog')].find(({ textContent }) => textContent?.includes(question));
  await expect.poll(box).toBeDefined();
  Array.from(box()?.querySelectorAll('button') ?? [])
    .find(({ textContent }) => textContent === text)
    ?.click();
  // Waits until the box has gone. If no button had the given text, nothing was clicked and this is
  // where the case fails.
  await expect.poll(box).toBeUndefined();
};

it('takes no one along to another event, whatever arrives or another window keeps meanwhile', async () => {
  platform = { configuration, ab12: manifest, cd34: manifest };
  await checkExistingSession(null);
  await setUserDetails(attendee);

  history.replaceState(null, '', '/?id=cd34&blobUri=/blobs');
  // From here the address names `cd34` while the device holds `ab12`. A configuration and an
  // attendee still arrive, and neither may survive the change of event.
  await loadConfiguration('configuration');
  await setUserDetails(attendee);
  const next = nextStart();
  // Not awaited, since it stops at the reload that never settles.
  readKnownEvent();
  await answer('Open this event?', 'Yes');
  expect(await next).toContain('?id=cd34&');
  expect([getAppConfiguration(), localStorage.getItem('AttendeeAppId')]).toEqual([null, null]);
});

it('leaves the device to who has signed in to another event in another window', async () => {
  platform = { configuration, ab12: manifest };
  await checkExistingSession(null);
  const theirs = { ...configuration, UserDetails: attendee, Origin: { AttendeeAppId: 'cd34', WipeStamp: 'theirs' } };
  const marks = { AttendeeAppId: 'cd34', wipeStamp: 'theirs' };
  // Written straight to storage, as another window would do it, so this window still has its own
  // event in memory.
  await storeComponentData('MobileAppConfiguration', JSON.stringify(theirs));
  Object.assign(localStorage, marks);
  await loadConfiguration('configuration'); // The organiser has changed this one.
  expect(await getComponentData('MobileAppConfiguration')).toEqual(theirs);
  expect({ ...localStorage }).toMatchObject(marks);
});

it('keeps a link that signs in when the session is refused in another window, not when somebody signs out there', async () => {
  // The attendee's record is never answered, so no reply can change who is signed in during the
  // case.
  platform = { ab12: manifest, configuration, FetchComponentKeys: new Promise(() => {}) };
  await checkExistingSession(null);
  await setUserDetails(attendee);
  endWithOtherWindows();
  // A channel doesn't hear its own messages, but others of the same name do, even in the same
  // window. So this one can play the other window.
  const otherWindow = new BroadcastChannel('sessionEnded');
  history.replaceState(null, '', `${location.href}&attendeeAppToken=t0k3n&appCode=AB`);
  // The address of the first new start must end in the token, and that of the second, after
  // `passSignInLink`, in the token followed by `appCode`.
  for (const address of [/t0k3n$/, /t0k3n&appCode=AB$/]) {
    const next = nextStart();
    otherWindow.postMessage('refused');
    expect(await next).toMatch(address);
    passSignInLink();
  }
  const next = nextStart();
  // Null tells of a sign-out, after which the token may not come along.
  otherWindow.postMessage(null);
  expect(await next).not.toContain('t0k3n');
});

it.each([
  ['asks for another code when that of an event that has never opened leads nowhere', 410, false],
  ['keeps the code of an event whose answer is lost', 503, true],
])('%s', async (_, ab12, isKept) => {
  platform = { ab12 };
  // With no `id` in the address, only the stored event leads anywhere.
  history.replaceState(null, '', '/');
  storeEvent({ id: 'ab12', eventSlug: '', slug: '', blobUri: '/blobs', publicBlobUri: 'null' });
  const next = nextStart();
  checkExistingSession(await readKnownEvent());
  await answer(`Status ${ab12}`, 'OK');
  await next;
  expect(hasStoredEvent()).toBe(isKept);
});

it('opens an event in front of those who wait for it, once', async () => {
  const MobileAppPreferences = { ...configuration.MobileAppPreferences, ...opensTomorrow };
  platform = { ab12: manifest, configuration: { ...configuration, MobileAppPreferences } };
  await checkExistingSession(null);
  // Earlier cases have reloaded too, and the count at the end is to cover this one alone.
  vi.mocked(reloadPage).mockClear();
  const next = nextStart();
  // An hour past the opening. The event is looked at again when the page's visibility changes,
  // which the next event feigns.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(tomorrow + HOUR);
  onTestFinished(() => clock.mockRestore());
  document.dispatchEvent(new Event('visibilitychange'));
  await next;
  followOpening(); // a new configuration may arrive at the same moment
  expect(reloadPage).toHaveBeenCalledOnce();
});

it('follows an invitation to its end before the event that is over is forgotten', async () => {
  const MobileAppPreferences = { ...configuration.MobileAppPreferences, OnlineAvailabilityPreference: 'Closed' };
  platform = { ab12: manifest, configuration: { ...configuration, MobileAppPreferences } };
  storeEvent({ id: 'ab12', eventSlug: '', slug: '', blobUri: '/blobs', publicBlobUri: 'null' });
  const { promise: following, resolve: stay } = Promise.withResolvers();
  waitForLink(following);
  const next = nextStart();
  checkExistingSession(await readKnownEvent());
  await answer('App is closed', 'OK');
  // The box is answered but the link is still being followed, so the event must not be forgotten
  // yet.
  expect(hasStoredEvent()).toBe(true);
  stay(null);
  await next;
  expect(hasStoredEvent()).toBe(false);
});
