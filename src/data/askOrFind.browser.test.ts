/*
 * Plays through what `askOrFind` makes of a request that fails: rethrow the failure, or answer
 * with what `find` reads. The outcome hangs on the kind of failure and on the connection state,
 * which all tests share and some change by hand.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { platformAnswered, platformIsSilent } from '../core/offline/connection';
import { askOrFind, isUnsettled } from './askOrFind';
import { RestFailure } from './rest';

const lost = new RestFailure('No connection', null, false);
const refused = new RestFailure('Forbidden', 403, false);

// Starting offline, `askOrFind` would rethrow without ever calling `find`.
beforeEach(platformAnswered);

it.each<[string, RestFailure, found: string | undefined, outcome: unknown]>([
  ['has worked where the platform holds it', lost, 'done', 'done'],
  ['has failed where it doesn’t', lost, undefined, lost],
  ['has failed where the platform refuses', refused, 'done', refused],
])('what got no reply %s', async (_, failure, found, outcome) => {
  const asking = askOrFind(
    () => Promise.reject(failure),
    async () => found,
  );
  expect(await asking.catch((error) => error)).toBe(outcome);
});

it.each([
  ['may have worked where the platform can’t be asked', () => Promise.reject(lost), true],
  ['has failed where the platform doesn’t hold it', async () => undefined, false],
])('what got no reply %s', async (_, find, isOpen) => {
  // A new object for each case, because unsettled failures are remembered by identity: a shared
  // one would stay marked.
  const failure = new RestFailure('No connection', null, false);
  await expect(askOrFind(() => Promise.reject(failure), find)).rejects.toBe(failure);
  expect(isUnsettled(failure)).toBe(isOpen);
});

it('waits for the network that took the reply away, but not for one that was away before', async () => {
  const find = vi.fn().mockRejectedValueOnce(lost).mockResolvedValue('done');
  const asking = askOrFind(async () => {
    // Goes silent only after `askOrFind` has noted that it began online, so the failed `find`
    // waits for the network.
    platformIsSilent();
    throw lost;
  }, find);
  await expect.poll(() => find.mock.calls.length).toBe(1);
  // This one begins offline, so `find` keeps its single call.
  await expect(askOrFind(() => Promise.reject(lost), find)).rejects.toBe(lost);
  expect(find).toHaveBeenCalledTimes(1);
  platformAnswered();
  expect(await asking).toBe('done');
});
