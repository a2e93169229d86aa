import type { RefObject } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';

/** No tablet held upright has so much. Above its tools a picture would leave the sides of such a card empty. */
const WIDE = 1040;

/** Whether the card has room for the picture beside the tools. A side menu may have taken some of the window's. */
export function useRoomBeside(area: RefObject<HTMLElement | null>) {
  const [hasRoom, setHasRoom] = useState(false);
  useLayoutEffect(() => {
    const pages = area.current?.closest('.pages');
    if (!pages) return;
    const measure = () => setHasRoom(pages.clientWidth >= WIDE && pages.clientWidth > pages.clientHeight);
    measure();
    const observer = new ResizeObserver(measure);
    observer.observe(pages);
    return () => observer.disconnect();
  }, [area]);
  return hasRoom;
}
