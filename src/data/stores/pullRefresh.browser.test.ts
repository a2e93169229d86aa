/*
 * Pulls lists to refresh in a real browser, with files in place of the platform's answers. A test
 * opens an event that is already on the device, publishes a manifest or an answer, and then pulls.
 * The ids tell where records came from: "cached" from the device, "held" from the file whose id
 * the device already has, "new" from newer data. Many checks look at the cache as well as the
 * store, since a refresh has to bring both along and a failed one has to leave both alone.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { commands } from 'vitest/browser';
import { getAppConfiguration, setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration, UserDetails } from '../../core/records';
import { settings } from '../../core/settings';
import { browserShell } from '../../shell/browserShell';
import { useShell } from '../../shell/shell';
import { getComponentData, removeLocalData, storeComponentData } from '../ComponentDataHelper';
import { storeBlob } from '../download/heldBlobs';
import { pullRefresh, pullRefreshUpdateTexts } from './pullRefresh';
import { RecordStore } from './RecordStore';
import { Contacts, Exhibitors, Gamifications, Meetings, Messages, NewsItems, ScanLeads } from './stores';

/**
 * The test server hands out the project's files, so the platform's answers are files for a while. It takes
 * a name without an ending for a script: the manifest and the REST API are asked by a query instead.
 */
const FOLDER = 'node_modules/.refreshed-lists';
const publish = (name: string, reply: object) => commands.writeFile(`${FOLDER}/${name}`, JSON.stringify(reply));

const publishManifest = (ConfigurationStorageId: string, DataStorageId: string) =>
  publish('manifest.txt', {
    Data: { ConfigurationStorageId, ComponentDataManifests: [{ ComponentId: 'a', DataStorageId }] },
  });

async function openEvent(ComponentDataField: string) {
  const component = { Id: 'a', Type: 'Any', ComponentDataField, DataStorageId: 'held.txt' };
  const configuration = { WebApiUri: `/${FOLDER}/answer.txt?`, MobileAppComponents: [component], UserDetails: null };
  const Origin = { ConfigurationStorageId: 'configuration' };
  setAppConfiguration({ ...configuration, Origin } as unknown as MobileAppConfiguration);
  // The device holds the id held.txt but other content than that file, so a list that was read
  // again shows "held" even though the id is the same.
  await storeBlob(`${ComponentDataField}-a`, 'held.txt', undefined);
  await storeComponentData(`${ComponentDataField}-a`, '[{"Id":"cached"}]');
}

const cached = (data: string) => getComponentData(`${data}-a`);
const names = (records: readonly { Id: string }[]) => records.map(({ Id }) => Id).join(' ');

beforeEach(async () => {
  useShell({ ...browserShell, isNative: true });
  settings.EventDataUris = [`/${FOLDER}`, `/${FOLDER}/manifest.txt?`];
  history.replaceState(null, '', `/?id=ab12&blobUri=/${FOLDER}&publicBlobUri=/${FOLDER}/manifest.txt%3F`);
  localStorage.clear();
  await removeLocalData();
  // Only these two files are written anew for each test. The manifest and answer.txt outlive a
  // test, so whoever relies on them publishes them first.
  await publish('held.txt', { Data: [{ Id: 'held' }] });
  await publish('new.txt', { Data: [{ Id: 'new', Undeclared: 1 }] });
});

it('opens a list from the platform when its download has failed', async () => {
  await openEvent('Contacts');
  // Only Contacts was put on the device, so the store of the news finds nothing there and has to
  // read held.txt.
  const store = new RecordStore(NewsItems, 'a');
  await store.open();
  expect(names(store.records)).toBe('held');
});

