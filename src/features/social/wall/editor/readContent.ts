import type { Draft, Tag } from './draft';

/** Of stored markup only the text, its line breaks and its tags are kept. */
export function readContent(content: string): Draft {
  if (!/[<&\r]/.test(content)) return { text: content, tags: [] };
  // What stands in a template neither runs nor loads.
  const template = Object.assign(document.createElement('template'), { innerHTML: content });
  const tags: Tag[] = [];
  let text = '';

  function read(node: Node) {
    const id = tagIdOf(node);
    const start = text.length;
    if (node instanceof Text || id !== null) text += node.textContent;
    else if (node instanceof HTMLBRElement) text += '\n';
    else node.childNodes.forEach(read);
    if (id && text.length > start) tags.push({ id, start, end: text.length });
  }

  read(template.content);
  return { text, tags };
}

const tagIdOf = (node: Node) =>
  node instanceof HTMLSpanElement && node.classList.contains('socialWallPostTag') ? node.getAttribute('tagId') : null;
