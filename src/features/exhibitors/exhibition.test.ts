/*
 * Checks at fixed moments whether an exhibition counts as open, including the short gap between
 * two of them.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { hasCurrentVirtualExhibition } from './exhibition';

const at = (time: string) => `2030-05-14T${time}:00+00:00`;
const between = (...times: [string, string][]) => ({
  Id: '',
  Type: '',
  Heading: '',
  VirtualExhibitions: times.map(([start, end]) => ({ StartDateTimeUtc: at(start), EndDateTimeUtc: at(end) })),
});

afterEach(() => vi.useRealTimers());

// The end itself is already outside. At 10:00:30 the gap from 10:00 to 10:01 is bridged, since the
// first exhibition stretched by a minute and the second begun a minute early both cover it; a gap
// of five minutes isn't.
it.each([
  ['09:00:00', [['09:00', '10:00']], true],
  ['10:00:00', [['09:00', '10:00']], false],
  ['10:00:30', [['09:00', '10:00']], false],
  [
    '10:00:30',
    [
      ['09:00', '10:00'],
      ['10:01', '11:00'],
    ],
    true,
  ],
  [
    '10:02:00',
    [
      ['09:00', '10:00'],
      ['10:05', '11:00'],
    ],
    false,
  ],
  ['09:30:00', [], false],
] as [string, [string, string][], boolean][])(
  'at %s the stands that are open %j are open: %s',
  (now, times, expected) => {
    vi.useFakeTimers({ now: Date.parse(`2030-05-14T${now}Z`) });
    expect(hasCurrentVirtualExhibition(between(...times))).toBe(expected);
  },
);
