/*
 * Drives the list in a real browser with touch input and checks what a pull does. Each test draws
 * a fresh list, moves a finger in small steps and polls the status text, because the state changes
 * between frames. The refresh stays pending until the test calls `finish`, so the loading state
 * can be seen before its outcome is chosen.
 */
import { signal } from '@preact/signals';
import type { CDPSession } from 'playwright';
import { render } from 'preact';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { cdp } from 'vitest/browser';
import '../../../resources/styles.css';
import { List } from './List';

const people = Array.from({ length: 100 }, (_, index) => ({ Id: String(index) }));
const source = {
  groups: signal([{ heading: '', items: people }]),
  question: signal(''),
  keyOf: ({ Id }: { Id: string }) => Id,
};
const texts = { pull: 'Pull', release: 'Release', loading: 'Loading', loaded: 'Loaded', lastUpdated: 'Updated today' };

const root = document.createElement('div');
root.style.cssText = 'height: 500px';
document.body.append(root);

const PersonRow = ({ item }: { item: { Id: string } }) => <p>{item.Id}</p>;
const list = () => root.querySelector('.list') as HTMLElement;
const says = (text: string) =>
  expect.poll(() => root.querySelector('[role=status]')?.textContent, { interval: 10 }).toBe(text);

const isBack = () => expect.poll(() => root.querySelector('.pull--down'), { interval: 10 }).toBeNull();

/** A real finger, by way of the browser's own input. */
async function touch(type: 'touchStart' | 'touchMove' | 'touchEnd', y = 0) {
  // The input counts from the corner of the whole page, so the offset of the frame that the test
  // runs in is added. A lifted finger has no points.
  const frame = window.frameElement?.getBoundingClientRect() ?? { x: 0, y: 0 };
  const touchPoints = type === 'touchEnd' ? [] : [{ x: frame.x + 100, y: frame.y + y }];
  await (cdp() as CDPSession).send('Input.dispatchTouchEvent', { type, touchPoints });
}

async function drag(from: number, to: number) {
  for (let step = 1; step <= 10; step++) await touch('touchMove', from + ((to - from) * step) / 10);
}

describe('pulling a list down', () => {
  let finish: (isUpToDate: boolean) => void;
  const onRefresh = vi.fn(
    () =>
      new Promise<boolean>((resolve) => {
        // Kept for the test, which settles the refresh with true or false when it is ready.
        finish = resolve;
      }),
  );

  beforeEach(() =>
    render(<List source={source} row={PersonRow} label="People" pullTexts={texts} onRefresh={onRefresh} />, root),
  );
  afterEach(() => {
    render(null, root);
    onRefresh.mockClear();
  });

  it('refreshes it once it has gone far enough, and says how it goes', async () => {
    await touch('touchStart', 100);
    // The pull counts from the first move, at 106, and the list follows at half speed: (160 - 106)
    // / 2 = 27 px, short of the 64 that release needs. At 300 it is 97.
    await drag(100, 160);
    await says('Pull');
    await drag(160, 300);
    await says('Release');
    expect(onRefresh).not.toHaveBeenCalled();
    await touch('touchEnd');
    await says('Loading');
    finish(true);
    await says('Loaded');
    await isBack();
    expect(onRefresh).toHaveBeenCalledOnce();
  });

  it('snaps back at once when there was nothing to be had', async () => {
    await touch('touchStart', 100);
    await drag(100, 300);
    await touch('touchEnd');
    await says('Loading');
    finish(false);
    await isBack();
    expect(root.textContent).not.toContain('Loaded');
  });

  it('scrolls it as long as it is not at its top', async () => {
    list().scrollTop = 1000;
    await touch('touchStart', 100);
    await drag(100, 300);
    // The finger's 200 px scroll the list back from 1000; the bound of 900 leaves room for what
    // the browser swallows before it starts to scroll.
    expect(list().scrollTop).toBeLessThan(900);
    await touch('touchEnd');
    expect(onRefresh).not.toHaveBeenCalled();
  });
});
