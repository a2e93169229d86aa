import {
  defaultRangeExtractor,
  elementScroll,
  measureElement,
  observeElementOffset,
  observeElementRect,
  Virtualizer,
  type VirtualizerOptions,
} from '@tanstack/virtual-core';
import type { RefObject } from 'preact';
import { useCallback, useLayoutEffect, useReducer, useRef, useState } from 'preact/hooks';
import type { ListPosition } from './ListPosition';
import { isRow, type Line } from './lines';

type Options = VirtualizerOptions<HTMLElement, HTMLElement, string>;

interface Settings<Item> {
  lines: Line<Item>[];
  /** When it changes, the list goes back to its top. */
  question: unknown;
  scroller: RefObject<HTMLElement | null>;
  position: ListPosition;
  /** What a row counts for until it has been drawn. */
  rowHeight?: number;
  /** Adds lines that must be drawn wherever they are. */
  extend(drawn: number[]): number[];
}

const HEADING_HEIGHT = 44;
const USUAL_ROW_HEIGHT = 96;
/** Lines drawn beyond each edge, for the next bit of scrolling. */
const OVERSCAN = 4;

/** Finds out which lines are in sight, and draws the component again when others come into it. */
export function useVirtualizer<Item>({
  lines,
  question,
  scroller,
  position,
  rowHeight = USUAL_ROW_HEIGHT,
  extend,
}: Settings<Item>) {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const answered = useRef(question);
  const options: Options = {
    observeElementRect: observeSize,
    observeElementOffset: observeOffset,
    scrollToFn: elementScroll,
    onChange: () => redraw(undefined),
    count: lines.length,
    getScrollElement: () => scroller.current,
    getItemKey: useCallback((index: number) => lines[index]?.key ?? '', [lines]),
    estimateSize: (index) => (isRow(lines[index]) ? rowHeight : HEADING_HEIGHT),
    measureElement: measure,
    overscan: OVERSCAN,
    rangeExtractor: (range) => extend(defaultRangeExtractor(range)),
    initialOffset: position.offset,
    initialMeasurementsCache: position.measures,
    // Lines that come or go above the one in sight leave it where it is. The list never sticks to its end.
    anchorTo: answered.current === question ? 'end' : 'start',
    scrollEndThreshold: -1,
  };
  const [virtualizer] = useState(() => new Virtualizer(options));
  // A list that stands at its top stays there, and shows what has come.
  const isAtTop = (virtualizer.scrollOffset ?? 0) < 1; // below zero while an iPhone's list is pulled down
  virtualizer.setOptions(isAtTop ? { ...options, anchorTo: 'start' } : options);

  useLayoutEffect(() => {
    const unmount = virtualizer._didMount();
    return () => {
      position.offset = virtualizer.scrollOffset ?? 0;
      position.measures = virtualizer.takeSnapshot();
      unmount();
    };
  }, []);
  useLayoutEffect(() => virtualizer._willUpdate());

  if (answered.current !== question) {
    answered.current = question;
    // Now, as long as the page is as it was laid out: among the new lines the browser would have to lay it out twice.
    backToTop(virtualizer);
  }

  const wanted = position.wanted.value;
  useLayoutEffect(() => {
    if (wanted === null) return;
    const index = lines.findIndex(({ key }) => key === wanted);
    if (index >= 0) virtualizer.scrollToIndex(index, { align: 'start' });
    // The browser would tell only in the next frame, and this one would show nothing.
    if (scroller.current?.clientHeight) virtualizer.scrollOffset = scroller.current.scrollTop;
    position.wanted.value = null;
    redraw(undefined);
  });

  /** While the list is on its way to another place, the lines of the old one aren't worth drawing. */
  return { virtualizer, isOnItsWay: wanted !== null };
}

/** A list in motion has to be stopped first. One that stands still is there a frame earlier without that. */
function backToTop(virtualizer: Virtualizer<HTMLElement, HTMLElement, string>) {
  if (virtualizer.isScrolling) {
    virtualizer.scrollToOffset(0);
  } else {
    virtualizer.cancelScroll();
    virtualizer.scrollElement?.scrollTo(0, 0);
  }
  virtualizer.scrollOffset = 0;
}

/**
 * While it is hidden a list has no size, no offset and no heights. It goes on with those that it had, and
 * takes its place again when it is shown.
 */
const observeSize: Options['observeElementRect'] = (virtualizer, report) => {
  let isHidden = false;
  return observeElementRect(virtualizer, (size) => {
    if (size.height) report(size);
    if (size.height && isHidden) virtualizer.scrollElement?.scrollTo({ top: virtualizer.scrollOffset ?? 0 });
    isHidden = !size.height;
  });
};

const observeOffset: Options['observeElementOffset'] = (virtualizer, report) =>
  observeElementOffset(virtualizer, (offset, isScrolling) => {
    const isHidden = !virtualizer.scrollElement?.clientHeight;
    report(isHidden ? (virtualizer.scrollOffset ?? 0) : offset, isScrolling);
  });

const measure: Options['measureElement'] = (line, entry, virtualizer) => {
  const height = measureElement(line, entry, virtualizer);
  if (height) return height;
  const index = virtualizer.indexFromElement(line);
  const known = virtualizer.itemSizeCache.get(virtualizer.options.getItemKey(index));
  return known ?? virtualizer.options.estimateSize(index);
};
