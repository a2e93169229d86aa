/*
 * Runs the app's table client, uploads, collectors and news loading against a platform with its
 * own storage emulator. One platform and one set of tokens serve all tests, and the notes share a
 * single partition, so each test needs row keys of its own. No test may count on rows of an
 * earlier one, because one of them restarts the storage, which comes back empty. Some tests go
 * through a server that loses answers, to show that a repeated write doesn't count twice.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { buffer } from 'node:stream/consumers';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { setAppConfiguration } from '../../src/core/app';
import { isPublished, load } from '../../src/data/AppCommunicationsHelper';
import { CloudTable, type TableAccess } from '../../src/data/cloud/CloudTable';
import { uploadBlob } from '../../src/data/cloud/uploadBlob';
import { where } from '../../src/data/cloud/values';
import { QuenvoCollector } from '../../src/data/collectors/QuenvoCollector';
import { processTrackingPoint } from '../../src/data/collectors/TrackingPointsCollector';
import { type Platform, startPlatform } from '../startPlatform';
import { StorageTokens } from './StorageTokens';

/** The app's side of the cloud storage, against the real thing. */

vi.setConfig({ testTimeout: 30_000, hookTimeout: 30_000 });

let platform: Platform;
let tokens: StorageTokens;
let access: TableAccess;
beforeAll(async () => {
  platform = await startPlatform();
  tokens = new StorageTokens(platform.origin, platform.event.configuration);
  access = tokens.namedTable('en');
  // Waits until tables, queues and containers exist, so that this hook bears the time for starting
  // them and not the first test.
  await platform.storage.start();
});
afterAll(() => platform.close());

interface Note {
  Text: string;
  Likes: number;
  Long: number;
  /**
   * Written as a `Date`, but read back as an ISO string.
   */
  Written: Date | string;
}

/**
 * The apostrophe has to be doubled in a key or condition, and the ampersand and "ø" have to be
 * encoded in an address. Every test with a note thereby checks both.
 */
const PartitionKey = "O'Hara & Søn";
const note = (RowKey: string, columns: Partial<Note> = {}) => ({
  PartitionKey,
  RowKey,
  Text: '',
  Likes: 0,
  Long: 0,
  Written: new Date(0),
  ...columns,
});

test('reads every page, and only what was asked for', async () => {
  const table = new CloudTable<Note>(access);
  // The keys "100" to "124" all have three digits, so their order as text is also their order as
  // numbers. `Long` needs more than 32 bits and must still come back as a number.
  const written = Array.from({ length: 25 }, (_, Likes) => note(`${100 + Likes}`, { Likes, Long: 2 ** 40 + Likes }));
  await Promise.all(written.map((row) => table.insert(row)));

  const pages = [];
  // Leaves out the first two rows, with 2 ** 40 and 2 ** 40 + 1. The other 23 fill pages of 10, 10
  // and 3.
  const condition = where`PartitionKey eq ${PartitionKey} and Long ge ${2 ** 40 + 2}`;
  for await (const rows of table.pages({ condition, columns: ['Long'], limit: 10 })) pages.push(rows);
  expect(pages.map((rows) => rows.length)).toEqual([10, 10, 3]);
  expect(pages.flat()).toEqual(written.slice(2).map(({ RowKey, Long }) => ({ PartitionKey, RowKey, Long })));
});

test('tells the storage’s own time', async () => {
  const time = await new CloudTable(access).getTime();
  expect(Math.abs(Date.now() - time.getTime())).toBeLessThan(2000);
});

