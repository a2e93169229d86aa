import { afterPaint } from './afterPaint';

/** How much of the coming frame is used up, for those who can spread their drawing over several. */

let began: number | null = null;

function stop() {
  began = null;
}

/** Before drawing. The clock runs until the frame has been painted. */
export function start() {
  if (began !== null) return;
  began = performance.now();
  afterPaint(stop);
}

/** Like `afterPaint`, for work that draws: lines get what it leaves of the frame. */
export function startAfterPaint(work: () => void) {
  return afterPaint(() => {
    start();
    work();
  });
}

/** Goes on in the next frame. A clock that is started in there would by itself run until the one after has ended. */
export function nextFrame() {
  afterPaint(stop);
  return new Promise((resolve) => requestAnimationFrame(resolve));
}

/** Goes on in the next frame, to which no lines are added. */
export function takeNextFrame() {
  start();
  return nextFrame();
}

export const spentMs = () => (began === null ? 0 : performance.now() - began);
