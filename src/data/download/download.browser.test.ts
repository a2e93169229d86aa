/*
 * Downloads, decryption and storage run together here in a real browser, with files from the test
 * server in place of the event's blobs. Before each test the local data is wiped and the shared
 * blobs are written anew; a test then publishes or holds back further answers and reads the cache
 * to see what was kept. The cases turn on order: retries, wipes, late answers and a second window.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { commands } from 'vitest/browser';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppComponent, MobileAppConfiguration } from '../../core/records';
import { settings } from '../../core/settings';
import { getComponentData, removeLocalData, storeComponentData } from '../ComponentDataHelper';
import {
  changeUserDetails,
  loadConfiguration,
  loadManifest,
  readCachedConfiguration,
  setUserDetails,
} from '../configuration';
import { checkForDataUpdates, download } from './download';

/** The test server hands out the project's files, so the event's blobs are files for a while. */
const FOLDER = 'node_modules/.event-blobs';
const publish = (name: string, blob: object) => commands.writeFile(`${FOLDER}/${name}`, JSON.stringify(blob));

/** `[{"Id":"secret"}]` under "a key", and under another. */
const READABLE = '5jQU2AqppJ4L+SRIiGxe6U0R71EAhBJwZqX8CU5Pook=';
const UNREADABLE = 'KCsXzPXlpG78LOarcK6SdNcYMIMdUI4kxnNMySG/UUE=';

const configuration = {
  MobileAppPreferences: {},
  MobileAppComponents: [
    { Id: 'a', Type: 'Agenda', ComponentDataField: 'Agendas' },
    { Id: 'b', Type: 'Contacts', ComponentDataField: 'Contacts', RequiresLogin: true },
  ],
  UserDetails: null,
} as unknown as MobileAppConfiguration;

const attendee = {
  Id: 'me',
  SessionId: 'session',
  ComponentKeys: [{ ComponentId: 'b', DataStorageId: 'secret.txt', Key: 'a key' }],
};

/**
 * Component a is open to guests, while b needs the attendee's key.
 */
const manifest = {
  MinAppVersion: null,
  ConfigurationStorageId: 'configuration.txt',
  AttendeesStorageId: 'attendees.txt',
  ComponentDataManifests: [
    { ComponentId: 'a', DataStorageId: 'agenda.txt' },
    { ComponentId: 'b', DataStorageId: 'secret.txt' },
  ],
};

beforeEach(async () => {
  settings.EventDataUris = [`/${FOLDER}`];
  history.replaceState(null, '', `/?id=ab12&blobUri=/${FOLDER}`);
  localStorage.clear();
  await removeLocalData();
  // Written again each time because a test may overwrite a blob under the same name.
  await publish('configuration.txt', { Data: configuration });
  await publish('agenda.txt', { Data: [{ Id: 'opening' }] });
});

it('tries data again that could not be read, and only that', async () => {
  setAppConfiguration({ ...configuration, UserDetails: attendee });
  await publish('secret.txt', { Encrypted: true, Data: UNREADABLE });
  await checkForDataUpdates(manifest);
  expect(await getComponentData('Agendas-a')).toEqual([{ Id: 'opening' }]);
  expect(await getComponentData('Contacts-b')).toBeNull();

  await publish('secret.txt', { Encrypted: true, Data: READABLE });
  // The content changes but the storage id does not. The agenda must therefore stay as it was,
  // which shows that the second check fetched only the data that had failed.
  await publish('agenda.txt', { Data: [{ Id: 'changed without a new name' }] });
  await checkForDataUpdates(manifest);
  expect(await getComponentData('Contacts-b')).toEqual([{ Id: 'secret' }]);
  expect(await getComponentData('Agendas-a')).toEqual([{ Id: 'opening' }]);
});

it('downloads anew after a wipe, whatever the local storage brings back', async () => {
  setAppConfiguration(configuration);
  await checkForDataUpdates(manifest);
  // A copy from before the wipe, put back after it, plays the browser that restores old local
  // storage. If those entries alone counted as proof of cached data, the second check would skip
  // the agenda and leave it missing.
  const onDisk = { ...localStorage };
  await removeLocalData();
  Object.assign(localStorage, onDisk);
  setAppConfiguration(configuration);
  await checkForDataUpdates(manifest);
  expect(await getComponentData('Agendas-a')).toEqual([{ Id: 'opening' }]);
});

