/*
 * Renders the viewer in a real browser and measures where its picture lands in a room of 200 by
 * 300 pixels. The tests poll, since loading, noticing the room's size and gliding go on after
 * `show` has returned.
 */
import '../../../resources/styles.css';
import { render } from 'preact';
import { afterEach, expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ImageViewer } from './ImageViewer';

/**
 * An address that holds the picture itself, so its natural size is exactly the one asked for and
 * no server is needed.
 */
const picture = (width: number, height: number) =>
  `data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"/>`;

function show(imageSrc: string, errorImage?: string) {
  render(
    <div id="room" style={{ width: '200px', height: '300px' }}>
      <ImageViewer imageSrc={imageSrc} errorImage={errorImage} alt="Plan" zoomInLabel="In" zoomOutLabel="Out" />
    </div>,
    document.body,
  );
}

const room = () => document.getElementById('room') as HTMLElement;
const isBusy = () => room().querySelector('[aria-busy="true"]') !== null;

/** The drawn picture: its place in the room and its size. */
function drawn() {
  const { left, top } = room().getBoundingClientRect();
  const image = (room().querySelector('img') as HTMLElement).getBoundingClientRect();
  return [image.left - left, image.top - top, image.width, image.height];
}

afterEach(() => render(null, document.body));

it('shows the whole picture, in a room of any size', async () => {
  show(picture(1000, 500));
  // The width allows a scale of 0.2, the height 0.6; the smaller one wins. The drawn height of 100
  // leaves 200 free, half of it above.
  await expect.poll(() => drawn()).toEqual([0, 100, 200, 100]);
  room().style.width = '100px';
  await expect.poll(() => drawn()).toEqual([0, 125, 100, 50]);
});

it('zooms in and out with every double tap', async () => {
  show(picture(650, 400));
  await expect.poll(() => drawn()[2]).toBe(200);
  // Fitted, the picture is 200 wide, and the largest zoom is 4 times that. The third tap zooms in
  // afresh after the way back.
  for (const width of [800, 200, 800]) {
    await userEvent.dblClick(room());
    await expect.poll(() => drawn()[2]).toBeCloseTo(width, 0);
  }
});

it.each([
  ['shows the picture for failures', picture(40, 40), 1],
  ['stops waiting when that one fails too', '/neither.png', 0],
])('%s', async (_, errorImage, shown) => {
  show('/missing.png', errorImage);
  // Holds at once, as neither a size nor a failure is known after the first render.
  expect(isBusy()).toBe(true);
  await expect.poll(() => isBusy()).toBe(false);
  expect(document.querySelectorAll('.imageBox__image--shown')).toHaveLength(shown);
});
