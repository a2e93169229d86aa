import type { RefObject } from 'preact';
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { type Line, opens } from './lines';

const ROW_BUTTON = '[role="button"]';

/**
 * One stop of the Tab key for the whole list; the arrow keys go from row to row. The row with the focus
 * stays drawn when it is scrolled out of sight: without it the focus would fall back to the page.
 */
export function useRowFocus<Item>(lines: Line<Item>[], list: RefObject<HTMLElement | null>) {
  const [current, setCurrent] = useState<string | null>(null);
  const isInside = useRef(false);
  const isMoving = useRef(false);
  const index = current === null ? -1 : lines.findIndex(({ key }) => key === current);

  useLayoutEffect(() => {
    if (!isMoving.current) return;
    isMoving.current = false;
    list.current?.querySelector<HTMLElement>(`[data-index="${index}"] ${ROW_BUTTON}`)?.focus();
  });

  function onFocusIn({ target }: FocusEvent) {
    isInside.current = true;
    setCurrent(lines[indexOf(target)]?.key ?? null);
  }

  function onFocusOut({ relatedTarget }: FocusEvent) {
    isInside.current = relatedTarget instanceof Node && Boolean(list.current?.contains(relatedTarget));
  }

  function onKeyDown(event: KeyboardEvent) {
    if (!(event.target instanceof HTMLElement) || !event.target.matches(ROW_BUTTON)) return;
    const next = nextRow(event.key, index, lines);
    if (next) {
      isMoving.current = true;
      setCurrent(next.key);
    } else if (event.key === 'Enter' || event.key === ' ') {
      event.target.click();
    } else return;
    event.preventDefault();
  }

  return {
    current,
    /** The lines to draw, with the focused one among them. */
    withFocused(drawn: number[]) {
      if (!isInside.current || index < 0 || drawn.includes(index)) return drawn;
      return [...drawn, index].sort((a, b) => a - b);
    },
    onFocusIn,
    onFocusOut,
    onKeyDown,
  };
}

/** The number of the line that holds an element. */
export function indexOf(element: EventTarget | null) {
  const line = element instanceof Element ? element.closest<HTMLElement>('[data-index]') : null;
  return Number(line?.dataset.index ?? -1);
}

/** The row that a key leads to; headings are passed over. */
function nextRow<Item>(key: string, index: number, lines: Line<Item>[]) {
  switch (key) {
    case 'ArrowDown':
      return lines.slice(index + 1).find(opens);
    case 'ArrowUp':
      return lines.slice(0, index).findLast(opens);
    case 'Home':
      return lines.find(opens);
    case 'End':
      return lines.findLast(opens);
  }
}
