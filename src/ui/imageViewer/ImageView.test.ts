/*
 * Drives an ImageView through its own methods and through Fingers, and reads the scale and offset
 * it ends at. A fresh pair is made before each test, with a picture of 2000 by 1000 fitted into
 * the frame. Times are plain numbers handed to Fingers, so no test waits.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { Fingers } from './Fingers';
import { ImageView } from './ImageView';

const FRAME = { width: 400, height: 600 };
/**
 * 400 / 2000 = 0.2 makes the picture 200 high, which leaves (600 - 200) / 2 = 200 above it.
 */
const FITTED = { scale: 0.2, x: 0, y: 200 };

let view: ImageView;
let fingers: Fingers;

beforeEach(() => {
  view = new ImageView();
  fingers = new Fingers(view);
  view.fit(FRAME, { width: 2000, height: 1000 });
});

it.each([
  [{ width: 2000, height: 1000 }, FITTED],
  [
    { width: 100, height: 50 },
    { scale: 4, x: 0, y: 200 },
  ],
  [
    { width: 400, height: 1200 },
    { scale: 0.5, x: 100, y: 0 },
  ],
])('fits a picture of %o into the middle', (image, place) => {
  view.fit(FRAME, image);
  expect(view.place.value).toEqual(place);
});

it('zooms with its buttons from the whole picture to four times its size and back', () => {
  let steps = 0;
  for (; !view.isLargest; steps++) view.step(1);
  expect(view.place.value.scale).toBeCloseTo(0.8);
  for (; steps > 0; steps--) view.step(-1);
  expect(view.isZoomed).toBe(false);
  expect(view.place.value).toEqual(FITTED);
});

it('zooms a very large drawing until it can be read', () => {
  view.fit(FRAME, { width: 4000, height: 1000 }, 1);
  view.toggle({ x: 0, y: 300 });
  expect(view.place.value.scale).toBe(1);
  for (let step = 0; step < 8; step++) view.step(-1);
  expect(view.isZoomed).toBe(false);
});

function tap(x: number, y: number, time: number) {
  fingers.put(1, { x, y }, time);
  fingers.lift(1, time + 50);
}

describe('a double tap', () => {
  it('zooms in about the tapped point and out again', () => {
    tap(100, 300, 0);
    tap(100, 300, 200);
    // The tapped point lies at 500, 500 in the picture; at four times 0.2 it stands 400 from the
    // corner: 100 - 400 = -300 and 300 - 400 = -100.
    expect(view.place.value).toEqual({ scale: 0.8, x: -300, y: -100 });
    tap(100, 300, 1000);
    tap(100, 300, 1200);
    expect(view.place.value).toEqual(FITTED);
  });

  // Lifts 1000 ms apart miss the limit of 300; taps 270 pixels apart exceed the 12 allowed.
  it.each([
    ['too slow', 300, 300, 1000],
    ['too far apart', 30, 300, 200],
  ])('does nothing when the taps are %s', (_, x, y, time) => {
    tap(300, 300, 0);
    tap(x, y, time);
    expect(view.place.value).toEqual(FITTED);
  });
});

/** Two fingers around the middle of the frame, first `from` and then `to` pixels apart. */
function pinch(from: number, to: number) {
  const at = (distance: number) => [200 - distance / 2, 200 + distance / 2].map((x) => ({ x, y: 300 }));
  at(from).forEach((point, id) => {
    fingers.put(id, point, 0);
  });
  at(to).forEach((point, id) => {
    fingers.move(id, point, 100);
  });
}

describe('a pinch', () => {
  it('ends at four times the fitted size, around what lay between the fingers, however soon they are lifted', () => {
    pinch(20, 380);
    expect(view.place.value.scale).toBeCloseTo(0.8);
    // This is only 10 ms after the last move, but moves with two fingers down leave the speed at
    // zero, so nothing glides.
    fingers.lift(0, 110);
    fingers.lift(1, 110);
    expect(view.place.value.x).toBeCloseTo(-600);
    expect(view.place.value.y).toBeCloseTo(-100);
  });

  it('springs back when it has made the picture smaller than its frame', () => {
    pinch(380, 20);
    expect(view.place.value.scale).toBeCloseTo(0.1);
    fingers.lift(0, 500);
    fingers.lift(1, 500);
    expect(view.place.value).toEqual(FITTED);
  });
});

it('leaves no gap beside a picture that is thrown', () => {
  pinch(100, 200);
  fingers.lift(0, 200);
  fingers.lift(1, 200);
  fingers.put(1, { x: 100, y: 300 }, 1000);
  fingers.move(1, { x: 300, y: 500 }, 1010);
  // 200 pixels in 10 ms would glide on for 20 * 250 = 5000, yet the picture, now 800 by 400, ends
  // at the frame's left edge and midway down.
  fingers.lift(1, 1020);
  expect(view.place.value).toEqual({ scale: 0.4, x: 0, y: 100 });
});
