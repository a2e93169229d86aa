import { afterPaint } from './afterPaint';

/** How much of the coming frame is used up, for those who can spread their drawing over several. */

let began: number | null = null;

/** Before drawing. The clock runs until the frame has been painted. */
export function start() {
  if (began !== null) return;
  began = performance.now();
  afterPaint(() => {
    began = null;
  });
}

export const spentMs = () => (began === null ? 0 : performance.now() - began);
