/*
 * Small building blocks for detail pages: Fact sets a line of content beside an icon, and Text
 * puts a heading over a piece of HTML.
 */
import type { ComponentChildren } from 'preact';
import { Icon } from '../../ui/Icon';
import { Markup } from '../../ui/Markup';
import './detailPieces.css';

/** What the pages of agenda items are made of. */

export function Fact({ icon, children }: { icon: string; children: ComponentChildren }) {
  return (
    <p class="horizontalGrid">
      <Icon css={`${icon} bodyIcon`} />
      <span>{children}</span>
    </p>
  );
}

export function Text({ title, html }: { title: string | null; html: string | null | undefined }) {
  // Without a text the heading goes too, so callers can pass a field that may be empty or missing.
  if (!html) return null;
  return (
    <section>
      <h3 class="sectionTitle">{title}</h3>
      <Markup class="font14 infoContent" html={html} />
    </section>
  );
}
