import type { Signal } from '@preact/signals';
import { CropperSelection } from 'cropperjs';
import { type Crop, fitted, type Shape, type Size } from './crop';

const CORNERS = ['nw', 'ne', 'sw', 'se'];

const selectorFor = ({ ratio }: Shape) => `
  <cropper-canvas>
    <cropper-selection movable resizable precise outlined theme-color="#fff" aspect-ratio="${ratio}">
      <cropper-grid covered></cropper-grid>
      <cropper-handle action="move" plain></cropper-handle>
      ${CORNERS.map((corner) => `<cropper-handle action="${corner}-resize" plain></cropper-handle>`).join('')}
    </cropper-selection>
  </cropper-canvas>`;

/**
 * The library's frame, laid over a picture. It only proposes changes: `crop` is the truth, so the frame keeps to the
 * rules of the shape, and stays on the same spot of the picture when the phone is turned.
 */
export class Selection {
  private readonly frame: CropperSelection;
  private readonly sizes = new ResizeObserver(() => this.draw());
  private readonly stopFollowing: () => void;
  private isDrawing = false;

  constructor(
    private readonly host: HTMLElement,
    private readonly picture: Size,
    private readonly shape: Shape,
    private readonly crop: Signal<Crop>,
  ) {
    host.innerHTML = selectorFor(shape);
    const frame = host.querySelector('cropper-selection');
    if (!(frame instanceof CropperSelection)) throw new Error('The crop selector has not been set up');
    this.frame = frame;
    frame.addEventListener('change', (event) => event instanceof CustomEvent && this.onProposed(event));
    this.sizes.observe(host);
    this.stopFollowing = crop.subscribe(() => this.draw());
  }

  dispose() {
    this.stopFollowing();
    this.sizes.disconnect();
    this.host.replaceChildren();
  }

  /** Pixels of the screen for one of the picture. */
  private get scale() {
    return this.host.getBoundingClientRect().width / this.picture.width;
  }

  private onProposed(event: CustomEvent<Crop>) {
    if (this.isDrawing) return;
    event.preventDefault();
    const { x, y, width } = event.detail;
    const { scale } = this;
    const wanted = { x: x / scale, y: y / scale, width: width / scale };
    const allowed = fitted(wanted, this.picture, this.shape);
    // A frame that is pulled smaller than it may be would wander off with the finger.
    if (scale > 0 && allowed.width - wanted.width < 1) this.crop.value = allowed;
  }

  private draw() {
    const { x, y, width, height } = this.crop.peek();
    const { scale } = this;
    this.isDrawing = true;
    this.frame.$change(x * scale, y * scale, width * scale, height * scale);
    this.isDrawing = false;
  }
}
