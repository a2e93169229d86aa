/*
 * Mounts a panel of twelve tabs in a real browser and checks what scrolls, when the arrows show,
 * where the keys lead and that panels survive. The tests steer it through one shared signal, set
 * to the first tab before each mount. Scrolling and redrawing follow a write later, so their
 * results are polled.
 */
import '../../../resources/styles.css';
import { signal } from '@preact/signals';
import { render } from 'preact';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { ScrollableTabPanel } from './ScrollableTabPanel';

const NAMES = Array.from({ length: 12 }, (_, index) => `Number ${index}`);
const active = signal('');

beforeEach(() => {
  active.value = 'Number 0';
  const tabs = NAMES.map((id) => ({ id, title: id, draw: () => <input aria-label={`In ${id}`} /> }));
  // As on a page that is still sliding in from the right.
  render(
    <div id="card" style={{ overflow: 'hidden' }}>
      <div style={{ transform: 'translateX(100%)' }}>
        <ScrollableTabPanel tabs={tabs} active={active} label="Numbers" />
      </div>
    </div>,
    document.body,
  );
});

// Unmounting drops the panel's record of opened tabs, which would otherwise carry over into the
// next test.
afterEach(() => render(null, document.body));

function isInSight(name: string) {
  const tab = page.getByRole('tab', { name, exact: true }).element().getBoundingClientRect();
  const strip = page.getByRole('tablist').element().getBoundingClientRect();
  // Both boxes move with the shifted page, so comparing them works even while the card clips it.
  return tab.left >= strip.left && tab.right <= strip.right;
}

it('keeps the active tab in sight and moves nothing else', async () => {
  for (const name of ['Number 9', 'Number 0', 'Number 11']) {
    active.value = name;
    await expect.poll(() => isInSight(name)).toBe(true);
  }
  // Scrolling the tab into view through all its ancestors would move the card too.
  expect(document.getElementById('card')?.scrollLeft).toBe(0);
});

it.each([
  ['right', 'Number 11', 'Number 0'],
  ['left', 'Number 0', 'Number 11'],
])('has an arrow to the %s for a mouse, as long as there are tabs beyond', async (side, last, first) => {
  active.value = first;
  await expect.poll(() => isInSight(first)).toBe(true);
  const arrow = () => document.querySelector<HTMLElement>(`.navigationArrow--${side}`);
  await expect.poll(arrow).not.toBeNull();
  // `click()` returns undefined, so `??` goes on to the check each time. One click moves 80% of
  // the strip's width, and the interval gives the smooth scroll time between clicks.
  await expect.poll(() => arrow()?.click() ?? isInSight(last), { interval: 300 }).toBe(true);
  await expect.poll(arrow).toBeNull();
});

it('goes by arrow keys, around its ends', async () => {
  (page.getByRole('tab', { name: 'Number 0' }).element() as HTMLElement).focus({ preventScroll: true });
  await userEvent.keyboard('{ArrowLeft}');
  expect(active.value).toBe('Number 11');
  // From 11, (11 + 1) % 12 is 0, and the second press leads to 1.
  await userEvent.keyboard('{ArrowRight}{ArrowRight}');
  expect(active.value).toBe('Number 1');
  expect(document.activeElement?.textContent).toBe('Number 1');
});

it('keeps what was typed in a tab', async () => {
  const field = () => document.querySelector<HTMLInputElement>('[aria-label="In Number 0"]');
  const typed = field();
  active.value = 'Number 1';
  await expect.poll(() => typed?.checkVisibility()).toBe(false);
  active.value = 'Number 0';
  await expect.poll(() => typed?.checkVisibility()).toBe(true);
  // The same element, not just an equal one: a redrawn input would have lost its text.
  expect(field()).toBe(typed);
});
