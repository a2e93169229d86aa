import type { ComponentChildren } from 'preact';
import { Icon } from '../../../ui/Icon';

interface RowProps {
  /** Without it the row only tells something. */
  onTap?: () => unknown;
  children: ComponentChildren;
}

export function Row({ onTap, children }: RowProps) {
  const text = <span class="seatingRow__text">{children}</span>;
  if (!onTap) return <li class="seatingRow">{text}</li>;
  return (
    <li>
      <button type="button" class="seatingRow" onClick={onTap}>
        {text}
        <Icon css="fas fa-angle-right rightArrow" />
      </button>
    </li>
  );
}

/** Rows under a heading. Without one they go on with the section before. */
export const Section = ({ title, children }: { title: string | false; children: ComponentChildren }) => (
  <section>
    {title && <h3 class="sectionTitle">{title}</h3>}
    <ul class="seatingRows">{children}</ul>
  </section>
);
