/*
 * Presses real keys in a browser to check which box an Enter key answers and where the focus
 * stands once a box has closed. Both tests draw `LayersView`, which shows the boxes, beside a
 * button that opens the first one. What follows a box waits for `answered`, so it starts while
 * that box is still closing.
 */
import { render } from 'preact';
import { afterEach, expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { PageStack } from '../pages/PageStack';
import { Page, Pages } from '../pages/Pages';
import { showBox } from './boxes';
import { LayersView } from './LayersView';

afterEach(() => render(null, document.body));

const ask = () => showBox({ title: 'Code', buttons: [], textField: {} });

/** What a scan does: its code may lead to the next box at once. */
async function scan() {
  await ask().answered;
  showBox({ title: 'Welcome', buttons: [{ id: 'ok', text: 'OK' }] });
}

it('takes one Enter key for one thing, and gives the focus back', async () => {
  render(
    <>
      <button type="button" onClick={scan}>
        Scan
      </button>
      <LayersView />
    </>,
    document.body,
  );
  const opener = page.getByRole('button', { name: 'Scan' }).element() as HTMLElement;
  opener.focus();
  // Holds the key down without letting go, so the press that opened the box is still held when the
  // text field takes the focus. It must not answer the box as well.
  await userEvent.keyboard('{Enter>}');
  await expect.element(page.getByRole('textbox')).toHaveFocus();
  await userEvent.keyboard('{/Enter}');
  await userEvent.keyboard('A1{Enter}');

  const ok = page.getByRole('button', { name: 'OK' });
  await expect.element(ok).toHaveFocus();
  // An answered box stays in the document for 250 ms, next to the one that follows it, so the
  // count is polled until one is left.
  await expect.poll(() => document.querySelectorAll('dialog')).toHaveLength(1);
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => document.querySelector('dialog')).toBeNull();
  expect(document.activeElement).toBe(opener);
});

it('reads its text aloud, and leaves the focus with a page that opens while it closes', async () => {
  async function enter() {
    await showBox({ title: 'Terms', message: 'No <b>photos</b>', buttons: [{ id: 'ok', text: 'Accept' }] }).answered;
    // Runs while the closing dialog is still there. The focus must end at the new page's heading
    // and not return to the Enter button.
    stack.push(() => <Page title="Session">Welcome</Page>);
  }
  const stack = new PageStack(() => (
    <Page title="Programme">
      <button type="button" onClick={enter}>
        Enter
      </button>
    </Page>
  ));
  render(
    <>
      <Pages stack={stack} backLabel="Back" />
      <LayersView />
    </>,
    document.body,
  );
  document.querySelector('button')?.focus();
  await userEvent.keyboard('{Enter}');
  await expect.element(page.getByRole('dialog')).toHaveAccessibleDescription('No photos');
  await userEvent.keyboard('{Enter}');
  await expect.element(page.getByRole('heading', { name: 'Session' })).toHaveFocus();
});
