/*
 * Runs the focus rules in a real browser, by opening modal boxes, lending the focus to elements
 * beside the page and looking at the id of the active element. Some tests also start keepFocus,
 * which watches the page until its returned function is called. lendFocus and returnFocus work in
 * a microtask, so their results are mostly polled for, while closing a modal box shows at once.
 */
import { afterEach, expect, it, onTestFinished, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { keepFocus, lendFocus, moveFocus, openModal } from './focus';

// The count of boxes and the places to return to live in the module and outlast the elements, so a
// test has to close what it has opened.
afterEach(() => document.body.replaceChildren());

const byId = <Kind extends HTMLElement = HTMLButtonElement>(id: string) => document.getElementById(id) as Kind;
const focused = () => document.activeElement?.id;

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

it('goes back through each box that is still open, also from a call that rings over them', async () => {
  document.body.innerHTML = `<button id="opener"></button><dialog id="first"><button></button><button id="more"></button></dialog>
    <dialog id="second"><button id="ok"></button><div id="call" tabindex="-1"></div></dialog>`;
  byId('opener').focus();
  const closeFirst = openModal(byId('first'));
  byId('more').focus();
  const closeSecond = openModal(byId('second'));
  const endCall = lendFocus(byId('call'), true);
  await expect.poll(focused).toBe('call');
  endCall();
  await expect.poll(focused).toBe('ok');
  // Places inside the second box are dropped as it closes, so the next that can take the focus is
  // the button in the first.
  closeSecond();
  expect(focused()).toBe('more');
  closeFirst();
  expect(focused()).toBe('opener');
});

it('comes to a call when a phone’s keyboard is put away, and back though another window had it meanwhile', async () => {
  document.body.innerHTML = '<input id="field"><button id="opener"></button><div id="call" tabindex="-1"></div>';
  byId('field').focus();
  const endFirst = lendFocus(byId('call'), true);
  await Promise.resolve();
  expect(focused()).toBe('field');
  // The focusout names no next element, which makes the waiting call try again.
  byId('field').blur();
  expect(focused()).toBe('call');
  endFirst();

  // This comes before the microtask that endFirst has queued, which then finds the focus in use
  // and leaves it.
  byId('opener').focus();
  const endSecond = lendFocus(byId('call'), true);
  await expect.poll(focused).toBe('call');
  // As when another window is visited, the focus returns from nowhere, so the opener stays
  // remembered.
  byId('call').blur();
  byId('call').focus();
  endSecond();
  await expect.poll(focused).toBe('opener');
});

it('comes to a call and back while another window is in front, and no event tells of it', async () => {
  document.body.innerHTML = '<button id="opener"></button><div id="call" tabindex="-1"></div>';
  byId('opener').focus();
  // Stopped in the capture phase at the window, the events don't reach the focusin and focusout
  // listeners of lendFocus, which has to read document.activeElement itself.
  const silence = new AbortController();
  for (const type of ['focusin', 'focusout'])
    addEventListener(type, (event) => event.stopPropagation(), { capture: true, signal: silence.signal });
  const end = lendFocus(byId('call'), true);
  await expect.poll(focused).toBe('call');
  end();
  await expect.poll(focused).toBe('opener');
  silence.abort();
});

it('comes to what has opened out of sight as soon as somebody is there', async () => {
  document.body.innerHTML = `<section inert><div id="topics" tabindex="-1"></div></section><button id="menu"></button>
    <button id="card"></button>`;
  const end = lendFocus(byId('topics'), true);
  // A failed try: inert keeps the topics from taking the focus, so they go on waiting until the
  // next focusin.
  byId('menu').focus();
  expect(focused()).toBe('menu');
  document.querySelector('section')?.removeAttribute('inert');
  byId('card').focus();
  expect(focused()).toBe('topics');
  end();
  await expect.poll(focused).toBe('card');
});

it('stays in a tool while rooms open behind it, and comes to them afterwards', async () => {
  document.body.innerHTML = `<button id="opener"></button><section id="topics" tabindex="-1"></section>
    <dialog open id="tool" tabindex="-1"><button id="first"></button><button id="second"></button></dialog>`;
  byId('opener').focus();
  const endTool = lendFocus(byId('tool'), true, () => true);
  await expect.poll(focused).toBe('tool');
  byId('first').focus();
  const endRooms = lendFocus(byId('topics'), true);
  await Promise.resolve();
  expect(focused()).toBe('first');
  // The tool hides the page and lies later in the document, so comeBack fetches the focus from the
  // topics.
  byId('topics').focus();
  expect(focused()).toBe('tool');
  byId('second').focus();
  expect(focused()).toBe('second');
  // Its blur lets the waiting rooms in first; the return to the opener then finds the focus in
  // use.
  endTool();
  await expect.poll(focused).toBe('topics');
  endRooms();
});

it('comes to the higher of two that have waited, and stays there', async () => {
  document.body.innerHTML = `<input id="field"><button id="send"></button><dialog open id="tool" tabindex="-1"></dialog>
    <dialog open id="call" tabindex="-1"><button id="accept"></button></dialog>`;
  byId('field').focus();
  const ends = ['tool', 'call'].map((id) => lendFocus(byId(id), true));
  byId('send').focus();
  expect(focused()).toBe('call');
  // The tool is waiting again, but won't take the focus from a dialog that lies above it.
  byId('accept').focus();
  expect(focused()).toBe('accept');
  for (const end of ends) end();
});

it('opens no phone’s keyboard that its Back has put away, neither after a notice nor after a box', async () => {
  document.body.innerHTML = `<h1 id="heading" tabindex="-1">A page</h1><input id="field"><dialog id="box"><button></button></dialog>
    <div id="notice"><button id="close"></button></div>`;
  vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: true } as MediaQueryList);
  const height = vi.spyOn(window, 'innerHeight', 'get').mockReturnValue(800);
  onTestFinished(() => void vi.restoreAllMocks());
  onTestFinished(keepFocus());
  // A height of 500 counts as an open keyboard and 800 as none, since the limit is 800 - 100 =
  // 700.
  const keyboardMakes = (pageHeight: number) => {
    height.mockReturnValue(pageHeight);
    dispatchEvent(new Event('resize'));
  };
  for (const isTyping of [true, false]) {
    for (const open of [() => openModal(byId('box')), () => lendFocus(byId('notice'), false)]) {
      byId('field').focus();
      keyboardMakes(500);
      if (!isTyping) keyboardMakes(800);
      const close = open();
      // Under the modal box the notice is inert, so this moves the focus only in the rounds
      // without a box.
      byId('close').focus();
      if (isTyping) keyboardMakes(800); // by itself
      close();
      await expect.poll(focused).toBe(isTyping ? 'field' : 'heading');
    }
  }
});

it('goes to the heading when what was pressed is hidden', async () => {
  document.body.innerHTML = '<h1 id="heading" tabindex="-1">A page</h1><nav><button id="tab">Message</button></nav>';
  const stop = keepFocus();
  byId('tab').focus();
  document.querySelector('nav')?.style.setProperty('display', 'none');
  await expect.poll(focused).toBe('heading');
  stop();
});

it('waits for a button that can’t be pressed while it sends, and calls nobody back who has left it', async () => {
  document.body.innerHTML = '<h1 id="heading" tabindex="-1">A page</h1><p>Its text</p><button id="send">Send</button>';
  const stop = keepFocus();
  document.body.append('More text');
  await new Promise(requestAnimationFrame);
  expect(focused()).toBe('');
  byId('send').focus();
  // A disabled button stays the holder, so enabling it again brings the focus back.
  byId('send').disabled = true;
  await expect.poll(focused).toBe('');
  byId('send').disabled = false;
  await expect.poll(focused).toBe('send');

  // The click makes the body the holder, so the button's removal moves nothing.
  await userEvent.click(document.querySelector('p') as HTMLElement);
  byId('send').remove();
  await new Promise(requestAnimationFrame);
  expect(focused()).toBe('');
  stop();
});
