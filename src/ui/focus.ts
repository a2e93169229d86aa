/** Where the keyboard and the screen reader stand. While a box is open nothing behind it can take the focus. */

let holders = 0;
/** What gets the focus when the last box has closed. */
let next: Element | null = null;

/** At once, or as soon as the boxes above have closed. */
export function moveFocus(element: HTMLElement | null | undefined) {
  if (!element) return;
  if (!takesFocus(element)) {
    if (holders > 0) next = element;
  } else if (!element.matches(':read-write')) dropCaret();
}

/**
 * A tap on a text leaves an unseen caret there. Once that text is covered, the browser searches all of the page for
 * another place for it, in every frame.
 */
function dropCaret() {
  const selection = getSelection();
  if (selection?.type === 'Caret') selection.removeAllRanges();
}

/** For a box that has to be answered first. The last of several to call the returned function closes, and gives back. */
export function openModal(dialog: HTMLDialogElement) {
  if (holders === 0) next = document.activeElement;
  holders += 1;
  dialog.showModal();
  return () => {
    holders -= 1;
    if (holders > 0) return;
    dialog.close();
    giveTo(next);
    next = null;
  };
}

/**
 * For what opens beside the page. If it wants the focus it takes it; whoever is typing loses no letter, and comes to it
 * when they leave the field. The returned function gives the focus back, and answers whether it was there: a box that has
 * taken it meanwhile doesn't count.
 */
export function lendFocus(element: HTMLElement, isWanted: boolean) {
  const ending = new AbortController();
  const { signal } = ending;
  let before: Element | null = null;
  let wasThere = false;

  function take() {
    if (signal.aborted || element.contains(document.activeElement)) return;
    if (isTyping()) document.addEventListener('focusin', take, { once: true, signal });
    else moveFocus(element);
  }

  function onFocusIn({ relatedTarget }: FocusEvent) {
    const from = relatedTarget instanceof Element ? relatedTarget : null;
    if (!element.contains(from)) before = from;
    wasThere = true;
  }

  function onFocusOut() {
    wasThere = holders > 0;
  }

  element.addEventListener('focusin', onFocusIn, { signal });
  element.addEventListener('focusout', onFocusOut, { signal });
  if (isWanted) queueMicrotask(take); // What it stands in may be about to open.
  return () => {
    ending.abort();
    if (element.contains(document.activeElement)) {
      if (document.activeElement instanceof HTMLElement) document.activeElement.blur(); // It may yet slide out.
      returnFocus(before);
    }
    return wasThere;
  };
}

/** For what goes: back to where the focus was, once the screen is drawn without it. Nobody who is elsewhere is moved. */
export function returnFocus(before: Element | null) {
  queueMicrotask(() => {
    if (holders === 0 && isNowhere()) giveTo(before);
    else if (holders > 0 && !next?.isConnected) next = before;
  });
}

/**
 * Gives the focus a new place when a pressed button goes. Not every browser tells of that, so the page is watched. Returns
 * the function that stops it.
 */
export function keepFocus() {
  let holder: Element | null = null;
  const observer = new MutationObserver(() => {
    if (!holder || holder.isConnected) return;
    holder = null;
    returnFocus(null);
  });
  const onFocusIn = ({ target }: FocusEvent) => {
    holder = target instanceof Element ? target : null;
  };

  document.addEventListener('focusin', onFocusIn);
  observer.observe(document.body, { childList: true, subtree: true });
  return () => {
    document.removeEventListener('focusin', onFocusIn);
    observer.disconnect();
  };
}

/** What has just been hidden loses the focus only in a moment. */
function isNowhere() {
  const { activeElement, body } = document;
  return (
    !activeElement || activeElement === body || activeElement.checkVisibility?.({ visibilityProperty: true }) === false
  );
}

/** Nobody can tell what happens in a frame. */
const isTyping = () => document.activeElement?.matches(':read-write, iframe');

/** What it was to return to may have gone meanwhile. Of the headings only that of the page in sight takes the focus. */
function giveTo(element: Element | null) {
  [element, ...document.querySelectorAll('h1[tabindex]')].some(takesFocus);
}

function takesFocus(element: Element | null) {
  if (!(element instanceof HTMLElement) || element === document.body) return false;
  element.focus({ preventScroll: true });
  return document.activeElement === element;
}
