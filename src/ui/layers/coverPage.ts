/** The notices that stand over a page, with their heights. */
const heights = new Map<Element, number>();

function tellPages() {
  const highest = Math.max(...heights.values());
  const room = heights.size > 0 ? `calc(${highest}px + var(--space-l))` : '';
  document.documentElement.style.setProperty('--covered-by-notice', room);
}

/** Lets whatever scrolls under a notice be scrolled past it. Returns the function that takes the room away again. */
export function coverPage(notice: HTMLElement) {
  const observer = new ResizeObserver(() => {
    heights.set(notice, notice.offsetHeight);
    tellPages();
  });
  observer.observe(notice);
  return () => {
    observer.disconnect();
    heights.delete(notice);
    tellPages();
  };
}
