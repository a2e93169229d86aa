/** Where the keyboard and the screen reader stand. While a box is open nothing behind it can take the focus. */

/** What has the focus, or gets it back: a button that can't be pressed while it sends. */
let holder: Element | null = null;
let boxes = 0;
/** Where the focus goes when a box closes: to the first that can take it then. */
let places: (Element | null)[] = [];
/** The field from which a phone's Back has put the keyboard away. It keeps the focus; given back, that opens the keyboard. */
let leftField: HTMLElement | null = null;
/** In pixels. That of another field may be a little lower. */
const LOWEST_KEYBOARD = 100;

/** At once, or as soon as the boxes above have closed. */
export function moveFocus(element: HTMLElement | null | undefined) {
  if (!element) return;
  if (!takesFocus(element)) {
    if (boxes > 0) places.unshift(element);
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

/** For a box that has to be answered first. The returned function closes it, and gives the focus back. */
export function openModal(dialog: HTMLDialogElement) {
  places.unshift(document.activeElement, holder);
  leftField?.blur(); // The browser would give the focus back by itself.
  boxes += 1;
  dialog.showModal();
  return () => {
    dialog.close();
    places = places.filter((place) => !dialog.contains(place));
    giveTo(null);
    boxes -= 1;
    if (boxes === 0) places = [];
  };
}

/**
 * For what opens beside the page. If it wants the focus it takes it; whoever is typing loses no letter, and comes to it
 * when they leave the field. While it hides what lies behind, keys that lead there come back. That isn't inert: nobody
 * would hear of a room's last seconds. The returned function gives the focus back, and answers whether it was there: a box
 * that has taken it meanwhile doesn't count.
 */
export function lendFocus(element: HTMLElement, isWanted: boolean, hidesPage = () => false) {
  const ending = new AbortController();
  const { signal } = ending;
  let isWaiting = isWanted;
  let before: Element | null = null;
  let wasThere = false;

  function take() {
    if (!isWaiting || signal.aborted || isTyping() || isInHigherSheet()) return;
    if (!element.contains(document.activeElement)) {
      before = document.activeElement; // While another window is in front nobody tells of the move.
      moveFocus(element);
    }
    isWaiting = boxes === 0 && !element.contains(document.activeElement); // It may stand in a card that isn't shown.
  }

  /** Whoever answers a call or uses a tool stays there. */
  const isInHigherSheet = () => boxes === 0 && isBehind(element, document.activeElement?.closest('dialog'));

  function comeBack() {
    if (!isWaiting && !signal.aborted && isBehind(document.activeElement, element) && hidesPage()) moveFocus(element);
  }

  function onFocusIn({ relatedTarget }: FocusEvent) {
    wasThere = true;
    // Whoever comes back from a call, or from what is hidden, still began where they were at first.
    if (before && hidesPage()) return;
    // From another window it comes from nowhere.
    if (relatedTarget instanceof Element && !element.contains(relatedTarget)) before = relatedTarget;
  }

  function onFocusOut() {
    wasThere = boxes > 0;
  }

  element.addEventListener('focusin', onFocusIn, { signal });
  element.addEventListener('focusout', onFocusOut, { signal });
  document.addEventListener('focusin', take, { signal });
  document.addEventListener('focusin', comeBack, { signal });
  addEventListener('blur', () => queueMicrotask(comeBack), { signal }); // Of a frame that takes the focus only the window tells.
  // A phone's keyboard that is put away leaves the focus nowhere.
  document.addEventListener('focusout', ({ relatedTarget }) => !relatedTarget && take(), { signal });
  queueMicrotask(take); // What it stands in may be about to open.
  return () => {
    ending.abort();
    const { activeElement } = document;
    if (activeElement instanceof HTMLElement && element.contains(activeElement)) {
      wasThere = true;
      activeElement.blur(); // It may yet slide out.
    }
    if (wasThere) returnFocus(before);
    return wasThere;
  };
}

/** For what goes: back to where the focus was, once the screen is drawn without it. Nobody who is elsewhere is moved. */
export function returnFocus(before: Element | null) {
  queueMicrotask(() => {
    if (isNowhere()) giveTo(before);
    if (boxes > 0) places.push(before);
  });
}

/**
 * Gives the focus a new place when what has it goes, and gives it back to a button that could not be pressed for a while.
 * Not every browser tells of either, so the page is watched. Returns the function that stops it.
 */
export function keepFocus() {
  const ending = new AbortController();
  holder = document.activeElement;
  const isGone = () => holder?.isConnected === false;
  const isResting = () => !isGone() && holder?.matches('button:disabled'); // A field would open a phone's keyboard.
  const observer = new MutationObserver(() => {
    if (holder === document.activeElement || isResting()) return;
    returnFocus(holder);
    holder = document.activeElement;
  });

  /** Whoever leaves it for a text, or for nothing, is not called back. */
  function onMove() {
    queueMicrotask(() => {
      const { activeElement, body } = document;
      if (activeElement === body) {
        if (isGone() || isResting()) return;
        if (isHidden(holder)) returnFocus(holder);
      }
      holder = activeElement;
    });
  }

  // Before the field itself hears that it has been left: it may redraw the page at once. Of a frame that takes the focus
  // only the window tells.
  const listening = { capture: true, signal: ending.signal };
  for (const type of ['focusin', 'focusout', 'blur']) addEventListener(type, onMove, listening);
  let [width, fullHeight] = [innerWidth, innerHeight];
  const onResize = () => {
    const isTurned = innerWidth !== width;
    fullHeight = isTurned ? innerHeight : Math.max(fullHeight, innerHeight);
    const isPutAway = innerHeight > fullHeight - LOWEST_KEYBOARD && matchMedia('(pointer: coarse)').matches;
    if (!isTurned) leftField = isPutAway ? document.querySelector(':focus:read-write') : null;
    width = innerWidth;
  };
  addEventListener('resize', onResize, { signal: ending.signal });
  observer.observe(document.body, { childList: true, subtree: true, attributeFilter: ['disabled'] });
  return () => {
    ending.abort();
    observer.disconnect();
  };
}

/** What has just been hidden loses the focus only in a moment. */
function isNowhere() {
  const { activeElement, body } = document;
  return !activeElement || activeElement === body || isHidden(activeElement);
}

const isHidden = (element: Element | null) => element?.checkVisibility?.({ visibilityProperty: true }) === false;

/** What comes earlier in the document lies lower on the screen. */
const isBehind = (lower: Element | null, higher: Element | null | undefined) =>
  higher && lower?.compareDocumentPosition(higher) === Node.DOCUMENT_POSITION_FOLLOWING;

/** Nobody can tell what happens in a frame. */
const isTyping = () => document.activeElement?.matches(':read-write, iframe');

/** What it was to return to may have gone meanwhile. Of the headings only that of the page in sight takes the focus. */
function giveTo(element: Element | null) {
  const all = [element, ...places, ...document.querySelectorAll('h1[tabindex]')];
  all.filter((place) => place !== leftField).some(takesFocus);
}

function takesFocus(element: Element | null) {
  if (!(element instanceof HTMLElement) || element === document.body) return false;
  element.focus({ preventScroll: true });
  return document.activeElement === element;
}
