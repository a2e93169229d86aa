/*
 * Takes `isOnline` through one continuous story of network and platform failures, on fake timers
 * and a fake shell. It also counts how often `connectionRegained` is reached, which happens only
 * on a change from offline to online.
 */
import { expect, it, vi } from 'vitest';
import { browserShell } from '../../shell/browserShell';
import { useShell } from '../../shell/shell';
import { connectionRegained } from '../moments';
import { doubtPlatform, isOnline, watchConnection } from './connection';

it('is offline while there is no network or no answer through it, but not for one lost request', async () => {
  vi.useFakeTimers();
  const device = { hasNetwork: true, hasPlatform: true, onChange() {} };
  // Keeping one listener is enough: `watchConnection` registers the same function for 'offline'
  // and 'online'.
  const on = (_: string, listener: () => void) => {
    device.onChange = listener;
    return () => {};
  };
  useShell({ ...browserShell, isOnline: () => device.hasNetwork, on });
  const regained = vi.fn();
  connectionRegained.fill([regained]);
  watchConnection(() => (device.hasPlatform ? Promise.resolve() : Promise.reject(new Error('Timed out'))));

  // Rows build on each other, and the count is a running total.
  const story: [change: Partial<typeof device>, then: () => void, isOnline: boolean, regained: number][] = [
    [{}, doubtPlatform, true, 0],
    [{ hasPlatform: false }, doubtPlatform, false, 0],
    [{ hasPlatform: true }, () => {}, true, 1],
    [{ hasNetwork: false }, () => device.onChange(), false, 1],
    [{ hasNetwork: true }, () => device.onChange(), true, 2],
  ];
  for (const [change, then, ...expected] of story) {
    Object.assign(device, change);
    then();
    // A silent platform is asked again after 2, 7, 17 and 47 seconds, then at 77. The third row
    // therefore recovers 17 seconds into its own minute, without any trigger.
    await vi.advanceTimersByTimeAsync(60_000);
    expect([isOnline(), regained.mock.calls.length]).toEqual(expected);
  }
});
