import { batch, signal } from '@preact/signals';
import { Room } from './Room';
import type { RoomSettings } from './RoomSettings';

/** The app is in one video room at a time. Whoever opens it holds it. */

const latest = signal<Room | null>(null);

/** Over whatever is on screen. A room that is open is hung up first, as by its End button. */
export function openRoom(settings: RoomSettings): Room {
  // One batch: whoever waits until no room is open has none to begin between the two.
  return batch(() => {
    // An owner who is told may open another room at once.
    for (let open = getRoom(); open; open = getRoom()) open.hangUp();
    const room = new Room(settings);
    latest.value = room;
    return room;
  });
}

/** Components that call this while drawing follow it. */
export const getRoom = () => (latest.value?.phase.value === 'closed' ? null : latest.value);

/** For the room's owner. Does nothing when the room has ended, whichever is open by now. */
export const removeRoom = (room: Room | null | undefined) => room?.dispose();
