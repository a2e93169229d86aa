import { browserShell } from './browserShell';
import type { Device } from './Device';

/** The device in use. */
export let shell: Device = browserShell;

export function useShell(device: Device) {
  shell = device;
}
