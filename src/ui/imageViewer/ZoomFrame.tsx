import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useMemo, useRef } from 'preact/hooks';
import { Icon } from '../Icon';
import { ImageView, type Point, type Size } from './ImageView';
import { useFingers } from './useFingers';
import './ZoomFrame.css';

export interface ZoomLabels {
  zoomInLabel: string;
  zoomOutLabel: string;
  /** Adds the button that shows all of it again. */
  resetLabel?: string;
}

interface Props extends ZoomLabels {
  /** Of the whole content when it isn't zoomed; null as long as there is nothing to zoom. */
  size: Size | null;
  /** The scale at which the smallest letters can be read; the content can be zoomed at least so far. */
  legible?: number;
  /** What the content shows. */
  label: string;
  /** The buttons cover none of it. */
  buttonsBelow?: boolean;
  children: ComponentChildren;
}

const ARROW_PX = 60;
const ARROWS: Record<string, Point> = {
  ArrowLeft: { x: ARROW_PX, y: 0 },
  ArrowRight: { x: -ARROW_PX, y: 0 },
  ArrowUp: { x: 0, y: ARROW_PX },
  ArrowDown: { x: 0, y: -ARROW_PX },
};

/**
 * Shows a picture, a plan or whatever else has a size: all of it at first, then pinch or double tap to zoom, drag to
 * look around. The elements of the content take taps by their own `onClick`. A drag that begins on one is no tap.
 */
export function ZoomFrame({ size, legible, label, buttonsBelow, children, ...labels }: Props) {
  const { zoomInLabel, zoomOutLabel, resetLabel } = labels;
  const frame = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const view = useMemo(() => new ImageView(), []);
  const { hands, isHeld, gliding, setGliding } = useFingers(view, frame, content);
  const { width, height } = size ?? {};

  useLayoutEffect(() => {
    if (!frame.current || !width || !height) return;
    const observer = new ResizeObserver(([room]) => {
      if (room?.contentRect.width && room.contentRect.height) view.fit(room.contentRect, { width, height }, legible);
    });
    observer.observe(frame.current);
    return () => observer.disconnect();
  }, [view, width, height, legible]);

  function step(direction: 1 | -1) {
    setGliding(true);
    view.step(direction);
  }

  function reset() {
    setGliding(true);
    view.reset();
  }

  function onKeyDown({ key }: KeyboardEvent) {
    if (key === '+') step(1);
    if (key === '-') step(-1);
    view.move(ARROWS[key] ?? { x: 0, y: 0 });
    view.settle();
  }

  const motion = gliding ? 'zoomFrame__content--gliding' : isHeld ? 'zoomFrame__content--held' : '';
  const { scale, x, y } = view.place.value;
  const style = {
    width: width && `${width}px`,
    height: height && `${height}px`,
    transform: `translate3d(${x}px, ${y}px, 0) scale(${scale})`,
  };
  return (
    <figure class={buttonsBelow ? 'zoomFrame zoomFrame--buttonsBelow' : 'zoomFrame'} onKeyDown={onKeyDown}>
      <div ref={frame} class="zoomFrame__room" {...(size && hands)}>
        <div
          ref={content}
          class={`zoomFrame__content ${motion}`}
          style={style}
          onFocusIn={({ currentTarget, target }) => width && reveal(view, currentTarget, width, target)}
        >
          {children}
        </div>
      </div>
      {size && (
        <div class="zoomFrame__buttons" role="toolbar" aria-label={label}>
          <button type="button" aria-label={zoomOutLabel} aria-disabled={!view.isZoomed} onClick={() => step(-1)}>
            <Icon css="fas fa-search-minus" />
          </button>
          <button type="button" aria-label={zoomInLabel} aria-disabled={view.isLargest} onClick={() => step(1)}>
            <Icon css="fas fa-search-plus" />
          </button>
          {resetLabel && (
            <button type="button" aria-label={resetLabel} aria-disabled={!view.isZoomed} onClick={reset}>
              <Icon css="fas fa-expand" />
            </button>
          )}
        </div>
      )}
    </figure>
  );
}

/** Brings into sight what the keyboard has reached. */
function reveal(view: ImageView, content: HTMLElement, width: number, reached: EventTarget | null) {
  if (!(reached instanceof Element) || !reached.matches(':focus-visible')) return;
  const [whole, part] = [content.getBoundingClientRect(), reached.getBoundingClientRect()];
  const drawn = whole.width / width; // not the view's scale while it glides
  view.reveal({
    x: (part.x - whole.x) / drawn,
    y: (part.y - whole.y) / drawn,
    width: part.width / drawn,
    height: part.height / drawn,
  });
}
