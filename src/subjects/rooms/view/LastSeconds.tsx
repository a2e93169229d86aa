/*
 * Covers a connected room with the number of seconds left, once the owner's secondsLeft comes into
 * range.
 */
import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { CountdownCover } from '../../../ui/pieces/CountdownCover';
import type { Room } from '../Room';
import { LAST_SECONDS } from '../RoomSettings';

export function LastSeconds({ room }: { room: Room }) {
  const left = room.phase.value === 'connected' ? room.roomSettings.secondsLeft?.() : undefined;
  // Both ends count: 10 and 0 are shown, 11 and -1 are not.
  if (left === undefined || left < 0 || left > LAST_SECONDS) return null;
  return (
    <>
      <Announcement seconds={left} />
      <CountdownCover number={left} />
    </>
  );
}

/** Is said once, and not anew every second. */
function Announcement({ seconds }: { seconds: number }) {
  // Keeps the number of the first drawing: begun at 10, the text still says 10 when 7 are left.
  const [first] = useState(seconds);
  const text = getMessage('RoomClosesIn', 'This room closes in {0} seconds');
  return (
    <p class="onlyReadAloud" role="alert">
      {text.replace('{0}', String(first))}
    </p>
  );
}
