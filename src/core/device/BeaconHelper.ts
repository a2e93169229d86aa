import { signal } from '@preact/signals';
import type { Beacon } from '../../shell/Device';
import { shell } from '../../shell/shell';
import { loggedIn } from '../attendee';
import { logFailure } from '../log';

/**
 * Looks for radio beacons nearby. A phone does so for one screen at a time, the latest that asked; other devices
 * hear none.
 */

let latest: (() => void) | undefined;
let lastChange = Promise.resolve();

/** The phone's owner doesn't let the app use Bluetooth, or the phone can't. */
export const areBeaconsRefused = signal(false);

/**
 * `onFound` is told the identifier again and again while a beacon is near. Returns the function that stops looking.
 */
export function rangeBeacons(beacons: Beacon[], onFound: (identifier: string) => void): () => void {
  if (!shell.beacons || !loggedIn()) return () => {};
  const look = () => change(beacons, (identifier) => latest === look && onFound(identifier));
  latest = look;
  look();
  return () => {
    if (latest !== look) return;
    latest = undefined;
    change([], () => {});
  };
}

/** Asks once more for what was refused. */
export const lookAgain = () => latest?.();

/** Each change waits for the one before: a slow start could otherwise end after its stop, and go on. */
function change(beacons: Beacon[], onFound: (identifier: string) => void) {
  lastChange = lastChange.then(async () => {
    try {
      await shell.beacons?.range(beacons, onFound);
      areBeaconsRefused.value = false;
    } catch (error) {
      logFailure('Looking for beacons', error);
      areBeaconsRefused.value = true;
    }
  });
}
