import type { RefObject } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';
import { Icon } from '../Icon';

/** So much of the last tab may be out of sight without a hint. */
const MARGIN = 30;

const hasMore = ({ scrollWidth, scrollLeft, clientWidth }: HTMLElement) =>
  clientWidth > 0 && scrollWidth - scrollLeft - clientWidth > MARGIN;

/** Stands at the right end of the strip while there are more tabs beyond. */
export function MoreTabsArrow({ strip, count }: { strip: RefObject<HTMLElement | null>; count: number }) {
  const [isShown, setShown] = useState(false);
  useLayoutEffect(() => {
    const element = strip.current;
    if (!element) return;
    const look = () => setShown(hasMore(element));
    const sizes = new ResizeObserver(look);
    for (const measured of [element, ...element.children]) sizes.observe(measured);
    element.addEventListener('scroll', look);
    return () => {
      sizes.disconnect();
      element.removeEventListener('scroll', look);
    };
  }, [strip, count]);
  return isShown ? <Icon css="fas fa-caret-right navigationArrow" /> : null;
}
