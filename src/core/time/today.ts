import { computed } from '@preact/signals';
import { getCurrentEventTime } from './eventTime';
import { deviceNow } from './now';
import { deviceClock, formatClock, type WallClock } from './wallClock';

/** What calendars show. What is drawn or computed with one of these is drawn or computed anew on the next day. */

export const todayOnDevice = followedByDay(() => deviceClock(Date.now()));
export const todayAtEvent = followedByDay(getCurrentEventTime);

function followedByDay(clock: () => WallClock | null) {
  const day = computed(() => {
    deviceNow();
    return formatClock(clock(), 'YYYY-MM-DD');
  });
  return () => {
    day.value; // Only to follow it: what it holds may be from when it was last followed.
    return clock();
  };
}
