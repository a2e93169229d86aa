/*
 * Checks in which minutes joining and leaving a broadcast are reported, and that a delayed report
 * isn't sent for another attendee. Requests are replaced by a mock and time is faked, so the
 * random delay passes at once.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { getUserDetails } from '../../../core/attendee';
import { get } from '../../../data/rest';
import { Attendance } from './Attendance';

vi.mock('../../../data/rest', () => ({ get: vi.fn(async () => {}) }));
// With spy, the real functions go on working until a test overrides one.
vi.mock('../../../core/attendee', { spy: true });
afterEach(() => vi.useRealTimers());

const START = Date.parse('2030-05-14T10:00:00Z');
const ITEM = { Id: 's', StartDateTimeUtc: '2030-05-14T10:00:00+00:00', EndDateTimeUtc: '2030-05-14T11:00:00+00:00' };

// The limits themselves don't count: joining at exactly 0 or 5 minutes reports nothing, nor does
// leaving at 55 or 61. Without a scan-in there is no scan-out, and repeats are ignored.
test.each<[joins: number[], leaves: number[], reported: string[]]>([
  [
    [-1, 0.1, 2],
    [60.1, 60.2],
    ['Scanin', 'Scanout'],
  ],
  [[0], [60], []],
  [[5], [60], []],
  [[4], [55], ['Scanin']],
  [[4], [61], ['Scanin']],
])('joining in the minutes %j and leaving in %j is reported as %j', async (joins, leaves, reported) => {
  vi.useFakeTimers();
  vi.mocked(get).mockClear();
  const attendance = new Attendance();
  for (const minute of [...joins, ...leaves]) {
    vi.setSystemTime(START + minute * 60_000);
    if (joins.includes(minute)) attendance.scanIn(ITEM);
    else attendance.scanOut(ITEM);
    // The delay of a report is below 180,000 ms, so it has been sent before the next step.
    await vi.advanceTimersByTimeAsync(180_000);
  }
  const requests = vi.mocked(get).mock.calls.map(([action, parameters]) => [action, parameters]);
  expect(requests).toEqual(reported.map((way) => [`Component/${way}Session`, { agendaItemId: 's' }]));
});

test('a scan that is still waiting is not sent in the name of the device’s next attendee', async () => {
  vi.useFakeTimers({ now: START + 1000 });
  vi.mocked(get).mockClear();
  vi.mocked(getUserDetails).mockReturnValue({ Id: 'ida', SessionId: 'hers' });
  new Attendance().scanIn(ITEM);
  // The device changes hands while the report is still waiting for its timer.
  vi.mocked(getUserDetails).mockReturnValue({ Id: 'mateo', SessionId: 'his' });
  await vi.advanceTimersByTimeAsync(180_000);
  expect(get).not.toHaveBeenCalled();
});
