import type { ReadonlySignal } from '@preact/signals';
import type { ComponentChildren } from 'preact';
import { useEffect, useLayoutEffect, useRef, useState } from 'preact/hooks';
import { moveFocus } from '../../ui/focus';

interface Props {
  id: string;
  /** Read aloud when the card opens. */
  label: string;
  shown: boolean;
  /** When the card is shown again, the focus returns to the button used last. Meant for the home screen. */
  keepsFocus?: boolean;
  /** It begins beside the screen. */
  slidesIn?: boolean;
  /** While another card is shown, what this one has pinned is a bar below that. */
  floats?: ReadonlySignal<boolean>;
  children: ComponentChildren;
}

/** The place of one card. Hidden cards keep their scroll positions and what was typed. */
export function CardView({ id, label, shown, keepsFocus, slidesIn = false, floats, children }: Props) {
  const card = useRef<HTMLElement>(null);
  const lastUsed = useRef<HTMLElement | null>(null);
  // The next card may have other banners. One that goes keeps its size: it neither jumps nor is painted anew.
  const height = useRef<string>(undefined);
  useLayoutEffect(() => {
    if (!shown || !card.current) return;
    const observer = new ResizeObserver(([size]) => {
      height.current = `${size?.contentRect.height}px`;
    });
    observer.observe(card.current);
    return () => observer.disconnect();
  }, [shown]);

  // The frame of the tap has enough to do, and shows nothing of a card that is yet to slide in.
  const [isFilled, setFilled] = useState(!slidesIn);
  useEffect(() => setFilled(true), []);

  // The screen reader tells what has opened. Whoever steps through the tabs stays there.
  useLayoutEffect(() => {
    if (!shown || document.activeElement?.closest('nav')) return;
    moveFocus(lastUsed.current?.isConnected ? lastUsed.current : card.current);
  }, [shown]);

  const isFloating = !shown && floats?.value;
  const isHidden = !shown && !isFloating;
  return (
    <section
      ref={card}
      id={id}
      class={shown ? 'card card--shown' : isFloating ? 'card card--floating' : 'card'}
      style={{ height: isHidden ? height.current : undefined }}
      aria-label={label}
      aria-hidden={isHidden ? true : undefined}
      tabIndex={-1}
      onFocusIn={({ target }) => {
        if (keepsFocus && target instanceof HTMLButtonElement) lastUsed.current = target;
      }}
    >
      {isFilled && children}
    </section>
  );
}