it('lets no late answer replace a newer one', async () => {
  setAppConfiguration(configuration);
  const answers: ((Data: unknown) => void)[] = [];
  // Every request stays open until the test calls its entry in the list, so the test decides the
  // order of the answers.
  const platform = vi
    .spyOn(window, 'fetch')
    .mockImplementation(() => new Promise((resolve) => answers.push((Data) => resolve(Response.json({ Data })))));
  // Waiting for each request before the next one fixes the order of the list: old first, new
  // second. Taking from the end therefore answers the new request first. Both entries are gone
  // afterwards, so the next call can count from one again. The result is what the old request
  // finally gave its caller.
  async function overtake(ask: (version: string) => Promise<unknown>, answer: (version: string) => unknown) {
    const old = ask('old');
    await expect.poll(() => answers.length).toBe(1);
    const newer = ask('new');
    await expect.poll(() => answers.length).toBe(2);
    answers.pop()?.(answer('new'));
    await newer;
    answers.pop()?.(answer('old'));
    return old;
  }

  await overtake(
    (DataStorageId) =>
      checkForDataUpdates({ ...manifest, ComponentDataManifests: [{ ComponentId: 'a', DataStorageId }] }),
    (Id) => [{ Id }],
  );
  await overtake(loadConfiguration, (TenantAlias) => ({ ...configuration, TenantAlias }));
  // Whoever asked for the old manifest must be handed the newer one, not the late answer.
  const late = await overtake(loadManifest, (TimeStamp) => ({ ...manifest, TimeStamp }));
  platform.mockRestore();
  expect(await getComponentData('Agendas-a')).toEqual([{ Id: 'new' }]);
  expect((await readCachedConfiguration())?.TenantAlias).toBe('new');
  expect(late).toMatchObject({ TimeStamp: 'new' });
});

it('keeps the attendee through a new configuration, new keys and a restart', async () => {
  await loadConfiguration('configuration.txt');
  await setUserDetails(attendee);
  await changeUserDetails({ ServerTimeDiff: 7 });
  await loadConfiguration('configuration.txt');
  // The same Id makes this a refresh of the signed-in attendee. SessionId stays "session" because
  // it is kept on the device, FirstName is taken over, and ComponentKeys disappears because the
  // new record has none.
  await setUserDetails({ Id: 'me', SessionId: 'another', FirstName: 'Ada' });

  // Another window, which opens the event for the first time, is still a guest's.
  setAppConfiguration(null);
  // With nothing in memory the download brings its own UserDetails, which is null. Its write has
  // to give way to the record of the signed-in attendee that is already kept.
  await loadConfiguration('configuration.txt');
  const cached = await readCachedConfiguration();
  expect(cached?.UserDetails).toEqual({ Id: 'me', SessionId: 'session', ServerTimeDiff: 7, FirstName: 'Ada' });
});

// A guest's write gives way only to a kept record that has UserDetails. Neither a JSON null nor a
// text that breaks off yields one, so neither may block the new configuration.
it.each(['null', '{"UserDetails":'])('replaces a configuration that says nothing: %s', async (kept) => {
  await storeComponentData('MobileAppConfiguration', kept);
  await loadConfiguration('configuration.txt');
  await readCachedConfiguration();
  expect(localStorage.getItem('cs-MobileAppConfiguration')).toBeNull(); // where it lies when the database refuses it
});

it('keeps newer data when a download that was held back ends after it', async () => {
  await loadConfiguration('configuration.txt');
  await publish('newer.txt', { Data: [{ Id: 'moved' }] });
  // Both downloads are for the same component and so compete for one cache entry; only the blob
  // differs.
  const agendaIn = (storageId: string) => ({
    component: configuration.MobileAppComponents[0] as MobileAppComponent,
    storageId,
  });
  // A promise runs its executor at once, so the real resolver is in place before the download
  // receives the promise.
  let release = () => {};
  const heldBack = download(agendaIn('agenda.txt'), new Promise<void>((resolve) => (release = resolve)));
  // This one starts second and finishes first. The older download is released only afterwards, and
  // its data must not overwrite what is stored by then.
  await download(agendaIn('newer.txt'));
  release();
  await heldBack;
  expect(await getComponentData('Agendas-a')).toEqual([{ Id: 'moved' }]);
});
