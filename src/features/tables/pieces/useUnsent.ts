import { useSignal } from '@preact/signals';
import { useLayoutEffect } from 'preact/hooks';
import { followDraft, keepDraft, mayDiscardDraft } from '../../../data/drafts';
import type { Outcome } from '../TableAllocationHelper';

/** What is typed on a page of this feature, until the platform has it. `first` is what stands there by itself. */
export function useUnsent<Value extends string | object>(about: string, first: Value) {
  const typed = useSignal(first);
  useLayoutEffect(
    () =>
      followDraft<{ typed: Value }>(about, {
        current: () => (typed.value === first ? null : { typed: typed.value }),
        restore(kept) {
          if (typed.peek() === first) typed.value = kept.typed;
        },
      }),
    [about],
  );
  return {
    typed,
    /** `isNeeded`: there is still somebody to send it to. */
    mayLeave: (isNeeded: boolean) => mayDiscardDraft(about, isNeeded && typed.peek() !== first),
    async send(request: () => Promise<Outcome>) {
      const outcome = await request();
      if (outcome === 'done') keepDraft(about, null);
      return outcome;
    },
  };
}

export type Unsent<Value extends string | object> = ReturnType<typeof useUnsent<Value>>;
