/*
 * Checks how contacts are found in stored lists, and whose word counts for a writer's name. Each
 * test stores JSON through `storeComponentData` and reads what the lookups make of it. The first
 * sets the configuration beforehand, as the id in the stored key, `hub`, is that of the component
 * for `MeetingHubContacts`.
 */
import { computed } from '@preact/signals';
import { expect, it } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { storeComponentData } from '../../data/ComponentDataHelper';
import { nameOf } from '../people/appearance';
import { getOtherContact } from './contacts';
import { underOwnName } from './underOwnName';

const component = (Id: string, ComponentDataField: string) => ({ Id, Type: 'ScanContacts', ComponentDataField });
const publish = (...ids: string[]) =>
  storeComponentData('MeetingHubContacts-hub', JSON.stringify(ids.map((Id) => ({ Id }))));

it('finds who is in the meeting hub now, and reads a list of thousands once', async () => {
  const MobileAppComponents = [component('cards', 'ScanContacts'), component('hub', 'MeetingHubContacts')];
  setAppConfiguration({ MobileAppComponents } as MobileAppConfiguration);
  await publish('ida');
  const ida = await getOtherContact('ida');
  expect(ida).toEqual({ Id: 'ida' });
  // `toBe` asks for the very same object, so a second lookup may not build the contact anew.
  expect(await getOtherContact('ida')).toBe(ida);
  expect(await getOtherContact('greta')).toBeUndefined();

  await publish('greta');
  expect([await getOtherContact('greta'), await getOtherContact('ida')]).toEqual([{ Id: 'greta' }, undefined]);
});

it('shows a writer as the attendee list knows them, once that is there, and others as they say', async () => {
  const shown = computed(() =>
    ['ida', 'staff'].map((Id) =>
      underOwnName({ Id, FirstName: 'Maren', LastName: 'Holt', Photo: 'maren', Initials: 'MH' }),
    ),
  );
  const told = () => shown.value.map((person) => [nameOf(person), person.Photo, person.Initials]);
  const claimed = ['Maren Holt', 'maren', 'MH'];
  expect(told()).toEqual([claimed, claimed]);
  const ida = { ContactId: 'ida', FirstName: 'Ida', LastName: 'Bruun', PhotoUri: null };
  await storeComponentData('AttendeeData', JSON.stringify([ida]));
  await expect.poll(told).toEqual([['Ida Bruun', null, 'IB'], claimed]);

  const withPhoto = { ...ida, PhotoUri: 'ida' };
  await storeComponentData('AttendeeData', JSON.stringify([withPhoto]));
  // The row says `Ida B` without a photo, the list Ida Bruun with one. The row's name equals the
  // listed one cut to its initial, so the short form stays, and the row's null photo wins.
  const keepsBack = computed(() => underOwnName({ Id: 'ida', FirstName: 'Ida B', Photo: null }));
  await expect.poll(() => [nameOf(keepsBack.value), keepsBack.value.Photo]).toEqual(['Ida B', null]);
});
