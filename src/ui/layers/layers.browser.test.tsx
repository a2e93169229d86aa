/*
 * Checks that Back, whether from the browser or the phone, takes away one thing at a time from the
 * top, and that the focus and the page below survive it. Each test puts boxes, sheets and covers
 * over a plain home view and compares the names in sight after every step. The browser's history
 * runs alongside, written by `followBackButton`, so the helpers wait until it agrees with
 * `stepsBack` before they press Back or end a test.
 */
import '../../../resources/styles.css';
import { signal } from '@preact/signals';
import { render } from 'preact';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import { Page } from '../pages/Pages';
import { showView } from '../screen';
import { Viewport } from '../Viewport';
import { showBox } from './boxes';
import { followBackButton } from './browserBack';
import { Cover } from './Cover';
import { goBack, stepsBack } from './layers';
import { Sheet, type SheetSettings } from './Sheet';

const views = { home: () => <input aria-label="Below" /> };
let stopFollowing: () => void;

// The tests share one browser history. The depth left in its current entry is cleared before the
// following starts, or it would count as steps of the new test.
beforeEach(() => {
  history.replaceState(null, '');
  showView('home');
  render(<Viewport views={views} />, document.body);
  stopFollowing = followBackButton();
});
// Entries are dropped asynchronously. Stopping before that is done could let a late step back
// arrive in the next test.
afterEach(async () => {
  await isRecorded();
  stopFollowing();
});

/**
 * In step means that the depth in the history entry equals the steps that Back can take. An entry
 * without a state counts as depth 0.
 */
const isRecorded = () => expect.poll(() => (history.state?.depth ?? 0) - stepsBack.value).toBe(0);

/**
 * Waits for the history first, because a `popstate` that arrives while the app is itself
 * travelling is not followed. It resolves at the event, before the screen has followed, so callers
 * poll for the result.
 */
async function browserBack() {
  await isRecorded();
  await new Promise((resolve) => {
    addEventListener('popstate', resolve, { once: true });
    history.back();
  });
}

/**
 * Names the headings of pages that are not inert and the open dialogs. They are sorted by name, so
 * the result tells what is there but not what lies on top.
 */
const inSight = () =>
  Array.from(
    document.querySelectorAll('.page:not([inert]) h1, dialog[open]'),
    (each) => each.ariaLabel ?? each.textContent,
  )
    .sort()
    .join(' ');

function showSheet(label: string, settings: Partial<SheetSettings>) {
  const sheet = new Sheet({ css: '', label, slideOutMs: 0, draw: () => label, ...settings });
  sheet.show();
  return sheet;
}

it.each([
  ['the browser’s Back', browserBack],
  ['the phone’s key', () => goBack('phone')],
])('%s closes what is on top, and what lay below is as it was', async (_, back) => {
  const below = page.getByLabelText('Below');
  await below.fill('typed');
  const field = below.element();

  const call = showSheet('call', { urgent: true });
  const box = showBox({ title: 'box', buttons: [], escapeButton: 'no' });
  showSheet('toast', { onBack() {} });
  // Opened last, yet it lies below the box and the toast: the order of the layers counts, not the
  // order of opening. Its two pages take a step each.
  new Cover(() => <Page title="room">…</Page>, { backLabel: 'Back' }).stack.push(() => <Page title="chat">…</Page>);
  await expect.poll(inSight).toBe('box call chat toast');
  expect(field.closest('[inert]')).not.toBeNull();

  // What is left after each step: the box goes first, then the toast, the chat and the room. The
  // call has no `onBack` and stays throughout.
  for (const left of ['call chat toast', 'call chat', 'call room', 'call']) {
    await back();
    await expect.poll(inSight).toBe(left);
  }
  expect(await box.answered).toBe('no');
  // The very same element, so the view below was covered and not drawn anew.
  expect(below.element()).toBe(field);
  await expect.element(below).toHaveValue('typed');
  await expect.element(below).toHaveFocus();
  call.destroy();
});

