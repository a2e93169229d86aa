/*
 * Two attendees take turns on one device, and the second gets null for the first one's draft,
 * because the storage key contains the event and contact ids.
 */
import { expect, it } from 'vitest';
import { setAppConfiguration } from '../core/app';
import type { MobileAppConfiguration } from '../core/records';
import { keepDraft, readDraft, removeDrafts } from './drafts';

const signIn = (Id: string) =>
  setAppConfiguration({ MobileAppPreferences: { EventId: 'e' }, UserDetails: { Id } } as MobileAppConfiguration);

it('shows a draft to nobody but who has written it, and lets nobody else remove it', async () => {
  signIn('ida');
  await keepDraft('post', { text: 'Lindens' });
  signIn('mateo');
  expect(await readDraft('post')).toBeNull();
  // This removes by Mateo's key prefix, so Ida's draft stays.
  await removeDrafts();
  signIn('ida');
  expect(await readDraft('post')).toEqual({ text: 'Lindens' });
});
