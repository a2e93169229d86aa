import type { ComponentChildren } from 'preact';
import { useId, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { Icon } from '../Icon';
import { scaled } from '../textSize';
import './Accordion.css';

interface Props {
  title: string;
  /** How much of the content is seen before it is expanded, in pixels at the usual text size. */
  initialHeight?: number;
  /** For content that fits the initial height. */
  hideExpandButton?: boolean;
  children: ComponentChildren;
}

/** A section that starts with a glimpse of its content, or with none. */
export function Accordion({ title, initialHeight = 0, hideExpandButton = false, children }: Props) {
  const [expanded, setExpanded] = useState(false);
  const id = useId();
  const { content, fits } = useFitting();
  const isWhole = hideExpandButton || fits;
  const isCut = !expanded && !isWhole;
  const height = scaled(initialHeight);
  return (
    <section class="accordion">
      <header class="accordion__heading">
        <h3 id={`${id}title`} class="sectionTitleNew">
          {title}
        </h3>
        {!isWhole && (
          <button
            type="button"
            class="baseButton"
            aria-labelledby={`${id}title`}
            aria-controls={id}
            aria-expanded={expanded}
            onClick={() => setExpanded(!expanded)}
          >
            <Icon css={`fas fa-angle-${expanded ? 'up' : 'down'} unstyledIcon accordionIcon lightBlackColor`} />
          </button>
        )}
      </header>
      <div
        id={id}
        class={isCut && initialHeight ? 'accordionContent accordionContent--cut' : 'accordionContent'}
        style={{ height: isCut ? height : undefined, minHeight: height }}
        inert={isCut && !initialHeight}
        onFocusIn={({ target }) => {
          // Somebody who moves by keyboard must see where they are.
          if (target instanceof Element && target.matches(':focus-visible')) setExpanded(true);
        }}
      >
        <div ref={content}>{children}</div>
      </div>
    </section>
  );
}

/** Whether the content, which lies in a frame, is no higher than the frame's least height. */
function useFitting() {
  const content = useRef<HTMLDivElement>(null);
  const [fits, setFits] = useState(false);
  useLayoutEffect(() => {
    const [element, frame] = [content.current, content.current?.parentElement];
    if (!element || !frame) return;
    const observer = new ResizeObserver(() => {
      const height = element.getBoundingClientRect().bottom - frame.getBoundingClientRect().top;
      setFits(height <= Number.parseFloat(getComputedStyle(frame).minHeight));
    });
    observer.observe(element);
    return () => observer.disconnect();
  }, []);
  return { content, fits };
}
