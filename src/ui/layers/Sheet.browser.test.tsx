/*
 * Checks how a sheet opens, closes and treats the focus, with real keys and clicks. `LayersView`
 * is on the page because a sheet only registers itself in a layer and is drawn there. Every test
 * starts with the focus in the `typing` field, and whether that field is editable decides if a
 * sheet may take the focus at once.
 */
import '../../../resources/styles.css';
import { render } from 'preact';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { LayersView } from './LayersView';
import { Sheet, type SheetSettings } from './Sheet';

let sheet: Sheet;

function show(settings: Partial<SheetSettings> = {}) {
  // The settings of a test come last and override these. The short slides let a hidden sheet go
  // after 20 ms.
  sheet = new Sheet({
    css: 'toast-window',
    label: 'Notice',
    slideInMs: 20,
    slideOutMs: 20,
    draw: () => (
      <>
        <input aria-label="Answer" />
        <button type="button" onClick={() => sheet.hide()}>
          Close
        </button>
      </>
    ),
    ...settings,
  });
  sheet.show();
}

/**
 * Asks for `open`, as a sheet that is kept stays in the document while hidden.
 */
const notice = () => document.querySelector('dialog[open]');
const answer = page.getByLabelText('Answer');
const typing = () => document.getElementById('typing') as HTMLInputElement;

beforeEach(() => {
  render(
    <>
      <input id="typing" />
      <button type="button">Send</button>
      <LayersView />
    </>,
    document.body,
  );
  typing().focus();
});

// The layers outlive the rendered page, so a sheet left in them would appear in the next test.
afterEach(() => {
  sheet.destroy();
  render(null, document.body);
});

it('closes by its button only', async () => {
  show({ modal: true });
  // Without `onBack` the dialog has `closedby="none"`. Several presses matter, as a browser may
  // let a page refuse one close request but not the next.
  await userEvent.keyboard('{Escape}{Escape}{Escape}');
  await userEvent.click(document.documentElement, { position: { x: 5, y: 5 }, force: true });
  expect(notice()).not.toBeNull();

  await page.getByRole('button', { name: 'Close' }).click();
  await expect.poll(() => document.querySelector('dialog')).toBeNull();
  expect(document.activeElement).toBe(typing());
});

it('closes by the Escape key where Back closes it', async () => {
  const onBack = vi.fn();
  show({ modal: true, onBack });
  await userEvent.keyboard('{Escape}');
  // Escape raises the dialog's cancel event, which goes through `back()`: that hides the sheet and
  // then calls `onBack`.
  await expect.poll(() => notice()).toBeNull();
  expect(onBack).toHaveBeenCalledOnce();
});

it('leaves an attendee alone who is typing', async () => {
  show();
  await userEvent.keyboard('Hello');
  expect(typing().value).toBe('Hello');
});

it.each([{ urgent: true }, { tall: true }])('takes the focus if it is %o, and gives it back', async (settings) => {
  // A field that can't be edited doesn't count as typing, so the sheet needn't wait.
  typing().readOnly = true;
  show(settings);
  await expect.element(page.getByRole('dialog')).toHaveFocus();
  // The first Enter falls on the dialog itself and presses nothing. The tabs lead to the input and
  // then to Close, which the second Enter presses.
  await userEvent.keyboard('{Enter}{Tab}{Tab}{Enter}');
  expect(document.activeElement).toBe(typing());
});

it('keeps the keys that would lead behind it while it fills the screen, and lets a call be answered', async () => {
  typing().readOnly = true;
  show({ tall: true });
  const tool = page.getByRole('dialog', { name: 'Notice' });
  await expect.element(tool).toHaveFocus();
  // Backwards from the dialog lies the Send button of the page, which must stay out of reach.
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}');
  await expect.element(tool).toHaveFocus();

  const call = new Sheet({
    css: 'toast-window',
    label: 'Call',
    urgent: true,
    draw: () => <button type="button">Accept</button>,
  });
  call.show();
  await expect.element(page.getByRole('dialog', { name: 'Call' })).toHaveFocus();
  // Keys may pass between the tool and the call: Close is the tool's last element, and Accept
  // comes right after it.
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}');
  await expect.element(page.getByRole('button', { name: 'Close' })).toHaveFocus();
  await userEvent.keyboard('{Tab}');
  await expect.element(page.getByRole('button', { name: 'Accept' })).toHaveFocus();

  call.destroy();
  // The focus returns to where it last was in the tool, not to the dialog that had it when the
  // call came.
  await expect.element(page.getByRole('button', { name: 'Close' })).toHaveFocus();
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => document.activeElement).toBe(typing());
});

it('waits for the focus until nobody is typing any more', async () => {
  show({ urgent: true });
  await userEvent.keyboard('Hello{Enter}');
  // Enter belongs to the field as well and must not press anything in the sheet.
  expect([typing().value, sheet.state.peek()]).toEqual(['Hello', 'shown']);
  await userEvent.keyboard('{Tab}');
  await expect.element(page.getByRole('dialog')).toHaveFocus();
});

it('can be put aside and shown again as it was left', async () => {
  show({ keep: true });
  await answer.fill('Yes');
  sheet.hide();
  await expect.poll(() => notice()).toBeNull();
  sheet.show();
  await expect.poll(() => notice()).not.toBeNull();
  // Hiding closes the dialog but leaves its elements mounted, so the input still holds its text.
  await expect.element(answer).toHaveValue('Yes');
});

it('stays when it is shown again while it slides out', async () => {
  show();
  sheet.hide();
  sheet.show();
  // Five times the slide out: if `show` had not cleared the timer, the sheet would be gone by now.
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(notice()).not.toBeNull();
});
