import { batch, computed, signal } from '@preact/signals';
import { type Area, areaOf, carriedOver, clamped, type PanelSize, type Point } from './geometry';

/** Below this a finger has tapped, not dragged. */
const SLACK = 6;
const KEY_STEP = 40;
const KEYS: Record<string, Point> = {
  ArrowLeft: { x: -KEY_STEP, y: 0 },
  ArrowRight: { x: KEY_STEP, y: 0 },
  ArrowUp: { x: 0, y: -KEY_STEP },
  ArrowDown: { x: 0, y: KEY_STEP },
};

/** Where the panel floats, and how large it is. Whatever happens, all of it is inside the window. */
export class Placement {
  readonly size = signal<PanelSize>('normal');
  private readonly window = signal<Area>({ width: innerWidth, height: innerHeight });
  private readonly wanted = signal<Point>({ x: 1, y: 1 });
  readonly area = computed(() => areaOf(this.size.value, this.window.value));
  readonly position = computed(() => clamped(this.wanted.value, this.size.value, this.window.value));
  /** Where the finger and the panel were when it came down. */
  private grip: { pointerId: number; began: Point; from: Point } | undefined;

  toggle(size: PanelSize) {
    this.size.value = this.size.value === size ? 'normal' : size;
  }

  onWindowChanged(window: Area) {
    batch(() => {
      this.wanted.value = carriedOver(this.wanted.value, this.size.value, this.window.value, window);
      this.window.value = window;
    });
  }

  onPointerDown({ pointerId, clientX: x, clientY: y, isPrimary, button }: PointerEvent) {
    if (isPrimary && button === 0) this.grip = { pointerId, began: { x, y }, from: this.position.value };
  }

  /** The panel takes the pointer only once it moves, so that a drag may begin on a button without pressing it. */
  onPointerMove({ pointerId, clientX, clientY, buttons }: PointerEvent, panel: HTMLElement) {
    const { grip } = this;
    if (grip?.pointerId !== pointerId) return;
    if (buttons === 0) return this.letGo();
    const by = { x: clientX - grip.began.x, y: clientY - grip.began.y };
    if (!panel.hasPointerCapture(pointerId) && Math.hypot(by.x, by.y) < SLACK) return;
    panel.setPointerCapture(pointerId);
    this.move(grip.from, by);
  }

  letGo() {
    this.grip = undefined;
  }

  onKeyDown(event: KeyboardEvent) {
    const by = KEYS[event.key];
    if (!by) return;
    event.preventDefault();
    this.move(this.position.value, by);
  }

  private move(from: Point, by: Point) {
    if (this.size.value === 'maximized') return;
    this.wanted.value = clamped({ x: from.x + by.x, y: from.y + by.y }, this.size.value, this.window.value);
  }
}
