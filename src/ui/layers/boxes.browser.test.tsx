import { render } from 'preact';
import { afterEach, expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { showBox } from './boxes';
import { LayersView } from './LayersView';

afterEach(() => render(null, document.body));

const ask = () => showBox({ title: 'Code', buttons: [], textField: true });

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
  await userEvent.keyboard('{Enter>}');
  await expect.element(page.getByRole('textbox')).toHaveFocus();
  await userEvent.keyboard('{/Enter}');
  await userEvent.keyboard('A1{Enter}');

  const ok = page.getByRole('button', { name: 'OK' });
  await expect.element(ok).toHaveFocus();
  await expect.poll(() => document.querySelectorAll('dialog')).toHaveLength(1);
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => document.querySelector('dialog')).toBeNull();
  expect(document.activeElement).toBe(opener);
});
