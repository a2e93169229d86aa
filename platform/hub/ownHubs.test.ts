/*
 * Runs a feature's own hub end to end: a platform started with one extra feature, and Chromium
 * pages that reach it through the jQuery SignalR client. Both tests share the platform and the
 * browser, and the second test puts a new platform in place of the first, so whichever is current
 * gets closed at the end. Each page keeps its proxy and the messages it has heard on its window,
 * where later evaluations find them.
 */
import { createRequire } from 'node:module';
import { setTimeout as pause } from 'node:timers/promises';
import { type Browser, chromium, type Page } from 'playwright';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { chromium as chromiumPath } from '../../scripts/chromium.mjs';
import type { Feature } from '../Feature';
import { type Platform, startPlatform } from '../startPlatform';
import { Refusal } from '../webServer';

/** A feature's hub of its own, against the real client. */

declare const $: { hubConnection: SignalR.Hub.HubCreator };
declare const device: { quiz: SignalR.Hub.Proxy; heard: unknown[][] };

const quizFeature: Feature = ({ hub }) => ({
  hubs: {
    quizHub: {
      isOpen: () => false,
      // The session comes from the query string that the client connected with, not from an
      // argument of the call.
      whereAmI: ({ caller }) => caller.query.get('sessionId'),
      // Answers late, with a promise: 2 and 3 give 5 after 20 ms, so the hub has to wait for
      // results.
      add: ({ values }) => pause(20, Number(values[0]) + Number(values[1])),
      async cheat() {
        await pause(20);
        throw new Refusal(403, 'Not that way.');
      },
      stumble() {
        throw new Error('Nothing for attendees to read');
      },
      // The word is a member of the object that the call passes. The message goes to everyone in
      // the caller's session, the caller included.
      guess({ caller, fields }) {
        const sessionId = caller.query.get('sessionId') ?? '';
        hub.tell({ hub: 'quizHub', query: { sessionId } }, 'said', fields.Word, 7);
      },
    },
  },
});

let platform: Platform;
let browser: Browser;
beforeAll(async () => {
  [platform, browser] = await Promise.all([
    startPlatform({ moreFeatures: [quizFeature] }),
    chromium.launch({ executablePath: chromiumPath() }),
  ]);
}, 30_000);
afterAll(() => Promise.all([browser.close(), platform.close()]));

async function deviceIn(sessionId: string, listensTo = 'quizHub') {
  const page = await browser.newPage();
  await page.goto(`${platform.origin}/signalr/ping`);
  const { resolve } = createRequire(import.meta.url);
  for (const name of ['jquery', 'signalr']) await page.addScriptTag({ path: resolve(name) });
  await page.evaluate(
    async (given) => {
      // The page was opened on the platform's origin, so this relative address leads back to it.
      const connection = $.hubConnection('/signalr', { useDefaultPath: false, qs: given.qs });
      Object.assign(window, { device: { quiz: connection.createHubProxy('quizHub'), heard: [] } });
      // Listening has to come before the start, since the client names only hubs with handlers
      // when it connects. A page that listens to otherHub therefore doesn't join quizHub, although
      // it holds a proxy for it.
      connection.createHubProxy(given.listensTo).on('said', (...values) => device.heard.push(values));
      await connection.start();
    },
    { qs: String(new URLSearchParams({ sessionId })), listensTo },
  );
  return page;
}

const invoke = (page: Page, method: string, ...values: unknown[]) =>
  page.evaluate(
    async (call) => {
      try {
        return { result: await device.quiz.invoke(call.method, ...call.values) };
      } catch (failure) {
        return { error: (failure as Error).message };
      }
    },
    { method, values },
  );

test('a call ends with its result or its refusal', async () => {
  // Keeps the expected failure out of the test's output and counts it: stumble alone may be
  // logged, not the refusal or the unknown method.
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {});
  const page = await deviceIn('Grün & Laub');
  const cases: [method: string, values: unknown[], outcome: object][] = [
    ['isOpen', [], { result: false }],
    ['whereAmI', [], { result: 'Grün & Laub' }],
    ['add', [2, 3], { result: 5 }],
    ['cheat', [], { error: 'Not that way.' }],
    ['stumble', [], { error: 'The platform failed.' }],
    ['joinGroup', [{ groupId: 'of another hub' }], { error: 'The hub has no such method.' }],
  ];
  // All six calls share one connection at the same time, so quick answers overtake those that take
  // 20 ms and each must still find its own call.
  const outcomes = await Promise.all(cases.map(([method, values]) => invoke(page, method, ...values)));
  expect(outcomes).toEqual(cases.map(([, , outcome]) => outcome));
  expect(logged).toHaveBeenCalledOnce();
  logged.mockRestore();
});

test('a message without a group reaches the hub’s listeners in that session, also after a restart', async () => {
  const devices = await Promise.all([deviceIn('a'), deviceIn('a'), deviceIn('b'), deviceIn('a', 'otherHub')]);
  const heard = () => Promise.all(devices.map((page) => page.evaluate(() => device.heard)));
  const inSessionA = { hub: 'quizHub', query: { sessionId: 'a' } };

  await invoke(devices[0], 'guess', { Word: 'lime' });
  // Without a query the message reaches both sessions, but still not the page that listens to
  // another hub.
  platform.hub.tell({ hub: 'quizHub' }, 'said', false);
  const inA = [['lime', 7], [false]];
  await expect.poll(heard).toEqual([inA, inA, [[false]], []]);
  expect(platform.hub.audience(inSessionA)).toHaveLength(2);

  await platform.close();
  // The same port again, because the open pages go on trying the address they know.
  platform = await startPlatform({ port: Number(new URL(platform.origin).port), moreFeatures: [quizFeature] });
  // Telling before both devices are back would miss them.
  await expect.poll(() => platform.hub.audience(inSessionA)).toHaveLength(2);
  // A message without values is heard as an empty list, behind what the pages had gathered before
  // the restart.
  platform.hub.tell(inSessionA, 'said');
  await expect.poll(heard).toEqual([[...inA, []], [...inA, []], [[false]], []]);
}, 60_000);
