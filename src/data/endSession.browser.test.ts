/*
 * Ends a session as refused after every launch value has been stored, and expects the wipe to
 * spare them.
 */
import { expect, it } from 'vitest';
import { hasStoredEvent, LAUNCH_VALUES, STORED_LAUNCH_VALUES, setAppConfiguration } from '../core/app';
import type { MobileAppConfiguration } from '../core/records';
import { endRefusedSession } from './endSession';

it('keeps the event of a phone whose session the platform has ended', async () => {
  for (const name of LAUNCH_VALUES) localStorage.setItem(STORED_LAUNCH_VALUES[name], 'ab12');
  setAppConfiguration({ UserDetails: { Id: 'ida' } } as MobileAppConfiguration);
  // The start passed in does nothing, since a real reload would end the test page.
  await endRefusedSession(() => Promise.resolve() as Promise<never>);
  expect(hasStoredEvent()).toBe(true);
});
