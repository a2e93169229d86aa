/*
 * Draws an accordion around content of a known height and checks whether real layout leaves it an
 * expand button.
 */
import '../../../resources/styles.css';
import { render } from 'preact';
import { afterEach, expect, it } from 'vitest';
import { Accordion } from './Accordion';

afterEach(() => render(null, document.body));

it.each<[content: number, initialHeight: number, canExpand: boolean]>([
  [40, 64, false],
  [90, 64, true],
  [40, 0, true],
])(
  '%i pixels of content, of which %i are seen at first, can be expanded: %s',
  async (height, initialHeight, canExpand) => {
    render(
      <Accordion title="Profile" initialHeight={initialHeight}>
        <p style={{ height }}>Trees</p>
      </Accordion>,
      document.body,
    );
    // The button is there at first and goes only after the ResizeObserver has found that the
    // content fits, hence the polling.
    await expect.poll(() => document.querySelectorAll('button').length).toBe(canExpand ? 1 : 0);
  },
);
