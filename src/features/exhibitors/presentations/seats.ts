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

/** Who sits there, by presentation; null while nobody has been counted. */
const audiences = signal<ReadonlyMap<string, readonly string[]> | null>(null);

/**
 * Undefined until they have been counted. A count that fails leaves the last one. Whoever was let in stays, so more people
 * may be there than seats.
 */
export const seatsLeft = (presentationId: string) =>
  audiences.value ? Math.max(0, ROOM_CAPACITY - (audiences.value.get(presentationId) ?? []).length) : undefined;

/** As far as it has been counted. */
export const isFull = (presentationId: string) => isTakenByOthers(audiences.value?.get(presentationId));

/** Just before joining: the count on screen may be a minute old. */
export const hasFilledUp = async (presentationId: string) =>
  isTakenByOthers(audiencesOf(await readParticipants(presentationId)).get(presentationId));

/** The attendee's own seat is theirs to come back to, after a crash or from another device. */
const isTakenByOthers = (audience: readonly string[] = []) =>
  audience.filter((contactId) => contactId !== getMyContactId()).length >= ROOM_CAPACITY;

function audiencesOf(participants: readonly Participant[]) {
  const found = new Map<string, string[]>();
  for (const { PartitionKey, RowKey, IsPresenter, IsHost } of participants) {
    if (!IsPresenter && !IsHost) found.set(PartitionKey, [...(found.get(PartitionKey) ?? []), RowKey]);
  }
  return found;
}

/** The one presentation to count anew, or null for all. Undefined while nothing has changed. */
let changed: string | null | undefined;

const counting = new CatchUp(async () => {
  const before = audiences.peek();
  const only = before && changed;
  changed = undefined;
  const counted = audiencesOf(await readParticipants(only || undefined));
  audiences.value = only ? new Map(before).set(only, counted.get(only) ?? []) : counted;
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
