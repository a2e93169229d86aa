import { afterEach, expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { moveFocus } from './focus';

afterEach(() => document.body.replaceChildren());

it('leaves no caret behind in a tapped text, and takes none from a field', async () => {
  document.body.innerHTML = '<p>A row</p><h1 tabindex="-1">Its page</h1><input>';
  await userEvent.click(document.querySelector('p') as HTMLElement);
  expect(getSelection()?.type).toBe('Caret');
  moveFocus(document.querySelector('h1'));
  expect(getSelection()?.type).toBe('None');

  moveFocus(document.querySelector('input'));
  await userEvent.keyboard('typed');
  expect(document.querySelector('input')?.value).toBe('typed');
});
