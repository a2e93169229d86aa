import { signal } from '@preact/signals';
import { connectionLost, connectionRegained } from '../moments';

/** True while the attendee is told that there is no network. */
export const offline = signal(false);

export function lostConnection() {
  offline.value = true;
  return connectionLost.reach();
}

export function regainedConnection() {
  offline.value = false;
  return connectionRegained.reach();
}
