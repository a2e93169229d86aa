/*
 * Runs the carousel in a real browser and judges it by where its pages lie, not by its state.
 * Rotation, touch, locking and dots are each driven from outside, then `shown` tells which page
 * has come to rest. Each test draws into the body, which is emptied afterwards.
 */
import '../../../resources/styles.css';
import { render } from 'preact';
import { afterEach, expect, it, onTestFinished, vi } from 'vitest';
import { page } from 'vitest/browser';
import { Carousel, LockedCarousel } from './Carousel';

const PAGES = ['one', 'two', 'three'].map((name) => (
  <button key={name} type="button" style={{ height: '50px' }}>
    {name}
  </button>
));

afterEach(() => render(null, document.body));

/** The page that fills the carousel, once it has come to rest. */
function shown() {
  const { left } = (document.querySelector('.carousel__track') as HTMLElement).getBoundingClientRect();
  const pages = [...document.querySelectorAll('.carousel__page')];
  // Within one pixel counts as at rest; in the middle of a slide no page matches and the result is
  // undefined.
  return pages.find((page) => Math.abs(page.getBoundingClientRect().left - left) < 1)?.textContent;
}

it('rotates from the last page to the first', async () => {
  render(
    <>
      <Carousel rotateEvery={700}>{PAGES}</Carousel>
      <p>Beside it</p>
    </>,
    document.body,
  );
  await page.getByText('Beside it').hover(); // an earlier test may have left the pointer where it holds the rotation
  const seen: string[] = [];
  const watch = () => {
    const name = shown();
    // Keeps changes only, so a page seen in many polls is listed once and the gaps during slides
    // are skipped.
    if (name && name !== seen.at(-1)) seen.push(name);
    return seen.join(' ');
  };
  await expect.poll(watch, { interval: 20 }).toContain('one two three one two');
});

it('stands still under a finger, and slides for nobody who wants less motion', async () => {
  // Only intervals are faked: the rotation moves by hand, while frames and other timers run on.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const media = vi.spyOn(window, 'matchMedia');
  // Matches the query for less motion but not the one for hover, so pages change without sliding
  // and a resting pointer can't hold them.
  media.mockImplementation((query) => ({ ...new EventTarget(), matches: query.includes('motion') }) as MediaQueryList);
  onTestFinished(() => {
    media.mockRestore();
    vi.useRealTimers();
  });
  render(<Carousel rotateEvery={700}>{PAGES}</Carousel>, document.body);
  // The interval starts in an effect after the drawing; advancing the clock earlier would turn
  // nothing.
  await expect.poll(() => vi.getTimerCount()).toBe(1);
  const track = document.querySelector('.carousel__track') as HTMLElement;
  const touch = (type: string, targetTouches: object[]) =>
    track.dispatchEvent(Object.assign(new Event(type, { bubbles: true }), { targetTouches }));

  touch('touchstart', [{}]);
  vi.advanceTimersByTime(700);
  expect(shown()).toBe('one');
  touch('touchend', []);
  vi.advanceTimersByTime(700);
  expect(shown()).toBe('two');
});

it('lets only the app turn the pages of a locked one', async () => {
  const draw = (page: number) => render(<LockedCarousel page={page}>{PAGES}</LockedCarousel>, document.body);
  draw(0);
  const track = document.querySelector('.carousel__track') as HTMLElement;
  expect(getComputedStyle(track).overflowX).toBe('hidden');
  document.querySelectorAll('button')[1]?.focus(); // would bring its page into view
  // Pages out of view are inert in a locked carousel, so the second button refuses the focus.
  expect(document.activeElement).toBe(document.body);
  draw(2);
  await expect.poll(() => shown()).toBe('three');
});

it('goes to the page whose dot is tapped at once', async () => {
  render(<Carousel indicator>{PAGES}</Carousel>, document.body);
  document.querySelectorAll<HTMLElement>('.carouselDot')[1]?.click();
  await expect.poll(shown).toBe('two');
});
