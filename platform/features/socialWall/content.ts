import { textOf } from '../../../src/core/outsideData';

const CHARACTERS: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', nbsp: ' ' };

/** What a post or comment says, without its markup. It is text: whoever shows it escapes it. */
export const wordsOf = (content: unknown) =>
  textOf(content)
    .replaceAll('<br>', '\n')
    .replace(/<[^<>]*>/g, '')
    .replace(/&(\w+);/g, (reference, name) => CHARACTERS[name] ?? reference);
