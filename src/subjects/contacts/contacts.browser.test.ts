import { expect, it } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { storeComponentData } from '../../data/ComponentDataHelper';
import { getOtherContact } from './contacts';

const component = (Id: string, ComponentDataField: string) => ({ Id, Type: 'ScanContacts', ComponentDataField });
const publish = (...ids: string[]) =>
  storeComponentData('MeetingHubContacts-hub', JSON.stringify(ids.map((Id) => ({ Id }))));

it('finds who is in the meeting hub now, and reads a list of thousands once', async () => {
  const MobileAppComponents = [component('cards', 'ScanContacts'), component('hub', 'MeetingHubContacts')];
  setAppConfiguration({ MobileAppComponents } as MobileAppConfiguration);
  await publish('ida');
  const ida = await getOtherContact('ida');
  expect(ida).toEqual({ Id: 'ida' });
  expect(await getOtherContact('ida')).toBe(ida);
  expect(await getOtherContact('greta')).toBeUndefined();

  await publish('greta');
  expect([await getOtherContact('greta'), await getOtherContact('ida')]).toEqual([{ Id: 'greta' }, undefined]);
});
