import DOMPurify from 'dompurify';
import { useMemo } from 'preact/hooks';

const SAFE_ADDRESSES = /^(?:https?:|mailto:|tel:|data:image\/|[^a-z]|[a-z+.-]+(?:[^a-z+.\-:]|$))/i;

/** They would lift markup above all layers of the app. */
const LIFTING_ATTRIBUTES = ['popover', 'popovertarget', 'commandfor'];

/** Organiser's markup without scripts, event attributes and unsafe addresses. */
function safeHtml(markup: string) {
  // Most are plain words, such as the chips in every row of a list.
  if (!markup.includes('<')) return markup;
  return DOMPurify.sanitize(markup, {
    ALLOWED_URI_REGEXP: SAFE_ADDRESSES,
    FORBID_TAGS: ['form', 'style'],
    FORBID_ATTR: LIFTING_ATTRIBUTES,
  });
}

const ATTENDEES_TAGS = ['a', 'b', 'blockquote', 'br', 'div', 'em', 'i', 'li', 'ol', 'p', 'span', 'strong', 'u', 'ul'];

/** Another attendee's markup: words and links, which can't look like a part of the app or lie over it. */
export const safeWords = (markup: string) =>
  DOMPurify.sanitize(markup, {
    ALLOWED_TAGS: ATTENDEES_TAGS,
    ALLOWED_ATTR: ['href'],
    ALLOWED_URI_REGEXP: /^(?:https?|mailto|tel):/i,
  });

/** Text from outside, made fit to stand inside markup. */
export function escapeHtml(text: string) {
  return text.replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);
}

/** The same within a sentence, whose direction a name in another script would turn around. */
export const isolate = (text: string) => `<bdi>${escapeHtml(text)}</bdi>`;

/** Makes the line breaks of a text show in markup. */
export const getFormattedContent = (text: string) => (hasParagraphs(text) ? text : text.replace(/\r\n|\r|\n/g, '<br>'));

const BREAKS = /<\/?(?:br|p|div|li|tr|td|th|h[1-6]|hr|pre|blockquote|dd|dt|section|figcaption)\b/gi;

/** Then it breaks its lines itself. */
const hasParagraphs = (markup: string) => markup.search(BREAKS) >= 0;

/** What a reader sees of an organiser's markup, for places that take plain text only. */
export function plainText(markup: string) {
  if (!/[<&]/.test(markup)) return markup;
  const inert = document.createElement('template');
  inert.innerHTML = markup.replace(BREAKS, ' $&');
  for (const unseen of inert.content.querySelectorAll('script, style')) unseen.remove();
  return inert.content.textContent.replace(/ {2,}/g, ' ').trim();
}

const INLINE_TAGS = /<\/?(?:a|b|em|i|span|strong|u)\b[^>]*>/gi;

/** The same for a search, which reads hundreds at one tap: to make a document of each would take too long. */
export const searchableText = (markup: string | null | undefined) =>
  (markup ?? '')
    .replace(INLINE_TAGS, '')
    .replace(/<[a-z/!][^>]*>/gi, ' ')
    .replace(/&#?\w+;/g, characterOf);

const characters = new Map<string, string>();

/** "&" for "&amp;" */
function characterOf(entity: string) {
  const character = characters.get(entity) ?? (plainText(entity) || ' ');
  characters.set(entity, character);
  return character;
}

interface Props {
  html: string | null | undefined;
  as?: 'div' | 'span' | 'h2' | 'h3' | 'h4' | 'p';
  id?: string;
  class?: string;
  /** Written by an attendee rather than by the organiser. */
  fromAttendee?: boolean;
}

/** The one way to show formatted text. What isn't meant to be formatted is plain text. */
export function Markup({ html, as: Tag = 'div', id, class: css, fromAttendee }: Props) {
  const __html = useMemo(() => (fromAttendee ? safeWords : safeHtml)(html ?? ''), [html, fromAttendee]);
  return <Tag id={id} class={css} dir="auto" dangerouslySetInnerHTML={{ __html }} />;
}
