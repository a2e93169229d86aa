/*
 * Runs the programme's stores against the device's storage, with one agenda and one own agenda
 * that hold the same item. The tests let changes, downloads and answers overlap by holding
 * promises back, then compare the lists in memory with the stored ones. Only the network is
 * replaced.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { getComponentData, storeComponentData, whileDownloading } from '../ComponentDataHelper';
import { agendaOf, currentItem, myAgendaOf, readProgramme, updateAgendaDetails } from './programme';

/**
 * Both ids are needed: agendas match a message by `Id`, own agendas by `AgendaItemId`. The own
 * entry below gets another `Id`, so it can match only by the latter.
 */
const item = { Id: 'roots', AgendaItemId: 'roots', Location: 'Hall' };
const publish = (...items: object[]) => storeComponentData('Agendas-a', JSON.stringify(items));

beforeEach(async () => {
  const MobileAppComponents = [
    { Id: 'a', Type: 'Agenda' },
    { Id: 'mine', Type: 'MyAgenda' },
  ];
  setAppConfiguration({ MobileAppComponents, WebApiUri: '/' } as MobileAppConfiguration);
  await publish(item);
  await storeComponentData('MyAgendas-mine', JSON.stringify([{ ...item, Id: 'entry' }]));
  await readProgramme();
});

it('brings a change to every list, in memory and on the device, opened or not', async () => {
  const changed = updateAgendaDetails({ ItemId: 'roots', Location: 'Garden' });
  // Not awaited before this: `change` replaces the records in memory before its first asynchronous
  // step.
  expect(currentItem(item, 'a').Location).toBe('Garden');
  await Promise.all([changed, myAgendaOf('mine').open()]);
  const kept = await Promise.all(['Agendas-a', 'MyAgendas-mine'].map(getComponentData));
  expect([...kept, myAgendaOf('mine').records]).toMatchObject(Array(3).fill([{ Location: 'Garden' }]));
});

it('keeps a change that overtakes an older download, and takes the rest of that', async () => {
  const arrival = Promise.withResolvers<void>();
  // This list still says "Hall" and arrives after the change was made; the added item shows that
  // the download wasn't simply discarded.
  const download = whileDownloading('Agendas-a', () => arrival.promise.then(() => publish(item, { Id: 'new' })));
  const changed = updateAgendaDetails({ ItemId: 'roots', Location: 'Garden' });
  arrival.resolve();
  await Promise.all([download, changed]);
  await expect.poll(() => agendaOf('a').records).toMatchObject([{ Location: 'Garden' }, { Id: 'new' }]);
});

it('keeps a change that overtakes an older answer of the platform', async () => {
  const answer = Promise.withResolvers<Response>();
  vi.stubGlobal('fetch', () => answer.promise);
  const own = myAgendaOf('mine');
  const loaded = own.load();
  const changed = updateAgendaDetails({ ItemId: 'roots', Location: 'Garden' });
  // Time for a change that doesn't wait for the pending request to settle too early. It would then
  // no longer be reapplied, and the answer would bring "Hall" back.
  await new Promise((resolve) => setTimeout(resolve, 100));
  answer.resolve(Response.json({ data: [{ ...item, Id: 'older entry' }] }));
  await Promise.all([loaded, changed]);
  expect(own.records).toMatchObject([{ Id: 'older entry', Location: 'Garden' }]);
});

it('keeps what the device has until all pages of a newer list are there', async () => {
  const own = myAgendaOf('mine');
  await own.open();
  const entries = Array.from({ length: 250 }, (_, index) => ({ Id: `entry ${index}` }));
  let isBroken = true;
  vi.stubGlobal('fetch', async (address: string) => {
    const [start = 0, limit = 0] = ['start', 'limit'].map((name) => Number(new URL(address).searchParams.get(name)));
    // The first page succeeds and a later one fails, so a load that kept pages as they came would
    // show up in the counts below.
    if (isBroken && start > 0) return new Response('<p>Welcome to our Wi-Fi', { status: 502 });
    return Response.json({ data: entries.slice(start, start + limit) });
  });
  const held = async () => [own.records.length, (await getComponentData<object[]>('MyAgendas-mine'))?.length];
  await expect(own.load()).rejects.toThrow();
  // Still the single entry from the setup, in memory and on the device.
  expect(await held()).toEqual([1, 1]);
  isBroken = false;
  await own.load();
  expect(await held()).toEqual([250, 250]);
});
