/*
 * Runs real outboxes against a delivery that records what arrives and fails on demand. Several
 * instances under one name stand for several windows, which share the stored entries and one lock.
 * The tests follow order, ownership, retries and what survives a wipe.
 */
import { beforeEach, expect, it } from 'vitest';
import { platformAnswered, platformIsSilent } from '../../core/offline/connection';
import { removeLocalData } from '../ComponentDataHelper';
import { RestFailure } from '../rest';
import { Outbox } from './Outbox';
import * as waiting from './waiting';

interface Answer {
  text: string;
  by?: string;
}

const name = 'offlineSurveyResponse';
let arrived: string[];
let failures: Record<string, Error>;

/** As a window has it in which this attendee is signed in. */
const outboxOf = (attendee = 'Ida') =>
  new Outbox<Answer>({
    name,
    isOwn: ({ by = 'Ida' }) => by === attendee,
    async deliver({ text }) {
      // The pause gives runs of two windows time to overlap if the lock didn't keep them apart.
      await new Promise((resolve) => setTimeout(resolve, 10));
      if (failures[text]) throw failures[text];
      arrived.push(text);
    },
  });

beforeEach(async () => {
  arrived = [];
  failures = {};
  platformAnswered();
  // Entries outlast a wipe of the local data, so they are removed by key here.
  for (const key of await waiting.keysOf(name)) await waiting.remove(key);
});

it('keeps entries through a wipe, and sends each once, in order, for its owner only', async () => {
  platformIsSilent();
  localStorage.setItem(`${name}-1700000000000-a`, '{"text":"of an earlier version"}');
  // Cut-off JSON can't be delivered to anybody: it is logged and dropped, and those behind it go
  // on.
  localStorage.setItem(`${name}-1700000000001-a`, '{"text":');
  for (const entry of [{ text: 'first' }, { text: 'foreign', by: 'Mateo' }, { text: 'second' }]) {
    expect(await outboxOf().send(entry)).toBe('waiting');
  }
  await removeLocalData();

  // Both wake up when the platform answers, yet each entry may arrive once.
  const windows = [outboxOf().start(), outboxOf().start()];
  platformAnswered();
  expect(await outboxOf().send({ text: 'third' })).toBe('sent');
  expect(arrived).toEqual(['of an earlier version', 'first', 'second', 'third']);

  windows.push(outboxOf('Mateo').start());
  await expect.poll(() => waiting.keysOf(name)).toEqual([]);
  expect(arrived.slice(4)).toEqual(['foreign']);
  for (const close of windows) close();
});

it('keeps their order when the device’s clock is set back, also by the next run', async () => {
  platformIsSilent();
  // This key lies an hour ahead of the clock, so new entries must still be placed behind it.
  const inAnHour = Date.now() + 3_600_000;
  localStorage.setItem(`${name}-${inAnHour}-a`, '{"text":"first"}');
  for (const text of ['second', 'third']) await outboxOf().send({ text });
  platformAnswered();
  await outboxOf().sendWaiting();
  expect(arrived).toEqual(['first', 'second', 'third']);
});

// A missing answer holds the line every time. A 500 holds it for two refusals: sending `first` and
// `second` uses these up, and at the third `first` is passed over, so `third` is sent. A TypeError
// is no RestFailure and holds back nothing but its own entry.
it.each([
  ['gets no answer', new RestFailure('No connection', null, false), 'waiting waiting waiting'],
  ['is refused again and again', new RestFailure('Server error', 500, false), 'waiting waiting sent'],
  ['can’t be sent at all', new TypeError('Not a text'), 'waiting sent sent'],
])('when the first entry %s', async (_, failure, states) => {
  failures = { first: failure };
  const outbox = outboxOf();
  const stop = outbox.start();
  // Queues behind the run that `start` began, so that one is over before the first entry is added.
  await navigator.locks.request(name, () => {});
  const sent = [];
  for (const text of ['first', 'second', 'third']) sent.push(await outbox.send({ text }));
  expect(sent.join(' ')).toBe(states);

  failures = {};
  await outbox.send({ text: 'last' });
  // Sorted, because `first` may arrive after entries that have passed it.
  expect(arrived.toSorted()).toEqual(['first', 'last', 'second', 'third']);
  stop();
});

it('says that the device has an entry before the platform gets it', async () => {
  await outboxOf().send({ text: 'sent' }, () => arrived.push('kept'));
  expect(arrived).toEqual(['kept', 'sent']);
});

it('brings nothing back of what was removed, not even what the database had before it refused', async () => {
  const key = await waiting.put('draft-a', 'earlier');
  // The same key now has a text in both stores, and removing it has to clear both.
  localStorage.setItem(key, 'latest');
  await waiting.remove(key);
  expect(await waiting.read(key)).toBeUndefined();
});
