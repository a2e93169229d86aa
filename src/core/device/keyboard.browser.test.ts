/*
 * Measures laid-out elements to check that the app's page ends above a phone keyboard and that the
 * focused field stays in sight. The tests fake the two signals `keepClearOfKeyboard` listens to:
 * `show` changes the stubbed visual viewport and fires its resize, while `onKeyboardShown` is the
 * listener handed to the shell. Both run synchronously, so a test can measure right after them.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { browserShell } from '../../shell/browserShell';
import { useShell } from '../../shell/shell';
import '../../ui/Viewport.css';
import { keepClearOfKeyboard } from './keyboard';

const KEYBOARD = 300;

/** What a browser tells of the part in sight. None here has a keyboard to show. */
const inSight = Object.assign(new EventTarget(), { offsetTop: 0, height: innerHeight, scale: 1 });
let onKeyboardShown: () => void;

beforeEach(() => {
  vi.stubGlobal('visualViewport', inSight);
  useShell({
    ...browserShell,
    on(event, listener) {
      if (event === 'keyboardShown') onKeyboardShown = listener;
      return () => {};
    },
  });
  document.body.innerHTML = `
    <div class="viewport">
      <div style="flex: 1; min-height: 0; overflow: auto"><p style="height: 2000px"></p><input></div>
      <footer>Foot</footer>
    </div>`;
  // Comes after both stubs, since it takes `visualViewport` and registers with the shell right
  // away.
  keepClearOfKeyboard();
});

afterEach(() => {
  vi.unstubAllGlobals();
  useShell(browserShell);
  document.body.replaceChildren();
});

const edgesOf = (selector: string) => document.querySelector(selector)?.getBoundingClientRect() ?? new DOMRect();
const field = () => document.querySelector('input');

function show(part: Partial<typeof inSight>) {
  Object.assign(inSight, { offsetTop: 0, height: innerHeight, scale: 1 }, part);
  inSight.dispatchEvent(new Event('resize'));
}

it('ends above a keyboard that lies over the page, with the field in sight, and nowhere else', () => {
  // The field must be visible before the resize, or it wouldn't be scrolled back into sight.
  document.querySelector('.viewport > div')?.scrollTo(0, 2000);
  field()?.focus({ preventScroll: true });
  show({ height: innerHeight - KEYBOARD });
  expect(edgesOf('footer').bottom).toBe(innerHeight - KEYBOARD);
  expect(edgesOf('input').bottom).toBeLessThanOrEqual(edgesOf('footer').top);

  // Of the 300 pixels covered, 100 are now scrolled past at the top, so only 200 remain to be left
  // free below.
  show({ height: innerHeight - KEYBOARD, offsetTop: 100 });
  expect(edgesOf('.viewport')).toMatchObject({ top: 100, bottom: innerHeight - KEYBOARD + 100 });

  show({ height: innerHeight / 2, scale: 2 });
  expect(edgesOf('.viewport')).toMatchObject({ top: 0, bottom: innerHeight });

  field()?.blur();
  show({ height: innerHeight - KEYBOARD });
  expect(edgesOf('footer').bottom).toBe(innerHeight);
});

it('leaves whoever has scrolled on to read where they are', () => {
  const page = document.querySelector('.viewport > div');
  field()?.focus({ preventScroll: true });
  // The field lies below 2000 pixels of text, out of sight, so no resize may scroll to it.
  for (const part of [{ height: innerHeight - KEYBOARD }, { height: innerHeight / 2, scale: 2 }, {}]) {
    show(part);
    expect(page?.scrollTop).toBe(0);
  }
});

it('scrolls to the field when the phone has made room for its keyboard by itself', () => {
  field()?.focus({ preventScroll: true });
  onKeyboardShown();
  expect(edgesOf('input').bottom).toBeLessThanOrEqual(edgesOf('footer').top);
});