/** The same table behind a network that carries the first writes but loses the answers to them. */
async function losingAnswers(count: number) {
  let left = count;
  const server = createServer(async (request, response) => {
    const { method, url, headers } = request;
    // `fetch` refuses a GET request with a body. Its absence also marks reads further down.
    const body = method === 'GET' ? undefined : new Uint8Array(await buffer(request));
    // `if-match` has to get through: without it the storage couldn't turn down a change that is
    // based on an outdated row.
    const passedOn = Object.entries(headers).filter(([name]) => /^(accept|content-type|if-match)$/.test(name));
    const init = { method, body, headers: passedOn as [string, string][] };
    const answer = await fetch(`${platform.origin}${url}`, init);
    // By now the platform has carried out the write. Reads don't use up the count, since `left`
    // goes down only when there is a body. With a count of 1, the first write loses its answer and
    // the second gets one.
    if (body && left-- > 0) response.destroy();
    else response.writeHead(answer.status).end(await answer.text());
  }).listen(0);
  await once(server, 'listening');
  const origin = `http://localhost:${(server.address() as AddressInfo).port}`;
  const TableStorageUri = access.TableStorageUri.replace(platform.origin, origin);
  return { table: new CloudTable<Note>({ ...access, TableStorageUri }), close: () => server.close() };
}

test.each([0, 1])('tells a new row from an older one, with %i answers lost', async (lost) => {
  const { table, close } = await losingAnswers(lost);
  const row = note(`new ${lost}`, { Written: new Date(1714557900120), Text: '“Zoë’s”' });
  // With a lost answer, the row already exists when the app tries again. It must recognise the row
  // as its own and still answer true, whereas the other text under the same key below gets false.
  expect(await table.insert(row)).toBe(true);
  expect(await table.insert({ ...row, Text: 'another' })).toBe(false);
  expect(await table.get(row)).toMatchObject({ Text: '“Zoë’s”', Written: '2024-05-01T10:05:00.120Z' });
  close();
});

test('makes a row once, and tells when', async () => {
  const table = new CloudTable<Note>(access);
  const row = note('once');
  const storedAt = await table.insertOnce(row);
  const repeatedAt = await table.insertOnce({ ...row, Text: 'another' });
  // The storage may give its time with more decimals than a `Date` has. Without the closing "Z",
  // the milliseconds match as the beginning of the longer fraction.
  expect(await table.get(row)).toMatchObject({
    Text: '',
    Timestamp: expect.stringContaining(storedAt.toISOString().slice(0, -1)),
  });
  expect(repeatedAt.getTime()).toBeGreaterThanOrEqual(storedAt.getTime());
});

test('counts every like once, whoever else likes and whatever gets lost', async () => {
  const { table, close } = await losingAnswers(1);
  const row = note('liked');
  // Inserted past the losing server, so that the one lost answer is left for the first like.
  await new CloudTable<Note>(access).insert(row);
  // Adds to the count it is handed, not to one remembered outside: likes that run at the same time
  // would otherwise overwrite each other.
  const like = () => table.change(row, ({ Likes = 0 }) => ({ Likes: Likes + 1 }));
  await like();
  // One like with a lost answer and three at once make 4. Counting the repeated one again would
  // give 5, and a lost conflict fewer than 4.
  await Promise.all([like(), like(), like()]);
  expect(await table.get(row)).toMatchObject({ Likes: 4, Text: '' });
  close();
});

test('goes on writing although the storage is restarted in the middle', async () => {
  const table = new CloudTable<Note>(access);
  const row = note('restarted');
  let isRestarted = false;
  const writeOnAndOn = async () => {
    while (!isRestarted) await table.insertOrReplace(row);
  };
  const writing = Promise.all(Array.from({ length: 20 }, writeOnAndOn));
  // One finished write shows that the storage is up before it is stopped under the twenty writers.
  await table.insertOrReplace(row);
  await platform.storage.stop();
  // Set only after the stop, so that the writers don't end before it. The next request starts an
  // empty emulator, so the row is found at the end only if a write reached the new one.
  isRestarted = true;
  await writing;
  expect(await table.get(row)).toMatchObject({ Likes: 0 });
});

