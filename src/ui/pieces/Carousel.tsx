import { type ComponentChild, toChildArray } from 'preact';
import { useEffect, useLayoutEffect, useRef, useState } from 'preact/hooks';
import './Carousel.css';

interface Props {
  /** Milliseconds until the next page comes by itself; after the last comes the first. */
  rotateEvery?: number;
  /** The page to show, counted from 0. The carousel goes there when the number changes. */
  page?: number;
  /** Only `page` and the rotation turn the pages: people can't. */
  locked?: boolean;
  /** Dots that tell where one is; a tap on one goes there. */
  indicator?: boolean;
  /** For the dots, with the page's number behind it. */
  pageLabel?: string;
  children: ComponentChild;
}

/** Pages side by side, one at a time. People swipe; the browser does the rest. */
export function Carousel({ rotateEvery, page = 0, locked, indicator, pageLabel = '', children }: Props) {
  const track = useRef<HTMLDivElement>(null);
  const isTouched = useRef(false);
  const [shown, setShown] = useState(page);
  const pages = toChildArray(children);

  // Not later: it would take back what somebody has tapped meanwhile.
  useLayoutEffect(() => {
    if (track.current) goTo(track.current, page);
  }, [page]);

  useEffect(() => {
    if (!rotateEvery || pages.length < 2) return;
    const rotation = setInterval(() => {
      if (track.current && !isTouched.current && !isInUse(track.current)) turn(track.current, pages.length);
    }, rotateEvery);
    return () => clearInterval(rotation);
  }, [rotateEvery, pages.length]);

  const onTouch = ({ targetTouches }: TouchEvent) => {
    isTouched.current = targetTouches.length > 0;
  };

  return (
    <div class="carousel" onTouchStart={onTouch} onTouchEnd={onTouch} onTouchCancel={onTouch}>
      <div
        ref={track}
        class={locked ? 'carousel__track carousel__track--locked' : 'carousel__track'}
        onScroll={({ currentTarget }) => setShown(pageInView(currentTarget))}
      >
        {pages.map((content, index) => (
          <div key={index} class="carousel__page" inert={locked && index !== shown}>
            {content}
          </div>
        ))}
      </div>
      {indicator && pages.length > 1 && (
        <div class="carousel__dots">
          {pages.map((_, index) => (
            <button
              key={index}
              type="button"
              class={index === shown ? 'carouselDot carouselDot--active' : 'carouselDot'}
              aria-label={`${pageLabel} ${index + 1}`}
              aria-current={index === shown}
              onClick={() => track.current && goTo(track.current, index)}
            />
          ))}
        </div>
      )}
    </div>
  );
}

/** Only the app turns its pages. */
export function LockedCarousel(props: Pick<Props, 'page' | 'children'>) {
  return <Carousel locked {...props} />;
}

const SLIDER_MS = 1000;

/** A small strip that shows its next picture every second. */
export function ImageSlider({ children }: Pick<Props, 'children'>) {
  return (
    <div class="imageSlider">
      <Carousel rotateEvery={SLIDER_MS}>{children}</Carousel>
    </div>
  );
}

const goTo = (track: HTMLElement, page: number) => track.scrollTo({ left: page * track.clientWidth });

const pageInView = ({ scrollLeft, clientWidth }: HTMLElement) =>
  clientWidth ? Math.round(scrollLeft / clientWidth) : 0;

const FADE_MS = 400;

/**
 * From the last page the first one fades in: sliding back would show all of them in a rush. For somebody who wants less
 * motion, every page does.
 */
function turn(track: HTMLElement, pageCount: number) {
  const next = (pageInView(track) + 1) % pageCount;
  if (next > 0 && !wantsLessMotion()) return goTo(track, next);
  track.scrollTo({ left: next * track.clientWidth, behavior: 'instant' });
  track.animate({ opacity: [0, 1] }, FADE_MS);
}

const wantsLessMotion = () => matchMedia('(prefers-reduced-motion: reduce)').matches;

/** Someone who points at a page or stepped into it keeps it. A finger leaves no pointer behind. */
const isInUse = (track: HTMLElement) =>
  track.matches(':focus-within') || (matchMedia('(hover: hover)').matches && track.matches(':hover'));