describe('pulling a list', () => {
  // The first and the last row have the same unchanged manifest: Contacts stays "cached", while
  // the news is read again and becomes "held". In the third row the data id is unchanged too, and
  // the other configuration alone causes the reading.
  it.each([
    ['nothing while nothing has changed', Contacts, 'configuration', 'held.txt', 'cached'],
    ['the data when the component has newer data', Contacts, 'configuration', 'new.txt', 'new'],
    ['the data when the configuration has changed', Contacts, 'another', 'held.txt', 'held'],
    ['the news every time', NewsItems, 'configuration', 'held.txt', 'held'],
  ] as const)('reads %s', async (_, entry, configurationId, dataId, expected) => {
    await openEvent(entry.data ?? '');
    await publishManifest(configurationId, dataId);
    const store = new RecordStore<{ Id: string }>(entry, 'a');
    await store.open();
    expect(await pullRefresh(store)).toBe(true);
    expect(names(store.records)).toBe(expected);
    // new.txt also carries Undeclared, which must be gone here: after the download the store
    // writes back only declared members.
    expect(await cached(entry.data ?? '')).toEqual([{ Id: expected }]);
  });

  it('keeps list, cache and filter when the data cannot be had, and says so', async () => {
    await openEvent('Contacts');
    // The other configuration forces a reading, and missing.txt is never published, so that
    // reading fails.
    await publishManifest('another', 'missing.txt');
    const store = new RecordStore(Contacts, 'a');
    await store.open();
    expect(await pullRefresh(store)).toBe(false);
    expect(names(store.records)).toBe('cached');
    expect(await cached('Contacts')).toEqual([{ Id: 'cached' }]);
  });

  it('says when by the clock that tells what is today, however wrong the device’s is', async () => {
    await openEvent('NewsItems');
    await publishManifest('configuration', 'held.txt');
    const store = new RecordStore(NewsItems, 'a');
    await store.open();
    const configuration = getAppConfiguration() as MobileAppConfiguration;
    // Shifts the server's clock a day from the device's. If the time of the refresh and today came
    // from different clocks, the text would name another day.
    setAppConfiguration({ ...configuration, UserDetails: { ServerTimeDiff: -24 * 60 * 60 } as UserDetails });
    await pullRefresh(store);
    expect(pullRefreshUpdateTexts(store.refreshed.value).lastUpdated).toContain('Today');
  });

  it('begins a searched list anew', async () => {
    await openEvent('Exhibitors');
    await publishManifest('another', 'new.txt');
    const store = new RecordStore(Exhibitors, 'a');
    store.search('lumen');
    await pullRefresh(store);
    expect(store.searchText).toBe('');
    // The record "new" holds no "lumen", so it would be missing from the groups if the search were
    // still in force.
    expect(names(store.groups.value.flatMap(({ items }) => items))).toBe('new');
  });

  it('leaves data that holds several lists as the platform sent it', async () => {
    await openEvent('Gamifications');
    const data = { Goals: [{ Id: 'goal', Undeclared: 1 }], Badges: [{ Id: 'badge' }] };
    await publish('game.txt', { Data: data });
    await publishManifest('another', 'game.txt');
    const store = new RecordStore(Gamifications, 'a');
    await pullRefresh(store);
    expect(names(store.records)).toBe('goal');
    // The store shows Goals alone; writing its records back would lose Badges and Undeclared, so
    // the cache must equal the whole answer.
    expect(await cached('Gamifications')).toEqual(data);
  });

  it('asks the REST API again, and stores its answer', async () => {
    await openEvent('Meetings');
    const store = new RecordStore(Meetings, 'a');
    await publish('answer.txt', { data: [{ Id: 'meeting' }] });
    expect(await pullRefresh(store)).toBe(true);
    // Neither a text in place of the list nor an encrypted answer may replace the meeting that was
    // loaded before.
    for (const unusable of [{ data: 'no list' }, { Encrypted: true, Data: 'for others' }]) {
      await publish('answer.txt', unusable);
      expect(await pullRefresh(store)).toBe(false);
    }
    expect(names(store.records)).toBe('meeting');
    expect(await cached('Meetings')).toEqual([{ Id: 'meeting' }]);
  });

  it('shows every record once, even when each page holds them all', async () => {
    await openEvent('ScanLeads');
    // The file ignores the page asked for, so the second page repeats the same 60 ids; simply
    // appended, they would make 120.
    await publish('answer.txt', { data: Array.from({ length: 60 }, (_, index) => ({ Id: String(index) })) });
    const loaded = vi.fn();
    const store = new RecordStore({ ...ScanLeads, loaded }, 'a');
    await store.load();
    store.nextPage();
    // loaded runs after each answer, so its second call shows that the repeated page has arrived.
    // Without this wait the length would be right from the first page alone.
    await expect.poll(() => loaded).toHaveBeenCalledTimes(2);
    expect(store.records).toHaveLength(60);
  });

  it('counts the messages as seen, after every reading', async () => {
    await openEvent('Messages');
    // The count is the records of the latest answer plus these 2: 3 + 2 = 5, then 1 + 2 = 3. It is
    // set anew, not added to the 5 before.
    localStorage.setItem('pushMessageCount', '2');
    await publish('answer.txt', { data: [{ Id: '1' }, { Id: '2' }, { Id: '3' }] });
    await new RecordStore(Messages, 'a').load({ otherContactId: 'someone' });
    expect(localStorage.getItem('messageCount')).toBe('5');
    await publish('answer.txt', { data: [{ Id: '1' }] });
    await new RecordStore(Messages, 'a').load();
    expect(localStorage.getItem('messageCount')).toBe('3');
  });
});
