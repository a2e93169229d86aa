import { useLayoutEffect, useRef } from 'preact/hooks';
import type { PageEntry, PageStack } from './PageStack';

interface Props {
  page: PageEntry;
  stack: PageStack;
}

/** Draws what a page has pinned. It lies beside the pages, not in one: a frame that is moved loads anew. */
export function Pinned({ page, stack }: Props) {
  const element = useRef<HTMLDivElement>(null);

  useLayoutEffect(() => {
    const pinned = element.current;
    const bar = pinned?.parentElement?.children[stack.pages.peek().indexOf(page)]?.querySelector('.navigationBar');
    if (!pinned || !(bar instanceof HTMLElement)) return;
    const observer = new ResizeObserver(() => {
      pinned.style.top = `${bar.offsetHeight}px`;
      page.pinnedHeight.value = pinned.offsetHeight;
    });
    for (const each of [pinned, bar]) observer.observe(each, { box: 'border-box' });
    return () => observer.disconnect();
  }, [page, stack]);

  const isLeaving = page.leaving.value;
  return (
    <div
      ref={element}
      class={isLeaving ? 'pinned page--leaving' : 'pinned'}
      hidden={!isLeaving && stack.pinningOver(stack.top) !== page}
    >
      {page.pinned.value?.()}
    </div>
  );
}

/** Keeps the room free that a pinned part takes above a page's content. */
export function PinnedPlaceHolder({ page, stack }: Props) {
  const pinning = stack.pinningOver(page);
  return pinning ? (
    <div class="sessionPlayerPlaceHolder" style={{ height: `${pinning.pinnedHeight.value}px` }} />
  ) : null;
}
