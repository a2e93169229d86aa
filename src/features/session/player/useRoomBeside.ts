import type { RefObject } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';

/** No tablet held upright has so much. Above its tools a picture would leave the sides of such a card empty. */
const WIDE = 1040;
/** A phone on its side, where a picture above the tools would leave them no height, least of all over a keyboard. */
const LOW = 400;
const WIDE_WHEN_LOW = 560;

const hasRoomIn = ({ clientWidth: width, clientHeight: height }: Element) =>
  height < LOW ? width >= WIDE_WHEN_LOW : width >= WIDE && width > height;

/** Whether the card has room for the picture beside the tools. A side menu may have taken some of the window's. */
export function useRoomBeside(area: RefObject<HTMLElement | null>) {
  const [hasRoom, setHasRoom] = useState(false);
  useLayoutEffect(() => {
    const pages = area.current?.closest('.pages');
    if (!pages) return;
    const measure = () => setHasRoom(hasRoomIn(pages));
    measure();
    const observer = new ResizeObserver(measure);
    observer.observe(pages);
    return () => observer.disconnect();
  }, [area]);
  return hasRoom;
}