test('changes and deletes rows', async () => {
  const table = new CloudTable<Note>(access);
  const row = note('changed');
  await table.insertOrMerge({ ...row, Likes: 1 });
  await table.merge({ PartitionKey, RowKey: row.RowKey, Text: 'more' });
  expect(await table.get(row)).toMatchObject({ Likes: 1, Text: 'more' });
  await table.delete(row);
  // Deleting a row that is already gone must succeed too, as happens when a deletion is repeated.
  await table.delete(row);
  expect(await table.get(row)).toBeNull();
  // Unlike `insertOrMerge`, `merge` doesn't bring a missing row into being.
  await expect(table.merge(row)).rejects.toThrow('Not Found');
});

test('uploads a picture in parts', async () => {
  const picture = new Blob([new Uint8Array(1_200_000).map((_, index) => index)], { type: 'image/jpeg' });
  const container = tokens.blobUri + tokens.nameOf('swb').toLowerCase();
  const parts: number[] = [];
  await uploadBlob({ container, name: 'photo', token: tokens.container('swb') }, picture, {
    onProgress: (part) => parts.push(part),
  });

  // Progress is told as a fraction, from 0.125 up to 1. Another part size in `uploadBlob` would
  // change these eight steps.
  expect(parts).toEqual([1, 2, 3, 4, 5, 6, 7, 8].map((eighths) => eighths / 8));
  const stored = await fetch(`${container}/photo`);
  expect(stored.headers.get('content-type')).toBe('image/jpeg');
  expect(await stored.arrayBuffer()).toEqual(await picture.arrayBuffer());
});

test('carries what an attendee does to the platform, and personal news back', async () => {
  const { eventSlug, slug, accounts, configuration } = platform.event;
  const [account] = accounts;
  const form = new URLSearchParams({ email: account?.email ?? '', password: account?.password ?? '' });
  const address = `${platform.origin}/api/Login/Login?eventSlug=${eventSlug}&slug=${slug}`;
  const { data } = await (await fetch(address, { method: 'POST', body: form })).json();
  // Has to come before the collectors run: the signed-in attendee's details are now part of the
  // app's configuration.
  setAppConfiguration({ ...configuration, UserDetails: data.UserDetails });

  processTrackingPoint('Visit Exhibitor', 'stand 7', null, { topic: 'Grün & „Laub“' });
  const viewing = new QuenvoCollector({ context: QuenvoCollector.quenvoContexts.meetingHub });
  viewing.startBilling();
  viewing.endBilling();
  // Messages reach the platform by way of queues, so they arrive some time after the calls, and in
  // no fixed order.
  await expect.poll(() => platform.activity).toHaveLength(2);
  expect(platform.activity).toEqual(
    expect.arrayContaining([
      expect.objectContaining({ context: 'Visit Exhibitor', details: '{"topic":"Grün & „Laub“"}', city: 'Copenhagen' }),
      expect.objectContaining({ context: 'Meeting Hub Call', contactId: account?.details.Id, quantity: 1 }),
    ]),
  );

  vi.stubGlobal('navigator', { onLine: true });
  // Zero lies long in the past, so the first is published. The second is due in a minute and must
  // be filtered out.
  const everybodys = [
    { HeadLine: 'Doors open', EventTimeZonePublish: 0 },
    { HeadLine: 'Secret', EventTimeZonePublish: Date.now() + 60_000 },
  ];
  const read = vi.spyOn(CloudTable.prototype, 'pages');
  // Loaded at the same time, so that both can share their reads of the table. Separate reads would
  // come to more than the two expected below.
  const [news, alerts] = await Promise.all([load(everybodys, 'News'), load(everybodys, 'Alert', { counting: true })]);
  expect(news.filter(isPublished).map(({ HeadLine }) => HeadLine)).toEqual([
    'Doors open',
    expect.stringContaining('Good to have you here'),
  ]);
  // With `counting`, the personal alert carries only its time and no headline.
  expect(alerts.filter(isPublished)).toEqual([everybodys[0], { EventTimeZonePublish: expect.any(Number) }]);
  expect(read).toHaveBeenCalledTimes(2); // once for whom they are, and once for what they say
});
