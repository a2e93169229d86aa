import type { Beacon } from '../../shell/Device';
import { shell } from '../../shell/shell';
import { loggedIn } from '../attendee';
import { logFailure } from '../log';

/**
 * Looks for radio beacons nearby. A phone does so for one screen at a time, the latest that asked; other devices
 * hear none.
 */

let latest: object | undefined;
let lastChange = Promise.resolve();

/**
 * `onFound` is told the identifier again and again while a beacon is near. Returns the function that stops looking.
 */
export function rangeBeacons(beacons: Beacon[], onFound: (identifier: string) => void): () => void {
  if (!shell.beacons || !loggedIn()) return () => {};
  const own = {};
  latest = own;
  change(beacons, (identifier) => latest === own && onFound(identifier));
  return () => {
    if (latest !== own) return;
    latest = undefined;
    change([], () => {});
  };
}

/** Each change waits for the one before: a slow start could otherwise end after its stop, and go on. */
function change(beacons: Beacon[], onFound: (identifier: string) => void) {
  lastChange = lastChange
    .then(() => shell.beacons?.range(beacons, onFound))
    .catch((error) => logFailure('Looking for beacons', error));
}
