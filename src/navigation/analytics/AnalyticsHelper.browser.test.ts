/*
 * Checks which id is read out of a configured snippet, and what a page view then sends. A replaced
 * `fetch` puts each request body in `requests`, so nothing goes over the network and the tests
 * read what would have been sent. The module keeps its tracking id from one test to the next, so a
 * test that counts a view calls `addTrackingCode` first.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { addTrackingCode, getTrackingID, trackPageView } from './AnalyticsHelper';

/**
 * Two ids are created here; the pattern stops at its first match, so UA-1234-5 is the one
 * expected.
 */
const SNIPPET = `<script src="https://example.org/analytics.js"></script>
<script>window.ranSnippet = true; ga('create', 'UA-1234-5', 'auto'); ga('create', 'UA-9-9'); ga('send', 'pageview');</script>`;

const requests: string[] = [];

beforeEach(() => {
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (_, options) => {
    requests.push(String(options?.body));
    return new Response();
  });
});

afterEach(() => {
  requests.length = 0;
  vi.restoreAllMocks();
});

it.each([
  [SNIPPET, 'UA-1234-5'],
  ["gtag('config', 'G-1')", ''],
  ["ga('create', 'UA-1", ''],
  ['', ''],
])('finds the id in %s', (snippet, id) => {
  expect(getTrackingID(snippet)).toBe(id);
});

it.each([undefined, null, {}, { TrackingCode: null }, { TrackingCode: 'none' }])(
  'sends nothing for an event with %o',
  async (analytics) => {
    addTrackingCode(analytics);
    await trackPageView('Programme');
    expect(requests).toEqual([]);
  },
);

it('sends the screen’s name, not the launch values, and runs nothing of the snippet', async () => {
  history.replaceState(null, '', '?attendeeAppToken=secret');
  addTrackingCode({ TrackingCode: SNIPPET });
  await trackPageView('Programme');
  const [sent] = requests.map((body) => Object.fromEntries(new URLSearchParams(body)));
  expect(sent).toMatchObject({ tid: 'UA-1234-5', t: 'pageview', dt: 'Programme' });
  expect(requests.join()).not.toContain('secret');
  expect('ranSnippet' in window).toBe(false);
});
