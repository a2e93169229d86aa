/*
 * Blocks the screen through `underMask` with promises that the tests settle by hand, and reads the
 * shared `masked` signal to see whether the block still holds. One test lets failing work overlap
 * a pending sign-in. The other runs a fake clock past the mask's patience.
 */
import { render } from 'preact';
import { afterEach, expect, it, vi } from 'vitest';
import { LayersView } from '../../ui/layers/LayersView';
import { masked } from '../../ui/screen';
import { underMask } from './underMask';

afterEach(() => vi.useRealTimers());

it('stays until the last work has ended, and tells of a failure', async () => {
  render(<LayersView />, document.body);
  const signIn = Promise.withResolvers<string>();
  const signedIn = underMask(() => signIn.promise);
  expect(
    await underMask(() => Promise.reject(new Error('Gone')), { what: 'Loading', text: 'No luck' }),
  ).toBeUndefined();
  await expect(underMask(() => Promise.reject(new Error('Gone')))).rejects.toThrow('Gone');
  await expect.poll(() => document.querySelector('.messageBox__message')?.textContent).toBe('No luck');
  // Both failures have released their own holds; the sign-in's is left.
  expect(masked.value).toBe(true);

  signIn.resolve('Ida');
  expect([await signedIn, masked.value]).toEqual(['Ida', false]);
});

it('gives up on forgotten work, whose late end lifts no other mask', async () => {
  vi.useFakeTimers();
  const forgotten = Promise.withResolvers<void>();
  const ended = underMask(() => forgotten.promise);
  vi.advanceTimersByTime(30_000);
  expect(masked.value).toBe(false);

  // Taken before the forgotten work ends, so that its late release meets a mask that isn't its
  // own.
  underMask(() => new Promise(() => {}));
  forgotten.resolve();
  await ended;
  expect(masked.value).toBe(true);
});
