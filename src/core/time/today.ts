import { computed } from '@preact/signals';
import { attendeeClock } from './DateHelper';
import { nowInSteps } from './now';
import { getServerInstant } from './TimeProvider';
import { formatClock } from './wallClock';

const clock = () => attendeeClock(getServerInstant());

const day = computed(() => {
  nowInSteps();
  return formatClock(clock(), 'YYYY-MM-DD');
});

/** What the attendee's calendar shows. What is drawn or computed with it is drawn or computed anew on the next day. */
export function today() {
  day.value; // Only to follow it: what it holds may be from when it was last followed.
  return clock();
}
