/*
 * Draws the message boxes in a real browser and answers them by button or key, as an attendee
 * would. `LayersView` is rendered first, since the boxes appear in it. The style sheet is needed
 * because one case measures whether a text overflows.
 */
import '../../resources/styles.css';
import { render } from 'preact';
import { expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { LayersView } from '../ui/layers/LayersView';
import { alert, confirm, prompt } from './MessageBox';

it.each([
  ['Done', () => page.getByRole('button', { name: 'Done' }).click(), 'A1'],
  ['Escape', () => userEvent.keyboard('{Escape}'), null],
])('a prompt ended by %s', async (_, end, expected) => {
  render(<LayersView />, document.body);
  // Not awaited yet: the promise settles when the box is ended below.
  const answer = prompt({ title: 'Code' });
  // The blank at the end is trimmed from the answer. Escape answers null although text was typed.
  await page.getByRole('textbox').fill('A1 ');
  await end();
  expect(await answer).toBe(expected);
  await expect.poll(() => document.querySelector('dialog')).toBeNull();
});

it('a confirmation takes the Enter key for a No, also where Yes stands first', async () => {
  render(<LayersView />, document.body);
  const answer = confirm('Leave?', '', { reversed: true });
  // The key goes to whatever has the focus, so it must wait until the button has it.
  await expect.poll(() => document.activeElement?.textContent).toBe('No');
  await userEvent.keyboard('{Enter}');
  expect(await answer).toBe(false);
});

it.each([
  [400, false],
  [8000, true],
])(
  'shows a text of %i letters as far as the screen goes, and takes the Enter key for its OK',
  async (length, scrolls) => {
    render(<LayersView />, document.body);
    const { answered } = alert('News', 'Bring an umbrella. '.repeat(length / 20));
    await expect.element(page.getByRole('button', { name: 'OK' })).toHaveFocus();
    const text = document.querySelector('.messageBox__message') ?? document.body;
    // The content is higher than its visible part just when there is something to scroll.
    expect(text.scrollHeight > text.clientHeight).toBe(scrolls);
    await userEvent.keyboard('{Enter}');
    expect(await answered).toBe('ok');
  },
);
