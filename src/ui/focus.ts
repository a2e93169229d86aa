/** Where the keyboard and the screen reader stand. While a box is open nothing behind it can take the focus. */

let holders = 0;
/** What gets the focus when the last box has closed. */
let next: Element | null = null;

/** At once, or as soon as the boxes above have closed. */
export function moveFocus(element: HTMLElement | null | undefined) {
  if (element && holders > 0) next = element;
  element?.focus({ preventScroll: true });
  if (element === document.activeElement && !element?.matches(':read-write')) dropCaret();
}

/**
 * A tap on a text leaves an unseen caret there. Once that text is covered, the browser searches all of the page for
 * another place for it, in every frame.
 */
function dropCaret() {
  const selection = getSelection();
  if (selection?.type === 'Caret') selection.removeAllRanges();
}

/** For a box that opens. One often follows another: the last to call the returned function closes, and gives back. */
export function holdFocus() {
  if (holders === 0) next = document.activeElement;
  holders += 1;
  return (close: () => void) => {
    holders -= 1;
    if (holders > 0) return;
    close();
    // What opened the box may have gone meanwhile. Of the pages' headings only that of the one in sight takes the focus.
    [next, ...document.querySelectorAll('.page h1')].some(takesFocus);
    next = null;
  };
}

function takesFocus(element: Element | null) {
  if (!(element instanceof HTMLElement) || element === document.body) return false;
  element.focus({ preventScroll: true });
  return document.activeElement === element;
}
