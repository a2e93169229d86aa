/*
 * Each row changes one base component, signs somebody in or not, and names the blob the device
 * holds; the test then checks whether the component is downloaded, refused or left alone.
 */
import { describe, expect, it } from 'vitest';
import type { MobileAppComponent, MobileAppConfiguration, UserDetails } from '../../core/records';
import { chooseDownloads } from './chooseDownloads';

const component: MobileAppComponent = { Id: 'a', Type: 'Agenda', Heading: 'Agenda', ComponentDataField: 'Agendas' };
const manifest = {
  MinAppVersion: null,
  ConfigurationStorageId: 'configuration',
  AttendeesStorageId: 'attendees',
  ComponentDataManifests: [{ ComponentId: 'a', DataStorageId: 'new' }],
};
/**
 * The key can belong to another component than the one tested. That separates an attendee without
 * the right key, who is refused, from a guest, whose login-only data is skipped silently.
 */
const keyFor = (ComponentId: string) => ({
  Id: 'me',
  SessionId: 'session',
  ComponentKeys: [{ ComponentId, DataStorageId: 'new', Key: 'secret' }],
});

describe('what a start downloads', () => {
  // The manifest offers the blob "new", so a device holding "old" lacks the data and one holding
  // "new" is up to date.
  it.each<[string, Partial<MobileAppComponent>, UserDetails | null, string, 'yes' | 'no' | 'refused']>([
    ['changed data', {}, null, 'old', 'yes'],
    ['unchanged data', {}, null, 'new', 'no'],
    ['a component without data', { ComponentDataField: '' }, null, 'old', 'no'],
    ['a component that the configuration lacks', { Id: 'b' }, null, 'old', 'no'],
    ['login-only data while signed out', { RequiresLogin: true }, null, 'old', 'no'],
    ['login-only data with its key', { RequiresLogin: true }, keyFor('a'), 'old', 'yes'],
    ['login-only data without a key', { RequiresLogin: true }, keyFor('b'), 'old', 'refused'],
    ['speakers in a browser', { Type: 'Speakers' }, null, 'old', 'no'],
  ])('%s', (_case, settings, UserDetails, held, expected) => {
    const MobileAppComponents = [{ ...component, ...settings }];
    const configuration = { MobileAppComponents, UserDetails } as MobileAppConfiguration;
    const device = { isNative: false, holds: (_id: string, storageId: string) => storageId === held };
    const { downloads, refused } = chooseDownloads(manifest, configuration, device);
    // Both lengths are compared, so a component that lands in the wrong list, or in both, fails.
    expect([downloads.length, refused.length]).toEqual({ yes: [1, 0], no: [0, 0], refused: [0, 1] }[expected]);
  });
});
