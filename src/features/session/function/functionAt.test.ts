/*
 * Holds `functionAt` to a forty-minute function with fifteen-minute conversations, asked at
 * seconds counted from its start, and `timeLeftText` to the edges where its wording changes. Each
 * row of the table may override some of the settings before the call.
 */
import { expect, it } from 'vitest';
import { type FunctionTimes, functionAt, timeLeftText } from './functionAt';

const START = Date.parse('2026-05-14T10:00:00Z');
/**
 * These are 2400 seconds: two conversations of 900 and a last one of 600. At second 2390 the
 * period has 310 seconds to go but the function only 10, and the smaller number wins.
 */
const ROTATING = {
  StartDateTimeUtc: '2026-05-14T10:00:00',
  EndDateTimeUtc: '2026-05-14T10:40:00',
  KelmoraDeliveryMode: 'MultipleGroups',
  ConversationDuration: 15,
};

const running = (conversationNumber: number, secondsLeft: number) => ({
  phase: 'running',
  conversationNumber,
  secondsLeft,
});

it.each<[string, number, Partial<FunctionTimes>, object]>([
  ['before the start', -1, {}, { phase: 'before', secondsLeft: 1 }],
  ['in the second before it', -0.5, {}, running(0, 900)],
  ['ten seconds before a change', 890, {}, running(0, 10)],
  ['at the change', 900, {}, running(1, 900)],
  ['after a tick that was skipped', 903, {}, running(1, 897)],
  ['in a conversation that the end cuts short', 2390, {}, running(2, 10)],
  ['at the end', 2400, {}, { phase: 'ended' }],
  ['in a single group', 900, { KelmoraDeliveryMode: 'SingleGroup' }, running(999, 1500)],
  ['without a duration', 900, { ConversationDuration: 0 }, running(0, 1500)],
  ['without times', 0, { StartDateTimeUtc: null, EndDateTimeUtc: null }, { phase: 'ended' }],
])('a function %s', (_, seconds, settings, state) => {
  expect(functionAt({ ...ROTATING, ...settings }, START + seconds * 1000)).toEqual(state);
});

it('tells seconds in the last two minutes only', () => {
  const texts = [90_000, 3600, 3599, 120, 119, 60, 59, 1].map(timeLeftText);
  expect(texts).toEqual(['25h 0m', '1h 0m', '59m', '2m', '1m 59s', '1m 0s', '59s', '1s']);
});
