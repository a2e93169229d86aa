import { useEffect, useMemo, useRef, useState } from 'preact/hooks';
import { Icon } from '../Icon';
import { Fingers } from './Fingers';
import { ImageView, type Point } from './ImageView';
import './ImageViewer.css';

interface Props {
  imageSrc: string;
  /** What the picture shows. */
  alt: string;
  /** Stands in the frame until the picture has come. */
  previewSrc?: string;
  /** Takes the place of a picture that can't be had. */
  errorImage?: string;
  zoomInLabel: string;
  zoomOutLabel: string;
}

const WHEEL_SPEED = 0.002;
const ARROW_PX = 60;
const ARROWS: Record<string, Point> = {
  ArrowLeft: { x: ARROW_PX, y: 0 },
  ArrowRight: { x: -ARROW_PX, y: 0 },
  ArrowUp: { x: 0, y: ARROW_PX },
  ArrowDown: { x: 0, y: -ARROW_PX },
};

/** One picture in all its detail: pinch or double tap to zoom, drag to look around. */
export function ImageViewer({ imageSrc, alt, previewSrc, errorImage, zoomInLabel, zoomOutLabel }: Props) {
  const frame = useRef<HTMLDivElement>(null);
  const image = useRef<HTMLImageElement>(null);
  const view = useMemo(() => new ImageView(), []);
  const fingers = useMemo(() => new Fingers(view), [view]);
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading');
  const [src, setSrc] = useState(imageSrc);
  /** Let go, the picture glides into its place; while somebody moves it, it follows at once. */
  const [gliding, setGliding] = useState(false);

  function fitFrame() {
    const { clientWidth, clientHeight } = frame.current ?? {};
    const { naturalWidth, naturalHeight } = image.current ?? {};
    if (!clientWidth || !clientHeight || !naturalWidth || !naturalHeight) return;
    view.fit({ width: clientWidth, height: clientHeight }, { width: naturalWidth, height: naturalHeight });
  }

  useEffect(() => {
    const observer = new ResizeObserver(fitFrame);
    if (frame.current) observer.observe(frame.current);
    return () => observer.disconnect();
  }, []);

  const pointOf = ({ clientX, clientY }: MouseEvent): Point => {
    const { left = 0, top = 0 } = frame.current?.getBoundingClientRect() ?? {};
    return { x: clientX - left, y: clientY - top };
  };

  function onPointerDown(event: PointerEvent) {
    if (state !== 'shown' || event.button !== 0) return;
    frame.current?.setPointerCapture(event.pointerId);
    if (image.current) catchGliding(view, image.current);
    setGliding(false);
    fingers.put(event.pointerId, pointOf(event), event.timeStamp);
  }

  function onPointerUp(event: PointerEvent) {
    fingers.lift(event.pointerId, event.timeStamp);
    setGliding(!fingers.areDown);
  }

  function onWheel(event: WheelEvent) {
    event.preventDefault();
    setGliding(false);
    view.zoom(Math.exp(-event.deltaY * WHEEL_SPEED), pointOf(event));
    view.settle();
  }

  function step(direction: 1 | -1) {
    setGliding(true);
    view.step(direction);
  }

  function onKeyDown({ key }: KeyboardEvent) {
    if (key === '+') step(1);
    if (key === '-') step(-1);
    view.move(ARROWS[key] ?? { x: 0, y: 0 });
    view.settle();
  }

  const { scale, x, y } = view.place.value;
  return (
    <div
      class="imageBox"
      style={{ backgroundImage: state === 'loading' && previewSrc ? cssUrl(previewSrc) : undefined }}
    >
      <div
        ref={frame}
        class="imageBox__frame"
        aria-busy={state === 'loading'}
        onPointerDown={onPointerDown}
        onPointerMove={(event) => fingers.move(event.pointerId, pointOf(event), event.timeStamp)}
        onPointerUp={onPointerUp}
        onPointerCancel={onPointerUp}
        onWheel={onWheel}
      >
        <img
          ref={image}
          class={`imageBox__image imageBox__image--${state} ${gliding ? 'imageBox__image--gliding' : ''}`}
          style={{ transform: `translate3d(${x}px, ${y}px, 0) scale(${scale})` }}
          src={src}
          alt={alt}
          draggable={false}
          onLoad={() => {
            fitFrame();
            setState('shown');
          }}
          onError={() => {
            if (errorImage && src !== errorImage) setSrc(errorImage);
            else setState('failed');
          }}
        />
      </div>
      {state === 'failed' && <Icon css="far fa-image imageBox__missing" />}
      {state === 'shown' && (
        <div class="imageBox__buttons" role="toolbar" aria-label={alt} onKeyDown={onKeyDown}>
          <button type="button" aria-label={zoomOutLabel} aria-disabled={!view.isZoomed} onClick={() => step(-1)}>
            <Icon css="fas fa-search-minus" />
          </button>
          <button type="button" aria-label={zoomInLabel} aria-disabled={view.isLargest} onClick={() => step(1)}>
            <Icon css="fas fa-search-plus" />
          </button>
        </div>
      )}
    </div>
  );
}

/** A finger on a picture that still glides stops it where it is drawn at that moment, not where it was going. */
function catchGliding(view: ImageView, image: HTMLImageElement) {
  const { a, e, f } = new DOMMatrix(getComputedStyle(image).transform);
  view.place.value = { scale: a, x: e, y: f };
}

const cssUrl = (address: string) => `url(${JSON.stringify(address)})`;
