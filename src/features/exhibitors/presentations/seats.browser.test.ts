/*
 * Checks the counting of free seats with a mocked read of the participants and fake timers. The
 * counts and the number of watchers live in the module and outlast a test, so each test stops what
 * it has started.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import type { MobileAppConfiguration } from '../../../core/records';
import { browserShell } from '../../../shell/browserShell';
import { useShell } from '../../../shell/shell';
import { type Participant, readParticipants } from './PresentationTables';
import { followSeats, isFull, onParticipantUpdated, seatsLeft } from './seats';

vi.mock('./PresentationTables', () => ({ readParticipants: vi.fn() }));

const person = (PartitionKey: string, role = {}): Participant => ({ PartitionKey, RowKey: 'x', ...role });
const read = vi.mocked(readParticipants);
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

beforeEach(() => {
  vi.useFakeTimers();
  useShell(browserShell);
});
afterEach(() => void vi.useRealTimers());

it('counts the audience while somebody looks, and a burst of news once', async () => {
  // Nobody is watching yet, so the news is dropped. Five seconds are enough, as news is gathered
  // for at most 2.5.
  onParticipantUpdated('bench');
  await pass(5);
  expect([read.mock.calls.length, seatsLeft('bench')]).toEqual([0, undefined]);

  // Host and presenter take no seat. The bench has 41 listeners for 40 seats, which gives 0 and
  // not -1; the tree has one, which leaves 39.
  read.mockResolvedValue([
    person('bench', { IsHost: true }),
    person('bench', { IsPresenter: true }),
    ...Array(41).fill(person('bench')),
    person('tree'),
  ]);
  const stop = followSeats();
  await pass(0);
  expect(['bench', 'tree', 'lamp'].map(seatsLeft)).toEqual([0, 39, 40]);

  read.mockClear().mockResolvedValue([]);
  // The same news three times is one entry, so only the tree is read. Tree and lamp together,
  // further down, lead to a count of all, asked for without an id.
  for (const id of ['tree', 'tree', 'tree']) onParticipantUpdated(id);
  await pass(5);
  onParticipantUpdated('tree');
  onParticipantUpdated('lamp');
  await pass(5);
  expect(read.mock.calls).toEqual([['tree'], [undefined]]);

  vi.spyOn(console, 'error').mockImplementation(() => {});
  read.mockRejectedValue(new Error('No answer'));
  await pass(60);
  // The last good count found nobody, and the failed one leaves that standing.
  expect(seatsLeft('bench')).toBe(40);
  stop();
  await pass(60);
  expect(vi.getTimerCount()).toBe(0);
});

it('lets the attendee back to their own seat when all are taken', async () => {
  setAppConfiguration({ UserDetails: { Id: 'ida' } } as MobileAppConfiguration);
  const own = { ...person('bench'), RowKey: 'ida' };
  // 39 others and the attendee fill the bench, which stays open to them; 40 others close the tree.
  read.mockResolvedValue([...Array(39).fill(person('bench')), own, ...Array(40).fill(person('tree'))]);
  const stop = followSeats();
  await pass(0);
  expect(['bench', 'tree'].map((id) => [seatsLeft(id), isFull(id)])).toEqual([
    [0, false],
    [0, true],
  ]);
  stop();
});
