/*
 * Follows a long list through its pages in a browser, with a fetch that holds back each later page
 * until the test releases it. This makes it visible what the model shows and where it scrolls
 * after every page.
 */
import { expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import type { MobileAppConfiguration } from '../../../core/records';
import { getComponentData } from '../../../data/ComponentDataHelper';
import { Card } from '../../../navigation/cards/Card';
import { MyAgendaModel } from './MyAgendaModel';

const LENGTH = 250;
/**
 * At 100 entries a page this one comes with the second, so the first page alone can't cause a
 * scroll.
 */
const ON_NOW = 130;

it('shows what has come of a list that the device lacks, and goes once to what is on now', async () => {
  const component = { Id: 'long', Type: 'MyAgenda', Heading: '' };
  setAppConfiguration({ WebApiUri: location.origin, MobileAppComponents: [component] } as MobileAppConfiguration);
  const entries = Array.from({ length: LENGTH }, (_, index) => ({ Id: `${index}` }));
  const span = { EventTimeZoneStartDate: Date.now() - 1000, EventTimeZoneEndDate: Date.now() + 3_600_000 };
  Object.assign(entries[ON_NOW] ?? {}, span);
  const later = [Promise.withResolvers<void>(), Promise.withResolvers<void>()];
  vi.stubGlobal('fetch', async (address: string) => {
    const [page = 0, start = 0, limit = 0] = ['page', 'start', 'limit'].map((name) =>
      Number(new URL(address).searchParams.get(name)),
    );
    // Page 1 finds no promise at index -1 and is answered at once. Pages 2 and 3 wait for later[0]
    // and later[1].
    await later[page - 2]?.promise;
    return Response.json({ data: entries.slice(start, start + limit) });
  });

  const model = new MyAgendaModel(new Card({ id: 'long', component }, () => null));
  const { store, list } = model;
  const wanted = () => [store.records.length, list.position.wanted.value];
  const shown = model.onShow();
  await expect.poll(wanted).toEqual([100, null]);
  later[0]?.resolve();
  await expect.poll(wanted).toEqual([200, `${ON_NOW}`]);
  // With two of three pages there, nothing may be stored yet.
  expect(await getComponentData('MyAgendas-long')).toBeNull();
  // Clearing the wanted position makes a second scroll noticeable: it has to be null still when
  // all 250 entries are there.
  list.position.wanted.value = null;
  later[1]?.resolve();
  await shown;
  expect(wanted()).toEqual([LENGTH, null]);
});
