import { shell } from '../../shell/shell';

/**
 * The keyboard of a phone takes a part of the window. Most browsers make the page smaller then, Android's because
 * `index.html` asks them to; those of an iPhone lay the keyboard over it, so the app itself ends above. What is being
 * written in stays in sight in either case.
 */
export function keepClearOfKeyboard() {
  const inSight = window.visualViewport;
  let height = innerHeight;
  inSight?.addEventListener('scroll', endAbove);
  inSight?.addEventListener('resize', () => {
    // Whoever has scrolled on to read, or enlarges the page with two fingers, isn't led back to it.
    const wasInSight = inSight.scale === 1 && liesWithin(height);
    height = innerHeight;
    endAbove();
    if (wasInSight) showField();
  });
  shell.on('keyboardShown', showField);
}

const fieldInUse = () => document.querySelector(':focus:read-write');

function liesWithin(height: number) {
  const { top = 0, bottom = 0 } = fieldInUse()?.getBoundingClientRect() ?? {};
  return bottom > 0 && top < height;
}

function showField() {
  fieldInUse()?.scrollIntoView({ block: 'nearest' });
}

function endAbove() {
  const { offsetTop = 0, height = innerHeight, scale = 1 } = window.visualViewport ?? {};
  // Two fingers that enlarge the page leave less of it in sight, too.
  const isCovered = fieldInUse() !== null && scale === 1;
  const { style } = document.documentElement;
  style.setProperty('--scrolled-out', isCovered ? `${offsetTop}px` : '');
  style.setProperty('--under-keyboard', isCovered ? `${innerHeight - offsetTop - height}px` : '');
}
