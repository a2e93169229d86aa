/*
 * Both collectors run here on a fake clock, with the message queue and fetch replaced. A test
 * fills the answers for locations where it needs them, imports its collector, signs in and lets
 * time pass; the messages gathered on the way are then compared by content and by seconds since
 * the start. Modules are reset before each test, so collectors and core modules have to be
 * imported inside the test to share one fresh state.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { MobileAppConfiguration } from '../../core/records';

const START = Date.parse('2024-05-01T15:00:00Z');

/** What was put on the queues, and what the service for locations is going to answer: null for no answer. */
let messages: Record<string, unknown>[];
let locations: (string | null)[];

vi.mock('../cloud/putMessage', () => ({
  putMessage: async (_queue: string, _access: object, message: object) => {
    // The round trip through JSON drops undefined members and keeps null ones, which the checks
    // for absent members rely on.
    messages.push(JSON.parse(JSON.stringify(message)));
  },
}));

beforeEach(() => {
  vi.resetModules(); // the collector remembers the whole run of the app
  vi.useFakeTimers({ now: START });
  messages = [];
  vi.stubGlobal('fetch', async () => {
    // An exhausted list counts as no answer, while an empty text stays a real, empty reply.
    const location = locations.shift() ?? null;
    if (location === null) throw new TypeError('Failed to fetch');
    return new Response(location);
  });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

async function signIn(preferences: object = {}) {
  const { setAppConfiguration } = await import('../../core/app');
  setAppConfiguration({
    MobileAppPreferences: { EventId: 'event', EnableQuenvo: true, ...preferences },
    UserDetails: { Id: 'me', KelmoraAppServiceUri: '/where' },
  } as unknown as MobileAppConfiguration);
}

/** Seconds since the start. */
const times = () => messages.map(({ timestamp }) => (Date.parse(String(timestamp)) - START) / 1000);
/**
 * The async variant lets promises settle between timers, which the collectors need because they
 * await inside their timer callbacks.
 */
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

const PLACE = '{"country_code":"DK"}';

// Each send restarts the minute, and each ping waits another 0.1 s. B, sent at 20.1, stops A's
// repeats; its interval fires at 80.1 and sends at 80.2, and the next one fires at 140.2 and sends
// at 140.3.
it.each([
  [
    'repeats the latest point every minute',
    [PLACE],
    { 0: 'A', 20: 'B' },
    ['A 0.1', 'B 20.1', 'B 80.2 ping', 'B 140.3 ping'],
  ],
  [
    'drops a point whose place it cannot learn',
    [null, PLACE],
    { 0: 'A', 20: 'B' },
    ['B 20.1', 'B 80.2 ping', 'B 140.3 ping'],
  ],
  [
    'asks five times for the place and no more',
    [null, null, null, null, null, PLACE],
    { 0: 'A', 1: 'B', 2: 'C', 3: 'D', 4: 'E', 5: 'F' },
    [],
  ],
])('%s', async (_, answers, points, expected) => {
  locations = answers;
  const { processTrackingPoint } = await import('./TrackingPointsCollector');
  // This point is dropped at the call, before any timer starts, so it uses up none of the prepared
  // answers.
  processTrackingPoint('signed out');
  await pass(0);
  await signIn();
  for (const [second, context] of Object.entries(points))
    setTimeout(() => processTrackingPoint(context), Number(second) * 1000);
  await pass(150);
  expect(messages.map(({ context, ping }, index) => `${context} ${times()[index]}${ping ? ' ping' : ''}`)).toEqual(
    expected,
  );
});

it('sends points without a place when the service knows none', async () => {
  // The empty reply is read as null: the point still goes out, and the next point asks again and
  // gets DK.
  locations = ['', PLACE];
  const { processTrackingPoint } = await import('./TrackingPointsCollector');
  await signIn();
  processTrackingPoint('', null, null, { topic: 'Trees' });
  await pass(1);
  processTrackingPoint('Visit Exhibitor', 'stand');
  await pass(1);
  expect(messages).toMatchObject([
    { context: 'Timeline', details: '{"topic":"Trees"}', countryCode: null, city: null, deviceModel: null },
    { context: 'Visit Exhibitor', contextId: 'stand', countryCode: 'DK' },
  ]);
  // The first message has a null city because no place is known at all. In the second the place
  // lacks a city, so the member is undefined and vanishes, as the first message's contextId does.
  expect(messages.map((message) => ['contextId', 'city'].filter((name) => name in message))).toEqual([
    ['city'],
    ['contextId'],
  ]);
});

it.each([
  ['every five minutes', 720, {}, [0.1, 300.1, 600.1]],
  ['once when it ends at once', 0.05, {}, [0.1]],
  ['never where the event does not bill', 720, { EnableQuenvo: false }, []],
])('bills a viewing %s', async (_, seconds, preferences, expected) => {
  const { QuenvoCollector } = await import('./QuenvoCollector');
  await signIn({ EventTimeZoneMilliseconds: '36000000', ...preferences });
  const viewing = new QuenvoCollector({ context: 'Function', contextId: 'dinner' });
  viewing.startBilling();
  await pass(seconds);
  viewing.endBilling();
  // Longer than three billing intervals, so a timer that survived the end would show up as extra
  // messages.
  await pass(1000);
  expect(times()).toEqual(expected);
  for (const message of messages) {
    expect(message).toMatchObject({
      contextId: 'dinner',
      subContextId: null,
      attendenceDayStamp: '2024-05-02_me_event',
    });
  }
});
