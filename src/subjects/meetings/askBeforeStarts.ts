import { computed, effect, untracked } from '@preact/signals';
import { currentTimeIsBetweenWithAdjustment } from '../../core/time/DateHelper';
import type { UtcText } from '../../data/records/record';

interface Plan {
  start: UtcText | null | undefined;
  end: UtcText | null | undefined;
  isAgreed: boolean;
}

/** In minutes. Those who meet at the same time don't all ask in the same second. */
const LEAD = 0.25 + Math.random() / 2;

const isInDoubt = ({ start, end, isAgreed }: Plan) =>
  currentTimeIsBetweenWithAdjustment(start, isAgreed ? start : end, -LEAD);

/** Many a request is accepted at the last moment. */
const hasBegun = ({ start, end }: Plan) => currentTimeIsBetweenWithAdjustment(start, end, LEAD);

/**
 * Nobody may have told this device that a request was accepted, or a meeting moved: it asks before each begins, and once
 * more just after the beginning of one that still waits for its answer.
 */
export function askBeforeStarts(plans: () => readonly Plan[], ask: () => Promise<unknown>) {
  const doubtful = computed(() => {
    const starts = plans().filter(isInDoubt);
    return starts.map((plan) => `${plan.start} ${hasBegun(plan)}`).join();
  });
  effect(() => {
    if (doubtful.value) untracked(ask);
  });
}
