import { computed, effect, untracked } from '@preact/signals';

/** Something that is done for as long as a condition holds. The condition follows the signals that it reads. */
export interface Duty {
  while(): boolean;
  /** Called whenever the condition begins to hold. A function that it returns is called when it no longer does. */
  run(): unknown;
}

/** Returns the function that ends the duty for good. */
export function carryOut(duty: Duty) {
  const holds = computed(duty.while);
  return effect(() => {
    const end = holds.value && untracked(duty.run);
    return () => typeof end === 'function' && end();
  });
}

/** Like `computed`, for a record of plain values: an equal one is no change. */
export function computedAlike<Value extends object>(compute: () => Value) {
  let last: Value | undefined;
  return computed(() => {
    const next = compute();
    if (last === undefined || JSON.stringify(last) !== JSON.stringify(next)) last = next;
    return last;
  });
}
