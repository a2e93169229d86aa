import { signal } from '@preact/signals';
import { getMyContactId } from '../../../core/attendee';
import { CatchUp } from '../../../core/hub/CatchUp';
import { repeat } from '../../../core/waiting/repeat';
import { Gathering } from './Gathering';
import { type Participant, readParticipants } from './PresentationTables';

/** The free seats of the live presentations. They are counted while a list of these is on screen. */

const ROOM_CAPACITY = 40;
/** Who has closed a laptop tells nobody. */
const RECOUNT_MS = 60_000;

/** By presentation, as far as it has an audience; null while nothing has been counted. */
const taken = signal<ReadonlyMap<string, number> | null>(null);

/** Undefined until they have been counted. A count that fails leaves the last one. */
export const seatsLeft = (presentationId: string) =>
  taken.value ? ROOM_CAPACITY - (taken.value.get(presentationId) ?? 0) : undefined;

/** Below the capacity there may be nobody, and above it more: whoever was let in stays. */
export function countAudience(participants: readonly Participant[]) {
  const counts = new Map<string, number>();
  for (const { PartitionKey, IsPresenter, IsHost } of participants) {
    if (!IsPresenter && !IsHost) counts.set(PartitionKey, (counts.get(PartitionKey) ?? 0) + 1);
  }
  return counts;
}

/** The one presentation to count anew, or null for all. Undefined while nothing has changed. */
let changed: string | null | undefined;

const counting = new CatchUp(async () => {
  const before = taken.peek();
  const only = before && changed;
  changed = undefined;
  const counts = countAudience(await readParticipants(only || undefined));
  taken.value = only ? new Map(before).set(only, counts.get(only) ?? 0) : counts;
});

const comings = new Gathering<string | null>(([first, ...others]) => {
  if (watchers === 0) return;
  changed = changed === undefined && others.length === 0 ? first : null;
  counting.run();
});

/** Somebody has come to this presentation, or left it; null where that may have been missed. */
export const onParticipantUpdated = (presentationId: string | null) => comings.add(presentationId);

let watchers = 0;

/** Returns the function that ends the counting. */
export function followSeats() {
  watchers += 1;
  const stop = repeat('Counting seats', RECOUNT_MS, () => {
    changed = null;
    return counting.run();
  });
  return () => {
    watchers -= 1;
    stop();
  };
}

/** Just before joining: the count on screen may be a minute old. Whoever comes back to their own seat finds it free. */
export async function isFull(presentationId: string) {
  const others = (await readParticipants(presentationId)).filter(({ RowKey }) => RowKey !== getMyContactId());
  return (countAudience(others).get(presentationId) ?? 0) >= ROOM_CAPACITY;
}
