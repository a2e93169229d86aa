import type { ReadonlySignal } from '@preact/signals';
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { Carousel } from '../../../ui/pieces/Carousel';
import type { HomeEntriesProps } from '../HomeEntriesProps';
import { HomeIcon } from './HomeIcon';
import { IconGrid } from './IconGrid';
import { dealOntoPages, iconsPerPage } from './iconsPerPage';
import './IconPages.css';

interface Props extends HomeEntriesProps {
  /** Whether the home screen is the card on screen. */
  shown: ReadonlySignal<boolean>;
}

/**
 * The icons dealt onto pages to swipe through, as many on each as its height holds. They are laid out
 * once in a plain grid to be measured, and again whenever the room for them changes.
 */
export function IconPages({ entries, configuration, onOpen, shown }: Props) {
  const room = useRef<HTMLDivElement>(null);
  const measuredSize = useRef('');
  const [perPage, setPerPage] = useState<number | null>(null);
  // An icon that was not there at first joins at the next start, so that no icon changes its page. The way out can't wait.
  const [dealt] = useState(() => new Set(entries.map(({ id }) => id)));
  const icons = entries.filter(({ id, component }) => dealt.has(id) || component.Type === 'LogOut');

  // Cards without adverts leave more room. That is no reason to deal again: the attendee comes back to the same page.
  useLayoutEffect(() => {
    const element = room.current;
    if (!element || !shown.value) return;
    const observer = new ResizeObserver(() => {
      if (sizeOf(element) !== measuredSize.current) setPerPage(null);
    });
    observer.observe(element);
    return () => observer.disconnect();
  }, [shown.value]);

  useLayoutEffect(() => {
    if (perPage !== null || !room.current?.clientHeight) return;
    measuredSize.current = sizeOf(room.current);
    setPerPage(measure(room.current));
  }, [perPage]);

  return (
    <div ref={room} class="iconPages">
      {perPage ? (
        <div id="desktopIconCarouselPanel" class="iconPages__carousel">
          <Carousel indicator pageLabel={getMessage('Page', 'Page')}>
            {dealOntoPages(icons, perPage).map((page, index) => (
              <div key={index} class="desktop-icon-panel">
                {page.map((entry) => (
                  <HomeIcon key={entry.id} entry={entry} configuration={configuration} onOpen={onOpen} />
                ))}
              </div>
            ))}
          </Carousel>
        </div>
      ) : (
        // Also where not even one row fits a page: there the icons scroll.
        <IconGrid entries={icons} configuration={configuration} onOpen={onOpen} />
      )}
    </div>
  );
}

/** With the scroll bar, which comes and goes with the plain grid. */
const sizeOf = ({ offsetWidth, offsetHeight }: HTMLElement) => `${offsetWidth} × ${offsetHeight}`;

const DOTS_HEIGHT = 40;

function measure(room: HTMLElement) {
  const icons = [...room.querySelectorAll<HTMLElement>('.desktop-button-wrapper')];
  const places = icons.map(({ offsetTop, offsetHeight }) => ({ top: offsetTop, height: offsetHeight }));
  return iconsPerPage(places, room.clientHeight - DOTS_HEIGHT);
}
