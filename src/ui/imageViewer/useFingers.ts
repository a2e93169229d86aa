import type { RefObject } from 'preact';
import { useMemo, useState } from 'preact/hooks';
import { Fingers } from './Fingers';
import type { ImageView, Point } from './ImageView';

const WHEEL_SPEED = 0.002;

type Held = RefObject<HTMLElement | null>;

/** Lets fingers, mouse and wheel move what is drawn inside a frame: `hands` are the frame's event handlers. */
export function useFingers(view: ImageView, frame: Held, content: Held) {
  const fingers = useMemo(() => new Fingers(view), [view]);
  /** Let go, the content glides into its place; while somebody moves it, it follows at once. */
  const [gliding, setGliding] = useState(false);
  const isHeld = fingers.areDown;

  const pointOf = ({ clientX, clientY }: MouseEvent): Point => {
    const { left = 0, top = 0 } = frame.current?.getBoundingClientRect() ?? {};
    return { x: clientX - left, y: clientY - top };
  };

  function onPointerDown(event: PointerEvent) {
    if (event.button !== 0) return;
    // Not the frame: the click that follows would miss the tapped element.
    if (event.target instanceof Element) event.target.setPointerCapture(event.pointerId);
    if (content.current) catchGliding(view, content.current);
    setGliding(false);
    fingers.put(event.pointerId, pointOf(event), event.timeStamp);
  }

  function onPointerMove(event: PointerEvent) {
    fingers.move(event.pointerId, pointOf(event), event.timeStamp);
  }

  function onPointerUp(event: PointerEvent) {
    fingers.lift(event.pointerId, event.timeStamp);
    setGliding(!fingers.areDown);
  }

  function onClickCapture(event: MouseEvent) {
    if (!fingers.haveJustDragged(event.timeStamp)) return;
    event.preventDefault();
    event.stopPropagation();
  }

  function onWheel(event: WheelEvent) {
    event.preventDefault();
    setGliding(false);
    view.zoom(Math.exp(-event.deltaY * WHEEL_SPEED), pointOf(event));
    view.settle();
  }

  const hands = { onPointerDown, onPointerMove, onPointerUp, onPointerCancel: onPointerUp, onClickCapture, onWheel };
  return { hands, isHeld, gliding, setGliding };
}

/** A finger on content that still glides stops it where it is drawn at that moment, not where it was going. */
function catchGliding(view: ImageView, content: HTMLElement) {
  const { a, e, f } = new DOMMatrix(getComputedStyle(content).transform);
  view.place.value = { scale: a, x: e, y: f };
}
