import { signal } from '@preact/signals';
import type { AgendaItemAccess } from '../../core/records';
import { recallList, remember } from '../../core/remember';
import { isSameId } from '../../data/programme/programme';

/** Where the signed-in attendee has checked in and out, and where they may not enter. */

const KEY = 'agendaaccessoffline';

const read = () => recallList<AgendaItemAccess>(KEY);
const records = signal<readonly AgendaItemAccess[]>(read());
/** False while the storage is full, and so knows less than this window. */
let isKept = true;

export const getAccesses = () => records.value;

/** Components that call this while drawing follow the record. */
export const getAccessDataFromStore = (agendaItemId: string | null | undefined) =>
  records.value.find((record) => isSameId(agendaItemId, record.AgendaItemId));

/** A scan or the platform's confirmation of it says nothing about the right to enter. */
export function updateAccessDetails(AgendaItemId: string, HasCheckedIn: boolean, HasCheckedOut: boolean) {
  merge([{ AgendaItemId, HasCheckedIn, HasCheckedOut }], true);
}

export function markScan(id: string, isCheckIn: boolean) {
  updateAccessDetails(id, isCheckIn || Boolean(getAccessDataFromStore(id)?.HasCheckedIn), !isCheckIn);
}

/**
 * Takes over what the platform knows. At a sign-in the device may know better, from scans that still wait; a refresh
 * that the attendee asked for overwrites.
 */
export function syncContactAgendaItemAccess(accesses: readonly AgendaItemAccess[] = [], overwrite = false) {
  merge(accesses, overwrite);
}

function merge(changes: readonly AgendaItemAccess[], overwrite: boolean) {
  const merged = isKept ? read() : [...records.peek()]; // another window may have written
  for (const change of changes) {
    const known = merged.findIndex(({ AgendaItemId }) => isSameId(AgendaItemId, change.AgendaItemId));
    if (known < 0) merged.push(change);
    else if (overwrite) merged[known] = { ...merged[known], ...change };
  }
  records.value = merged;
  isKept = remember(KEY, JSON.stringify(merged));
}
