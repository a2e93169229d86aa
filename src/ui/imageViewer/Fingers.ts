import type { ImageView, Point } from './ImageView';

const DOUBLE_TAP_MS = 300;
/** A finger that stays within this distance taps. */
const TAP_PX = 12;
/** A picture that is let go in full motion glides on for about as far as it moved in this time. */
const GLIDE_MS = 250;
/** A finger that rested longer than this before it was lifted does not throw the picture. */
const REST_MS = 50;
/** Both come from the same lifted finger. */
const CLICK_AFTER_DRAG_MS = 50;

/** Moves a picture with the fingers, or the mouse, that lie on it. */
export class Fingers {
  private readonly fingers = new Map<number, Point>();
  private speed: Point = { x: 0, y: 0 };
  private movedAt = 0;
  private down: Point = { x: 0, y: 0 };
  private isTap = false;
  private tappedAt = Number.NEGATIVE_INFINITY;
  private draggedAt = Number.NEGATIVE_INFINITY;

  constructor(private readonly view: ImageView) {}

  get areDown() {
    return this.fingers.size > 0;
  }

  /** Browsers end a drag with a click, which is no tap. */
  haveJustDragged(time: number) {
    return time - this.draggedAt < CLICK_AFTER_DRAG_MS;
  }

  put(id: number, point: Point, time: number) {
    this.fingers.set(id, point);
    this.isTap = this.fingers.size === 1;
    if (this.isTap && distance(point, this.down) > TAP_PX) this.tappedAt = Number.NEGATIVE_INFINITY;
    this.down = point;
    this.speed = { x: 0, y: 0 };
    this.movedAt = time;
  }

  move(id: number, point: Point, time: number) {
    if (!this.fingers.has(id)) return;
    const before = this.grip();
    this.fingers.set(id, point);
    const { centre, spread } = this.grip();
    const way = { x: centre.x - before.centre.x, y: centre.y - before.centre.y };
    if (distance(point, this.down) > TAP_PX) this.isTap = false;

    this.view.move(way);
    if (this.fingers.size > 1) this.view.zoom(spread / before.spread, centre);
    else this.view.settle();
    // Two fingers move one after the other, and with each the middle between them: that is no throw.
    const duration = this.fingers.size > 1 ? Number.POSITIVE_INFINITY : Math.max(time - this.movedAt, 1);
    this.speed = { x: way.x / duration, y: way.y / duration };
    this.movedAt = time;
  }

  lift(id: number, time: number) {
    if (!this.fingers.delete(id) || this.fingers.size > 0) return;
    if (this.isTap) return this.tap(time);
    this.draggedAt = time;
    if (time - this.movedAt < REST_MS) this.view.move({ x: this.speed.x * GLIDE_MS, y: this.speed.y * GLIDE_MS });
    this.view.settle();
  }

  private tap(time: number) {
    const isSecond = time - this.tappedAt < DOUBLE_TAP_MS;
    this.tappedAt = isSecond ? Number.NEGATIVE_INFINITY : time;
    if (isSecond) this.view.toggle(this.down);
  }

  /** The middle between the fingers and how far they are apart. */
  private grip() {
    const [first = this.down, second = first] = this.fingers.values();
    return {
      centre: { x: (first.x + second.x) / 2, y: (first.y + second.y) / 2 },
      spread: Math.max(distance(first, second), 1),
    };
  }
}

const distance = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y);
