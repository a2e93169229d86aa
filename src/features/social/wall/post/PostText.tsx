/*
 * Shows stored content by way of a draft, so that text reaches the page as text nodes and never as
 * markup.
 */
import { useMemo } from 'preact/hooks';
import { type Draft, runsOf } from '../editor/draft';
import { readContent } from '../editor/readContent';

/** What somebody has written on the wall. */
export function PostText({ content }: { content: string }) {
  // Parsing is repeated only when the content changes, not at each drawing.
  const draft = useMemo(() => readContent(content), [content]);
  if (!draft.text.trim()) return null;
  return (
    <p class="wallText" dir="auto">
      <Runs draft={draft} />
    </p>
  );
}

export const Runs = ({ draft }: { draft: Draft }) => (
  <>{runsOf(draft).map(({ text, id }) => (id ? <span class="socialWallPostTag">{text}</span> : text))}</>
);
