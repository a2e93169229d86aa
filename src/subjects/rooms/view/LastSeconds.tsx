import { CountdownCover } from '../../../ui/pieces/CountdownCover';
import type { Room } from '../Room';
import { LAST_SECONDS } from '../RoomSettings';

export function LastSeconds({ room }: { room: Room }) {
  const left = room.phase.value === 'connected' ? room.roomSettings.secondsLeft?.() : undefined;
  return left !== undefined && left >= 0 && left <= LAST_SECONDS ? <CountdownCover number={left} /> : null;
}