it('leaves the focus at the heading in sight when what was pressed has gone, with a cover or without one', async () => {
  const isThere = signal(true);
  const Pressed = () => (isThere.value ? <button type="button">Join</button> : null);
  const room = () => (
    <Page title="room">
      <Pressed />
    </Page>
  );
  const cover = new Cover(room, { backLabel: 'Back' });
  const join = page.getByRole('button', { name: 'Join' });
  await expect.element(join).toBeVisible();
  const heading = page.getByRole('heading', { name: 'room' });
  // In the first round the button vanishes while a call covers the room, so there is nothing to
  // give the focus back to when the call closes. In the second it vanishes in plain sight.
  for (const opensCall of [true, false]) {
    isThere.value = true;
    await expect.element(join).toBeVisible();
    (join.element() as HTMLElement).focus();
    const call = opensCall && new Cover(() => <Page title="call">…</Page>, { backLabel: 'Back' });
    isThere.value = false;
    await expect.element(join).not.toBeInTheDocument();
    if (call) call.close();
    await expect.element(heading).toHaveFocus();
  }
  cover.close();
});

it('begins at the heading of the page that comes back when nothing there had the focus', async () => {
  const cover = new Cover(() => <Page title="room">…</Page>, { backLabel: 'Back' });
  cover.stack.push(() => <Page title="chat">…</Page>);
  await expect.element(page.getByRole('heading', { name: 'chat' })).toHaveFocus();
  await goBack('phone');
  await expect.element(page.getByRole('heading', { name: 'room' })).toHaveFocus();
  cover.close();
});

it('lets a call be answered whatever is asked in front of it, and the question too', async () => {
  const onAnswer = vi.fn();
  const draw = () => (
    <button type="button" onClick={onAnswer}>
      Accept
    </button>
  );
  const accept = () => page.getByRole('button', { name: 'Accept' }).click();
  document.querySelector('input')?.blur(); // or the call would wait until the attendee has written
  const early = showBox({ title: 'early', buttons: [{ id: 'yes', text: 'Yes' }] });
  const call = showSheet('call', { urgent: true, draw });
  await accept();
  const menu = showSheet('menu', { modal: true, onBack() {} });
  await accept();
  await browserBack();
  await page.getByRole('button', { name: 'Yes' }).click();
  expect([await early.answered, menu.state.peek()]).toEqual(['yes', 'hidden']);
  await expect.poll(inSight).toBe('call');
  await expect.element(page.getByRole('dialog', { name: 'call' })).toHaveFocus();
  await accept();
  // Once over the early box, once over the modal menu and once with the call alone.
  expect(onAnswer).toHaveBeenCalledTimes(3);
  call.destroy();
});

it('lets Back answer the question of a page that it wanted to leave, and stays at a box without a way out', async () => {
  let questions = 0;
  const ask = async () => {
    questions += 1;
    return (await showBox({ title: 'sure', buttons: [], escapeButton: 'no' }).answered) === 'yes';
  };
  const cover = new Cover(
    () => (
      <Page title="room" mayLeave={ask}>
        …
      </Page>
    ),
    { backLabel: 'Back' },
  );
  await expect.poll(inSight).toBe('room');
  // The first Back makes the page ask, and the question takes a step of its own. The second Back
  // answers "no" to it, so the room stays.
  await browserBack();
  await expect.poll(inSight).toBe('room sure');
  await browserBack();
  await expect.poll(inSight).toBe('room');

  const waiting = showBox({ title: 'wait', buttons: [] });
  await browserBack();
  // Back has used up an entry although the box stayed. With two steps on screen the browser lands
  // at depth 1, and depth 2 has to be recorded again. The count of questions stays at 1, as Back
  // did not get through to the room.
  await isRecorded();
  expect([inSight(), questions]).toEqual(['room wait', 1]);
  waiting.hide();
  cover.close();
  await expect.poll(inSight).toBe('');
});
