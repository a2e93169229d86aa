import { computed, effect, untracked } from '@preact/signals';
import { currentTimeIsBetweenWithAdjustment } from '../../core/time/DateHelper';
import { MINUTE_MS } from '../../core/time/wallClock';
import { repeat } from '../../core/waiting/repeat';
import type { UtcText } from '../../data/records/record';

interface Plan {
  start: UtcText | null | undefined;
  end: UtcText | null | undefined;
  isAgreed: boolean;
}

/** In minutes. Those who meet at the same time don't all ask in the same second. */
const LEAD = 0.25 + Math.random() / 2;
/** A diary is long, and few accept a request for a meeting that has begun some time ago. */
const ASK_AGAIN_MS = 5 * MINUTE_MS;

const isInDoubt = ({ start, end, isAgreed }: Plan) =>
  currentTimeIsBetweenWithAdjustment(start, isAgreed ? start : end, -LEAD);

/** Many a request is accepted at the last moment. */
const hasBegun = ({ start, end }: Plan) => currentTimeIsBetweenWithAdjustment(start, end, LEAD);

/**
 * Nobody may have told this device that a request was accepted, or a meeting moved: it asks before each begins, and just
 * after the beginning and then as long as one is on that waits for its answer.
 */
export function askBeforeStarts(plans: () => readonly Plan[], ask: () => Promise<unknown>) {
  const doubtful = computed(() => {
    const starts = plans().filter(isInDoubt);
    return starts.map((plan) => `${plan.start} ${hasBegun(plan)}`).join();
  });
  effect(() => {
    if (doubtful.value) return untracked(() => repeat('Asking for meetings that begin soon', ASK_AGAIN_MS, ask));
  });
}
