import type { RefObject } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';
import { Icon } from '../Icon';
import './MoreTabsArrows.css';

/** So much of the last tab may be out of sight without a hint. */
const MARGIN = 30;
/** Of the line's width, at each click: the last tab in sight stays there. */
const STEP = 0.8;

interface Props {
  /** The `tabLine`. The arrows come after it, and lie over its ends. */
  line: RefObject<HTMLElement | null>;
  count: number;
}

/** Stand at the ends of a line of tabs while there are more beyond. A mouse has no other way to get there. */
export function MoreTabsArrows({ line, count }: Props) {
  const [hasBefore, setBefore] = useState(false);
  const [hasAfter, setAfter] = useState(false);
  useLayoutEffect(() => {
    const element = line.current;
    if (!element) return;
    function look() {
      const { scrollLeft, scrollWidth, clientWidth } = element as HTMLElement;
      setBefore(clientWidth > 0 && scrollLeft > MARGIN);
      setAfter(clientWidth > 0 && scrollWidth - scrollLeft - clientWidth > MARGIN);
    }
    const sizes = new ResizeObserver(look);
    for (const measured of [element, ...element.children]) sizes.observe(measured);
    element.addEventListener('scroll', look);
    return () => {
      sizes.disconnect();
      element.removeEventListener('scroll', look);
    };
  }, [line, count]);

  const arrow = (side: 'left' | 'right', direction: number) => (
    // The keyboard goes from tab to tab, and a screen reader reads them all.
    <button
      type="button"
      class={`navigationArrow navigationArrow--${side}`}
      tabIndex={-1}
      aria-hidden="true"
      onClick={() => line.current?.scrollBy({ left: direction * STEP * line.current.clientWidth, behavior: 'smooth' })}
    >
      <Icon css={`fas fa-caret-${side}`} />
    </button>
  );
  return (
    <>
      {hasBefore && arrow('left', -1)}
      {hasAfter && arrow('right', 1)}
    </>
  );
}
