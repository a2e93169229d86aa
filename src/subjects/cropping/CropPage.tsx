/*
 * Shows a picture with a movable frame over it and hands the chosen part to `onSave`. The signal
 * `crop` is the one state that drags and keys share: `Selection` writes it when the frame is
 * pulled, `onKeyDown` when a key is pressed, and the frame is redrawn from it each time. Drawing
 * the page doesn't read `crop`, so moving the frame doesn't render the page again.
 */
import { useSignal } from '@preact/signals';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { Icon } from '../../ui/Icon';
import { Page } from '../../ui/pages/Pages';
import { type Crop, firstCrop, fitted, type Shape } from './crop';
import type { Picture } from './picture';
import { Selection } from './Selection';
import './CropPage.css';

interface Props {
  picture: Picture;
  shape: Shape;
  /** The button waits until it has ended. */
  onSave: (crop: Crop) => Promise<unknown>;
}

/** Steps to the right, down, and in width. */
const KEYS: Record<string, [number, number, number]> = {
  ArrowLeft: [-1, 0, 0],
  ArrowRight: [1, 0, 0],
  ArrowUp: [0, -1, 0],
  ArrowDown: [0, 1, 0],
  '+': [0, 0, 1],
  '-': [0, 0, -1],
};
/**
 * A key moves or sizes the frame by this part of the picture's width, in both directions: 30
 * pixels for a picture 900 wide.
 */
const STEPS_ACROSS = 30;

/** Lets the attendee choose the part of a picture that is kept. */
export function CropPage({ picture, shape, onSave }: Props) {
  const crop = useSignal(firstCrop(picture, shape));
  const isSaving = useSignal(false);
  const host = useRef<HTMLDivElement>(null);

  // The frame needs the host element, so it is built once that is in the page. `dispose` ends its
  // subscription and empties the host before another is built.
  useLayoutEffect(() => {
    const selection = host.current && new Selection(host.current, picture, shape, crop);
    return () => selection?.dispose();
  }, [picture, shape, crop]);

  function onKeyDown(event: KeyboardEvent) {
    const steps = KEYS[event.key];
    // Ctrl or Cmd with + and - is left to the browser, which zooms with them.
    if (!steps || event.ctrlKey || event.metaKey) return;
    event.preventDefault();
    const [right, down, wider] = steps;
    const step = picture.width / STEPS_ACROSS;
    const { x, y, width } = crop.value;
    // `fitted` keeps the result inside the picture, so a step past an edge stops there. Sizing
    // leaves x and y as they are while there is room: the frame grows to the right and down.
    crop.value = fitted({ x: x + right * step, y: y + down * step, width: width + wider * step }, picture, shape);
  }

  async function save() {
    if (isSaving.value) return;
    isSaving.value = true;
    await onSave(crop.value).finally(() => {
      isSaving.value = false;
    });
  }

  return (
    <Page title={getMessage('Details') ?? ''}>
      <div class="photoCrop">
        <div id="myPhotoImageCrop" class="photoCrop__picture">
          <img id="cropTarget" src={picture.dataUri} alt={getMessage('MyImageCrop', 'My Image Crop')} />
          <div
            ref={host}
            class="photoCrop__selector"
            role="application"
            aria-label={getMessage('CropWithKeys', 'Move the frame with the arrow keys, size it with + and -')}
            // biome-ignore lint/a11y/noNoninteractiveTabindex: it takes the keys that its label names
            tabIndex={0}
            onKeyDown={onKeyDown}
          />
        </div>
        <button id="saveMyPhotoButton" type="button" class="nicButtonMajor" aria-busy={isSaving.value} onClick={save}>
          <Icon css={isSaving.value ? 'fas fa-circle-notch fa-spin' : 'far fa-save'} />
          {getMessage('Save')}
        </button>
      </div>
    </Page>
  );
}
