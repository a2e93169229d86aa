import { signal } from '@preact/signals';

export interface Size {
  width: number;
  height: number;
}

export interface Point {
  x: number;
  y: number;
}

/** Largest zoom, in sizes of the fitted picture, unless more is needed to read it. */
const LARGEST = 4;
/** A pinch may make the picture smaller than its frame while the fingers are down. */
const SMALLEST_PINCHED = 0.5;
/** Presses of a zoom button for the largest zoom. */
const STEPS = 8;
/** Browsers round the sizes that they tell. */
const ROUNDING = 0.001;

/** Where a picture lies in its frame and how large it is drawn there. Lengths are pixels of the frame. */
export class ImageView {
  readonly place = signal({ scale: 1, x: 0, y: 0 });
  private frame: Size = { width: 0, height: 0 };
  private image: Size = { width: 0, height: 0 };
  private fitted = 1;
  private largest = LARGEST;

  /**
   * Shows the whole picture in the middle, as large as the frame allows. Its details can be read at the legible scale,
   * to which it can be zoomed however large it is. Who looks at a part of it keeps that when a bar comes or goes.
   */
  fit(frame: Size, image: Size, legible = 0) {
    const keepsPart = this.isZoomed && frame.width === this.frame.width && image.width === this.image.width;
    this.frame = frame;
    this.image = image;
    this.fitted = Math.min(frame.width / image.width, frame.height / image.height);
    this.largest = Math.max(LARGEST, legible / this.fitted);
    if (keepsPart) this.settle();
    else this.reset();
  }

  get isZoomed() {
    return this.place.value.scale > this.fitted * (1 + ROUNDING);
  }

  get isLargest() {
    return this.place.value.scale > this.fitted * (this.largest - ROUNDING);
  }

  reset() {
    this.place.value = { ...this.place.peek(), scale: this.fitted };
    this.settle();
  }

  /** Takes a double tap: all the way in, about the tapped point, or back out. */
  toggle(point: Point) {
    if (this.isZoomed) return this.reset();
    this.zoom(this.largest, point);
    this.settle();
  }

  /** Takes a press of a zoom button: 1 zooms in, -1 out. */
  step(direction: 1 | -1) {
    const before = this.place.peek().scale / this.fitted;
    const step = (direction * this.largest) / STEPS;
    this.zoom((before + step) / before, { x: this.frame.width / 2, y: this.frame.height / 2 });
    this.settle();
  }

  /** Grows or shrinks the picture; what lies under the point stays there. */
  zoom(factor: number, point: Point) {
    const { scale, x, y } = this.place.peek();
    const zoomed = within(scale * factor, this.fitted * SMALLEST_PINCHED, this.fitted * this.largest);
    const growth = zoomed / scale;
    this.place.value = {
      scale: zoomed,
      x: point.x - (point.x - x) * growth,
      y: point.y - (point.y - y) * growth,
    };
  }

  /** Moves the picture no further than it takes to show this part of it, which is given in the picture's own pixels. */
  reveal(part: Point & Size) {
    const { scale, x, y } = this.place.peek();
    this.move({
      x: wayIn(x + part.x * scale, part.width * scale, this.frame.width),
      y: wayIn(y + part.y * scale, part.height * scale, this.frame.height),
    });
    this.settle();
  }

  move({ x, y }: Point) {
    const before = this.place.peek();
    this.place.value = { ...before, x: before.x + x, y: before.y + y };
  }

  /** Ends what a gesture left half done: no picture smaller than fitted, no gap beside a larger one. */
  settle() {
    if (this.place.peek().scale < this.fitted) return this.reset();
    const { scale, x, y } = this.place.peek();
    this.place.value = {
      scale,
      x: settled(x, this.image.width * scale, this.frame.width),
      y: settled(y, this.image.height * scale, this.frame.height),
    };
  }
}

const within = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most);

const wayIn = (start: number, length: number, room: number) =>
  start < 0 ? -start : Math.min(room - start - length, 0);

const settled = (offset: number, drawn: number, room: number) =>
  drawn <= room ? (room - drawn) / 2 : within(offset, room - drawn, 0);
