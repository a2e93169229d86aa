/*
 * Checks that buttons inside a zoomable frame can still be tapped and reached by keyboard. The
 * content of 400 by 400 pixels is fitted into 200 by 200, so everything starts at half its size.
 * Each test gets a fresh frame and an empty `tapped`, into which the buttons write their names.
 */
import '../../../resources/styles.css';
import { render } from 'preact';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { ZoomFrame } from './ZoomFrame';

let tapped: string[];
beforeEach(() => {
  tapped = [];
  render(
    <div style={{ width: '200px', height: '200px' }}>
      <ZoomFrame size={{ width: 400, height: 400 }} label="Plan" zoomInLabel="In" zoomOutLabel="Out">
        <div style={{ display: 'flex', justifyContent: 'space-between' }}>
          {['left', 'right'].map((name) => (
            <button
              key={name}
              type="button"
              style={{ width: '100px', height: '100px' }}
              onClick={() => tapped.push(name)}
            >
              {name}
            </button>
          ))}
        </div>
      </ZoomFrame>
    </div>,
    document.body,
  );
});
afterEach(() => render(null, document.body));

const chair = (name: string) => page.getByRole('button', { name });
/**
 * Measured after the frame's transform: a button 100 pixels wide gives 50 at first.
 */
const box = (name: string) => chair(name).element().getBoundingClientRect();

it('tells a tap on an element of its content at any zoom, and takes no drag for one', async () => {
  await expect.poll(() => box('left').width).toBe(50);
  await chair('left').click();
  await page.getByRole('button', { name: 'In' }).click();
  // One press adds an eighth of the largest zoom, 4 / 8 = 0.5 of the fitted size: 50 becomes 75.
  await expect.poll(() => box('left').width).toBe(75);
  // The pointer is let go away from where it went down, and the click that may follow must not
  // reach the button.
  await userEvent.dragAndDrop(chair('left'), page.getByRole('toolbar'));
  expect(tapped).toEqual(['left']);
  await chair('left').click();
  expect(tapped).toEqual(['left', 'left']);
});

it('brings what the keyboard reaches into sight', async () => {
  await expect.poll(() => box('left').width).toBe(50);
  await chair('left').dblClick();
  // Zoomed 4 times about a point at 25, the content starts at 25 - 25 * 4 = -75, so the right
  // button starts at 600 - 75 = 525.
  await expect.poll(() => box('right').left).toBeGreaterThan(400);
  // Drops the two clicks of the double tap. The buttons read the variable when clicked, so they
  // write into the new array.
  tapped = [];
  await userEvent.tab();
  // The button is now as wide as the frame, so showing it puts its right edge at 200.
  await expect.poll(() => Math.round(box('right').right)).toBe(200);
  await userEvent.keyboard('{Enter}');
  expect(tapped).toEqual(['right']);
});
