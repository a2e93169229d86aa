import type { ComponentChildren } from 'preact';
import { useId, useState } from 'preact/hooks';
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
  const isCut = !expanded && !hideExpandButton;
  const height = scaled(initialHeight);
  return (
    <section class="accordion">
      <header class="accordion__heading">
        <h3 id={`${id}title`} class="sectionTitleNew">
          {title}
        </h3>
        {!hideExpandButton && (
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
        style={isCut ? { height } : { minHeight: hideExpandButton ? height : undefined }}
        inert={isCut && !initialHeight}
        onFocusIn={({ target }) => {
          // Somebody who moves by keyboard must see where they are.
          if (target instanceof Element && target.matches(':focus-visible')) setExpanded(true);
        }}
      >
        {children}
      </div>
    </section>
  );
}
