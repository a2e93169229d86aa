/** What is being written, as plain text and the places in it that stand for people. No markup can get into it. */
export interface Draft {
  readonly text: string;
  /** In the order of the text. */
  readonly tags: readonly Tag[];
}

export interface Span {
  start: number;
  end: number;
}

export interface Tag extends Span {
  /** The contact's. Two people may have one name. */
  id: string;
}

export const EMPTY_DRAFT: Draft = { text: '', tags: [] };
const LONGEST_POST = 200;
export const NO_BREAK = '\u00a0';

/** Line breaks are free. */
export const charactersLeft = ({ text }: Draft) => LONGEST_POST - text.replaceAll('\n', '').length;

/** A tag whose name is changed is none any more. */
export function replace({ text, tags }: Draft, { start, end }: Span, inserted: string): Draft {
  const shift = inserted.length - (end - start);
  const before = tags.filter((tag) => tag.end <= start);
  const behind = tags.filter((tag) => tag.start >= end);
  return {
    text: text.slice(0, start) + inserted + text.slice(end),
    tags: [...before, ...behind.map((tag) => ({ ...tag, start: tag.start + shift, end: tag.end + shift }))],
  };
}

/** The draft after the field's text has changed. The caret ends the change, which tells equal names apart. */
export function afterTyping(draft: Draft, text: string, caret: number): Draft {
  const was = draft.text;
  if (was === text) return draft;
  const shorter = Math.min(was.length, text.length);
  let tail = 0;
  while (tail < Math.min(shorter, text.length - caret) && was.at(-1 - tail) === text.at(-1 - tail)) tail++;
  let start = 0;
  while (start < shorter - tail && was[start] === text[start]) start++;
  return replace(draft, { start, end: was.length - tail }, text.slice(start, text.length - tail));
}

export function withTag(draft: Draft, span: Span, id: string, name: string): Draft {
  const { text, tags } = replace(draft, span, name + NO_BREAK);
  const tag = { id, start: span.start, end: span.start + name.length };
  return { text, tags: [...tags, tag].sort((one, other) => one.start - other.start) };
}

/** An "@" and the word behind it, while that is being typed. `was` is the same before the last key. */
export function mentionAt(text: string, caret: number, was: Span | null): Span | null {
  if (text[caret - 1] === '@') return { start: caret - 1, end: caret };
  if (!was || text[was.start] !== '@' || caret <= was.start) return null;
  const [word = ''] = text.slice(was.start + 1, caret).split(/\s/, 1);
  return word ? { start: was.start, end: was.start + 1 + word.length } : null;
}

/** The text in runs; those that are tags have their `id`. */
export function runsOf({ text, tags }: Draft): { text: string; id?: string }[] {
  const runs = tags.flatMap(({ start, end, id }, index) => [
    { text: text.slice(tags[index - 1]?.end ?? 0, start) },
    { text: text.slice(start, end), id },
  ]);
  return [...runs, { text: text.slice(tags.at(-1)?.end ?? 0) }];
}

/** As the tables hold it, and other programs read it. */
export function toContent(draft: Draft) {
  const write = ({ text, id }: { text: string; id?: string }) =>
    id === undefined
      ? escaped(text)
      : `<span class="socialWallPostTag" tagId="${escaped(id).replaceAll('"', '&quot;')}">${escaped(text)}</span>`;
  return runsOf(draft).map(write).join('');
}

const ESCAPES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '\n': '<br>', [NO_BREAK]: '&nbsp;' };

/** No more than needs it: a search looks into the stored text, and has to find "it's". */
const escaped = (text: string) => text.replace(/[&<>\n\u00a0]/g, (character) => ESCAPES[character] ?? '');
