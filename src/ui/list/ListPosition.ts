import { signal } from '@preact/signals';
import type { VirtualItem } from '@tanstack/virtual-core';

/**
 * Where a list stands. Kept by the page's model, it outlives the drawn list: one that is drawn again
 * begins where the attendee left it.
 */
export class ListPosition {
  offset = 0;
  measures: VirtualItem<string>[] = [];
  /** The key of the row that the list brings to its top when it is drawn next. */
  readonly wanted = signal<string | null>(null);

  /** Scrolls until the row stands at the top of the list. */
  scrollTo(key: string) {
    this.wanted.value = key;
  }
}
