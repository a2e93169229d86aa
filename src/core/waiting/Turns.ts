import { computed, signal } from '@preact/signals';

/** Answers arrive in any order. Of those to one question, an earlier one must not replace a later one. */
export class Turns {
  private readonly begun = signal(0);
  private readonly taken = signal(0);
  /** Whether an answer is on its way that would be taken. */
  readonly isWaiting = computed(() => this.taken.value < this.begun.value);

  /** Before asking. When the answer is there, or a failure, the returned function says whether it may still be taken. */
  begin() {
    const own = this.begun.peek() + 1;
    this.begun.value = own;
    return () => {
      this.taken.value = Math.max(this.taken.peek(), own);
      return this.taken.peek() === own;
    };
  }

  /** Whatever was asked until now comes too late, as if a later answer had just been taken. */
  outdate() {
    this.begin()();
  }

  /** Before asking something else: only the answer to this may be taken. */
  beginAnew() {
    this.outdate();
    return this.begin();
  }
}
