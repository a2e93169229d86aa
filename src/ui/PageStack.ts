import { signal } from '@preact/signals';
import type { ComponentChild } from 'preact';
import { blockTaps } from './screen';

/** One page of a card. It says itself what its bar shows and whether it may be left (see `Page`). */
export class PageEntry {
  readonly leaving = signal(false);
  /** Answers false to stay on the page. */
  mayLeave: () => boolean | Promise<boolean> = () => true;

  constructor(readonly draw: () => ComponentChild) {}
}

const SLIDE_MS = 300;

/**
 * The pages of one card, the first at the bottom. Pages below the top one stay as they were: their
 * scroll position, their texts and their state are there again when the attendee comes back.
 */
export class PageStack {
  readonly pages = signal<PageEntry[]>([]);

  constructor(root: () => ComponentChild) {
    this.pages.value = [new PageEntry(root)];
  }

  get depth() {
    return this.pages.value.filter((page) => !page.leaving.value).length;
  }

  get top() {
    return this.pages.value.findLast((page) => !page.leaving.value);
  }

  push(draw: () => ComponentChild) {
    blockTaps();
    const page = new PageEntry(draw);
    this.pages.value = [...this.pages.value, page];
    return page;
  }

  /** Goes one page back unless the page on top wants to stay. Answers whether it went. */
  async back() {
    const page = this.top;
    if (!page || this.depth < 2) return false;
    blockTaps();
    if (!(await page.mayLeave()) || page !== this.top) return false;
    this.remove(page);
    return true;
  }

  /** Back to the first page without asking. */
  reset() {
    for (const page of this.pages.peek().slice(1)) this.remove(page);
  }

  private remove(page: PageEntry) {
    page.leaving.value = true;
    setTimeout(() => {
      this.pages.value = this.pages.value.filter((other) => other !== page);
    }, SLIDE_MS);
  }
}
