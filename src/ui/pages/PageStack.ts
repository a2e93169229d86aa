import { computed, signal } from '@preact/signals';
import type { ComponentChild } from 'preact';
import { blockTaps } from '../screen';

/** One page of a stack. It says itself what its bar shows and whether it may be left (see `Page`). */
export class PageEntry {
  readonly leaving = signal(false);
  /** What stays in place under the bar while later pages slide beneath it, such as a player. */
  readonly pinned = signal<(() => ComponentChild) | null>(null);
  readonly pinnedHeight = signal(0);
  /** What is pinned is heard, and so stays in sight beside other cards. */
  readonly floats = signal(false);
  /** Of a page that was opened by its name: enough to open it again. */
  named?: { name: string; props: object };
  /** Answers false to stay on the page. */
  mayLeave: () => boolean | Promise<boolean> = () => true;
  /** Asks the same before another card comes to the front, although the page would stay as it is. */
  holdsCard = false;

  constructor(readonly draw: () => ComponentChild) {}
}

const SLIDE_MS = 300;

async function mayLeaveAll(pages: PageEntry[]) {
  for (const page of pages) if (!(await page.mayLeave())) return false;
  return true;
}

/**
 * The pages of one card or cover, the first at the bottom. Pages below the top one stay as they were: their
 * scroll position, their texts and their state are there again when the attendee comes back.
 */
export class PageStack {
  readonly pages = signal<PageEntry[]>([]);
  readonly floats = computed(() => this.pages.value.some(({ floats, leaving }) => floats.value && !leaving.value));
  /** Whoever holds the stack says whether it is on screen, with nothing over it. */
  isInSight = () => true;

  /** With `close` the first page can be left, too. */
  constructor(
    root: () => ComponentChild,
    private readonly close?: () => void,
  ) {
    this.pages.value = [new PageEntry(root)];
  }

  get depth() {
    return this.pages.value.filter((page) => !page.leaving.value).length;
  }

  get top() {
    return this.pages.value.findLast((page) => !page.leaving.value);
  }

  hasWayBack(page: PageEntry) {
    return this.close !== undefined || page !== this.pages.value[0];
  }

  /** The page whose pinned part lies over this one: the page itself, or the nearest before it that has one. */
  pinningOver(page: PageEntry | undefined) {
    const pages = this.pages.value;
    return pages.slice(0, page ? pages.indexOf(page) + 1 : 0).findLast(({ pinned }) => pinned.value);
  }

  push(draw: () => ComponentChild) {
    blockTaps();
    const page = new PageEntry(draw);
    this.pages.value = [...this.pages.value, page];
    return page;
  }

  get holdsCard() {
    return this.holders().length > 0;
  }

  /** Asks the pages that hold their card. */
  mayLeaveCard() {
    return mayLeaveAll(this.holders());
  }

  /** Asks every page, before the app starts anew. */
  mayEnd() {
    return mayLeaveAll(this.open());
  }

  /** Goes one page back unless the page on top wants to stay. Answers whether it went. */
  async back() {
    const page = this.top;
    if (!page || !this.hasWayBack(page)) return false;
    blockTaps();
    if (!(await page.mayLeave()) || page !== this.top) return false;
    if (this.depth > 1) this.remove(page);
    else this.close?.();
    return true;
  }

  /** Back to the first page without asking. */
  reset() {
    this.backTo(this.pages.peek()[0]);
  }

  /** The same to any page. One that has been left is gone, and changes nothing. */
  backTo(page: PageEntry | undefined) {
    const pages = this.pages.peek();
    if (!page || !pages.includes(page) || page.leaving.peek()) return;
    for (const later of pages.slice(pages.indexOf(page) + 1)) this.remove(later);
  }

  private holders() {
    return this.open().filter((page) => page.holdsCard);
  }

  /** From the top. */
  private open() {
    return this.pages
      .peek()
      .filter((page) => !page.leaving.peek())
      .toReversed();
  }

  private remove(page: PageEntry) {
    page.leaving.value = true;
    setTimeout(() => {
      this.pages.value = this.pages.value.filter((other) => other !== page);
    }, SLIDE_MS);
  }
}
