/*
 * Pins two sets of rules with worked numbers: who gets a feed, and how large its panel is and
 * where it may lie.
 */
import { expect, it } from 'vitest';
import { checkSession, stateOf } from './LiveFeedState';
import { areaOf, carriedOver, clamped, type PanelSize } from './panel/geometry';

// The three results are for an attendee in no session, in '7' and in '8'. The id 7 matches as a
// number too, and no list of sessions lets nobody in.
it.each([
  ['allAttendees', undefined, [true, true, true]],
  ['availableAttendees', ['7'], [true, false, false]],
  ['sessions', [7], [false, true, false]],
  ['sessions', null, [false, false, false]],
  ['presenters', ['7'], [false, false, false]],
])('a feed for %s with the sessions %s', (liveFeedOption, sessionIds, expected) => {
  const state = stateOf({ liveFeedOption, sessionIds });
  expect([null, '7', '8'].map((joined) => checkSession(state, joined))).toEqual(expected);
});

const PHONE = { width: 400, height: 800 };
const TURNED = { width: 800, height: 400 };
const SIZES: PanelSize[] = ['minimized', 'normal', 'maximized'];

it('takes its share of a phone, and stays small on a wide window', () => {
  const widthsIn = (window: typeof PHONE) => SIZES.map((size) => areaOf(size, window).width);
  // The phone's 400 pixels are shared out as 0.3, 0.8 and 1. At 1600 the first two are shares of
  // 600 instead.
  expect(widthsIn(PHONE)).toEqual([120, 320, 400]);
  expect(widthsIn({ width: 1600, height: 1200 })).toEqual([180, 480, 1600]);
});

it.each([PHONE, TURNED, { width: 1600, height: 200 }])('lies wholly inside %o wherever it is dropped', (window) => {
  for (const size of SIZES) {
    const { width, height } = areaOf(size, window);
    const { x, y } = clamped({ x: 5000, y: 5000 }, size, window);
    expect(x + width).toBeCloseTo(window.width);
    expect(y + height).toBeCloseTo(window.height);
    expect(clamped({ x: -50, y: -50 }, size, window)).toEqual({ x: 0, y: 0 });
  }
});

it('keeps its corner when the phone is turned', () => {
  // The normal panel is 320 wide on the phone, which leaves 80 to the right; turned, it is 480
  // wide and leaves 320.
  expect(carriedOver({ x: 80, y: 0 }, 'normal', PHONE, TURNED)).toEqual({ x: 320, y: 0 });
  expect(carriedOver({ x: 0, y: 100 }, 'normal', TURNED, PHONE)).toEqual({ x: 0, y: 590 });
});
