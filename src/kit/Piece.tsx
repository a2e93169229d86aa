/*
 * Frames the examples: Piece gives a heading, the import path and the purpose, and State puts a
 * caption over one example inside it.
 */
import type { ComponentChildren } from 'preact';

interface Props {
  /** What to import. */
  name: string;
  /**
   * The path to import it from, shown as code.
   */
  from: string;
  purpose: string;
  children: ComponentChildren;
}

/**
 * The section's id is the first word of the name: "showBox with content" becomes "showBox". Names
 * should therefore differ in their first word.
 */
export function Piece({ name, from, purpose, children }: Props) {
  return (
    <section id={name.split(' ')[0]} class="piece">
      <header>
        <h2>{name}</h2>
        <code>{from}</code>
        <p>{purpose}</p>
      </header>
      {children}
    </section>
  );
}

/** One state of a piece. */
export function State({ name, children }: { name: string; children: ComponentChildren }) {
  return (
    <figure class="pieceState">
      <figcaption>{name}</figcaption>
      <div class="pieceState__ground">{children}</div>
    </figure>
  );
}
