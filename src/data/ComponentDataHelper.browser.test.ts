/*
 * Checks the component data cache against real browser storage, and once against a phone whose
 * files are a `Map`. The tests leave writes and downloads unfinished on purpose, since readers
 * find these by key and wait. The later ones fill `localStorage`, wipe the device and compare what
 * is left; which launch values and files survive depends on the event held and the event in the
 * address.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { browserShell } from '../shell/browserShell';
import type { DeviceFiles } from '../shell/Device';
import { useShell } from '../shell/shell';
import { getComponentData, removeLocalData, storeComponentData, whileDownloading } from './ComponentDataHelper';

describe('the component data cache', () => {
  beforeEach(async () => {
    localStorage.clear();
    // Waits for writes still under way, so none from an earlier test can land in the next.
    await removeLocalData();
  });

  it('keeps the last of several writes, and lets a reader wait for it', async () => {
    const long = JSON.stringify('a'.repeat(3_000_000));
    // Not awaited: the second write queues behind this one, and the reader waits until the key has
    // no write left.
    storeComponentData('Agendas-a', long);
    storeComponentData('Agendas-a', '"last"');
    expect(await getComponentData('Agendas-a')).toBe('last');
  });

  it('lets a reader wait for a download, whether it succeeds or fails', async () => {
    await storeComponentData('Agendas-a', '"old"');
    // The download is registered before this call returns, so the read below finds it and doesn't
    // settle for `old`.
    const arriving = whileDownloading('Agendas-a', async () => {
      await new Promise((resolve) => setTimeout(resolve, 50));
      await storeComponentData('Agendas-a', '"new"');
    });
    expect(await getComponentData('Agendas-a')).toBe('new');
    await arriving;

    const failing = whileDownloading('Agendas-a', () => Promise.reject(new Error('offline')));
    await expect(failing).rejects.toThrow('offline');
    expect(await getComponentData('Agendas-a')).toBe('new');
  });

  it.each([
    ['never stored', undefined],
    ['empty', ''],
    ['damaged', '{"a":'],
  ])('answers null for data that is %s', async (_case, json) => {
    // Empty text counts as nothing stored and is never parsed; damaged text makes the parser
    // throw, which the reader logs and turns into null.
    if (json !== undefined) await storeComponentData('Agendas-a', json);
    expect(await getComponentData('Agendas-a')).toBeNull();
  });

  it('empties the device, but keeps what is still to be sent', async () => {
    const stored = ['lastupdated', 'MyAgenda', 'nativeapp-Slug', 'cs-Alerts-a'];
    // The comparison heeds case: `myagenda` is spared, `MyAgenda` above is not.
    const spared = ['myagenda', 'offlineSurveyResponse-1', 'agendaCheckInCheckOutOffline-1'];
    for (const key of [...stored, ...spared]) localStorage.setItem(key, '1');
    await storeComponentData('Agendas-a', '1');
    await removeLocalData();
    expect(Object.keys(localStorage).sort()).toEqual([...spared].sort());
    expect(await getComponentData('Agendas-a')).toBeNull();
  });

  it('keeps the launch values when they name another event than the one it held', async () => {
    localStorage.setItem('nativeapp-AttendeeAppConfigurationId', 'new');
    localStorage.setItem('nativeapp-RegistrationId', 'device');
    // The held event differs from the launched one, so the stored launch values stay. The
    // registration id isn't among them and goes.
    localStorage.setItem('AttendeeAppId', 'old');
    await removeLocalData();
    expect(Object.keys(localStorage)).toEqual(['nativeapp-AttendeeAppConfigurationId']);
  });

  it('removes the files of the event that a phone held, not of the one it is to open', async () => {
    const files = new Map<string, string>();
    const phone = {
      read: async (folder: string, name: string) => files.get(`${folder}/${name}`) ?? '',
      write: async (folder: string, name: string, text: string) => void files.set(`${folder}/${name}`, text),
      removeFolder: async (folder: string) => {
        for (const path of files.keys()) if (path.startsWith(`${folder}/`)) files.delete(path);
      },
    };
    useShell({ ...browserShell, isNative: true, files: phone as DeviceFiles });
    for (const id of ['0dd', 'ab12']) {
      // The address decides the folder of each write, giving `0dd/cs-Agendas-a.txt` and then
      // `ab12/cs-Agendas-a.txt`.
      history.replaceState(null, '', `/?id=${id}`);
      await storeComponentData('Agendas-a', `"${id}"`);
    }
    // The address still says `ab12`, so held and launched event differ and only the folder `0dd`
    // is emptied.
    localStorage.setItem('AttendeeAppId', '0dd');
    await removeLocalData();
    expect([...files.keys()]).toEqual(['ab12/cs-Agendas-a.txt']);
    expect(await getComponentData('Agendas-a')).toBe('ab12');
    useShell(browserShell);
  });
});
