import { effect } from '@preact/signals';
import { type ComponentChildren, createContext } from 'preact';
import { useContext, useEffect, useLayoutEffect, useRef } from 'preact/hooks';
import { moveFocus } from '../focus';
import { Icon } from '../Icon';
import { barsInSight } from '../screen';
import type { PageEntry, PageStack } from './PageStack';
import { Pinned, PinnedPlaceHolder } from './Pinned';
import './Pages.css';

interface Frame {
  stack: PageStack;
  page: PageEntry;
  /** What stands at the start of the bar after the back button: a home or a menu button. */
  leading?: ComponentChildren;
  backLabel: string;
}

const FrameContext = createContext<Frame | null>(null);

interface PagesProps {
  stack: PageStack;
  leading?: ComponentChildren;
  backLabel: string;
}

/** Draws a stack's pages: the top one slides in over the one below. */
export function Pages({ stack, leading, backLabel }: PagesProps) {
  return (
    <div class="pages">
      {stack.pages.value.map((page) => (
        <PageView key={page} frame={{ stack, page, leading, backLabel }} />
      ))}
      {stack.pages.value.map((page) => page.pinned.value && <Pinned key={page.pinned} page={page} stack={stack} />)}
    </div>
  );
}

function PageView({ frame }: { frame: Frame }) {
  const { page, stack } = frame;
  const isTop = page === stack.top;
  const view = useRef<HTMLElement>(null);
  const lastPressed = useRef<HTMLElement | null>(null);
  const wasCovered = useRef(false);

  // Coming back, the keyboard and the screen reader go on where they left, or at the top when that has gone or, as with
  // a tapped button of an iPhone, never had the focus.
  useLayoutEffect(() => {
    const pressed = lastPressed.current;
    if (isTop && wasCovered.current) moveFocus(pressed?.isConnected ? pressed : view.current?.querySelector('h1'));
    wasCovered.current = !isTop;
  }, [isTop]);

  return (
    <section
      ref={view}
      class={page.leaving.value ? 'page page--leaving' : 'page'}
      inert={!isTop}
      onFocusIn={({ target }) => {
        if (target instanceof HTMLElement && target.matches('button, [role="button"]')) lastPressed.current = target;
      }}
    >
      <FrameContext.Provider value={frame}>{page.draw()}</FrameContext.Provider>
    </section>
  );
}

interface PageProps {
  title: string;
  /** At the end of the bar. */
  buttons?: ComponentChildren;
  /** Asked before the attendee goes back; false stays. */
  mayLeave?: PageEntry['mayLeave'];
  /** Asked before another card is opened, too: for a queue or a call that would be forgotten there. */
  holdsCard?: boolean;
  children: ComponentChildren;
}

/** A page with its bar. The bar belongs to the page, so going back needs no change to it. */
export function Page({ title, buttons, mayLeave = () => true, holdsCard = false, children }: PageProps) {
  const frame = useContext(FrameContext);
  const heading = useRef<HTMLHeadingElement>(null);
  const content = useContentBetweenBars();
  const isFirst = !frame?.stack.hasWayBack(frame.page);

  if (frame) {
    frame.page.mayLeave = mayLeave; // also when there is nothing to ask any more
    frame.page.holdsCard = holdsCard;
  }

  // A page that begins with a field has put the cursor there: phones open their keyboard only during the tap.
  useEffect(() => {
    const isInPage = heading.current?.closest('.page')?.contains(document.activeElement);
    if (!isFirst && !isInPage) moveFocus(heading.current);
  }, []);

  return (
    <>
      <header class="toolbar navigationBar">
        <div class="navigationBar__start">
          {frame && !isFirst && (
            <button type="button" class="backButton" aria-label={frame.backLabel} onClick={() => frame.stack.back()}>
              <Icon css="fas fa-chevron-left" />
            </button>
          )}
          {isFirst && frame?.leading}
        </div>
        <h1 ref={heading} class="navigationBar__title" tabIndex={-1}>
          {title}
        </h1>
        <div class="navigationBar__end">{buttons}</div>
      </header>
      {frame && <PinnedPlaceHolder page={frame.page} stack={frame.stack} />}
      <div ref={content} class="page__content">
        {children}
      </div>
    </>
  );
}

/** For the element that a page has between its bars: things that float stay over that. */
export function useContentBetweenBars() {
  const content = useRef<HTMLDivElement>(null);
  const { stack, page } = useContext(FrameContext) ?? {};
  useLayoutEffect(() => {
    const element = content.current;
    if (!element || !stack) return;
    const observer = new ResizeObserver(() => {
      barsInSight.value = spaceAround(element);
    });
    return effect(() => {
      if (!stack.isInSight() || stack.top !== page) return;
      observer.observe(element);
      return () => {
        observer.disconnect();
        barsInSight.value = { top: 0, right: 0, bottom: 0, left: 0 };
      };
    });
  }, [stack, page]);
  return content;
}

/** Once its page and its card have slid in: while they do, their rectangles lie beside the window. */
function spaceAround(element: HTMLElement) {
  let [top, left] = [0, 0];
  for (let part: Element | null = element; part instanceof HTMLElement; part = part.offsetParent) {
    top += part.offsetTop;
    left += part.offsetLeft;
  }
  const [right, bottom] = [innerWidth - left - element.offsetWidth, innerHeight - top - element.offsetHeight];
  return { top, right, bottom, left };
}

/** The stack's entry of the page that is being drawn. */
export const usePageEntry = () => useContext(FrameContext)?.page;

/** Stands for a page whose script is on its way, so that a tap is answered at once and can be taken back. */
export function OpeningPage({ children }: { children?: ComponentChildren }) {
  const frame = useContext(FrameContext);
  const content = (
    <>
      <div class="page__opening" />
      <div class="page__awaited" role="status">
        {children}
      </div>
    </>
  );
  return frame ? <Page title="">{content}</Page> : content;
}
