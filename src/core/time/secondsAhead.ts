import { instantOf } from './wallClock';

/**
 * Whole seconds that the server's clock is ahead of the device's, when a question asked at `askedAt` is answered now.
 * A slow answer doesn't tell when it was written: what was known before holds unless it can't be true.
 */
export function secondsAhead(serverUtc: string | undefined, askedAt: number, known = 0) {
  const aheadOf = (instant: number) => Math.trunc((instantOf(serverUtc) - instant) / 1000);
  const [least, most] = [aheadOf(Date.now()), aheadOf(askedAt)];
  return Number.isNaN(least) || (least <= known && known <= most) ? known : least;
}
