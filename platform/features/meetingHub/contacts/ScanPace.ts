import { Refusal } from '../../../webServer';

const MOST_IN_A_MINUTE = 10;
const MINUTE = 60_000;

/**
 * A scan connects two without an answer, and a code can be made up from what every device knows. So nobody connects
 * with more people in this way than they could meet.
 */
export class ScanPace {
  private readonly scans = new Map<string, number[]>();

  check(contactId: string, now = Date.now()) {
    const latest = (this.scans.get(contactId) ?? []).filter((time) => now - time < MINUTE);
    if (latest.length >= MOST_IN_A_MINUTE) throw new Refusal(429, 'Nobody meets so many people in a minute.');
    this.scans.set(contactId, [...latest, now]);
  }
}
