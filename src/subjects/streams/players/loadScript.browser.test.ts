/*
 * Checks that loadScript forgets a script that timed out, so that a second call adds a new one.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { loadScript } from './loadScript';

test('a script that never answers is given up, and asked for again', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const address = 'data:text/javascript,';
  // Swallows the first append only: neither load nor error fires, and the timeout decides.
  vi.spyOn(document.body, 'append').mockImplementationOnce(() => {});
  const hanging = loadScript(address);
  vi.runAllTimers();
  await expect(hanging).rejects.toThrow('did not load');
  await loadScript(address);
});
