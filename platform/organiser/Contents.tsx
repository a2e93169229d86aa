import { type ComponentChildren, Fragment, h } from 'preact';
import { renderToString } from 'preact-render-to-string';

/** Every section brings a heading of its own: the page's contents are made of what has been drawn. */
export function Contents({ children }: { children: ComponentChildren }) {
  const headings: string[] = [];
  const idOf = (index: number) => `part-${index}`;
  const html = renderToString(h(Fragment, {}, children)).replace(
    /<h2>(.*?)<\/h2>/g,
    (_, heading) => `<h2 id="${idOf(headings.push(heading))}">${heading}</h2>`,
  );
  return (
    <>
      <nav class="contents" aria-label="Contents">
        {headings.map((heading, index) => (
          <a key={heading} href={`#${idOf(index + 1)}`} dangerouslySetInnerHTML={{ __html: heading }} />
        ))}
      </nav>
      <div class="parts" dangerouslySetInnerHTML={{ __html: html }} />
    </>
  );
}
