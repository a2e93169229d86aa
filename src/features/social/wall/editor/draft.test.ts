/*
 * These tests run the draft's pure functions without a page. Two tags of one name are set up
 * first, then typing, mentions and the stored form are each checked against plain strings.
 */
import { expect, it } from 'vitest';
import { afterTyping, charactersLeft, EMPTY_DRAFT, mentionAt, runsOf, type Span, toContent, withTag } from './draft';

const plain = (text: string) => ({ ...EMPTY_DRAFT, text });
/**
 * The tag turns "@ @" into "Ann Lee_ @", with the blank after the name, so the second "@" stands
 * at 9 and the next span is 9 to 10.
 */
const first = withTag(plain('@ @'), { start: 0, end: 1 }, 'one', 'Ann Lee');
/** "Ann Lee_ Ann Lee_", where "_" is the blank that follows a tag. */
const namesakes = withTag(first, { start: 9, end: 10 }, 'two', 'Ann Lee');

it.each([
  ['typing before them', 'Hi |Ann Lee_ Ann Lee_', ['one', 'two']],
  ['typing at the end of a name', 'Ann Lee!|_ Ann Lee_', ['one', 'two']],
  ['deleting the first', '|Ann Lee_', ['two']],
  ['deleting the second', 'Ann Lee_|', ['one']],
  ['changing a name', 'Ann Lee_ Anna| Lee_', ['one']],
  ['pasting over all', 'Bye|', []],
])('tells two people of one name apart after %s', (_, typed, ids) => {
  // The bar is taken out before comparing, so its index is the caret. Each "_" becomes one
  // character, which leaves that index right.
  const draft = afterTyping(namesakes, typed.replace('|', '').replaceAll('_', '\u00a0'), typed.indexOf('|'));
  expect(runsOf(draft).filter(({ id }) => id)).toEqual(ids.map((id) => ({ id, text: 'Ann Lee' })));
});

it.each([
  ['hi @', '@'],
  ['ann@mail.dk @jo', '@jo'],
  ['@ann lee', '@ann'],
  ['meet @ five', null],
  ['hi @\b', null],
])('knows what a tag would replace after the keys %j', (keys, replaced) => {
  let text = '';
  let mention: Span | null = null;
  for (const key of keys) {
    text = key === '\b' ? text.slice(0, -1) : text + key;
    // The last answer goes in again, as a mention lives on from key to key: after "@ " it is null
    // and "five" can't revive it.
    mention = mentionAt(text, text.length, mention);
  }
  expect(mention && text.slice(mention.start, mention.end)).toBe(replaced);
});

it('counts names and their blanks, but no line breaks, and stores no markup but its own', () => {
  const draft = withTag(plain('<i>\n\n@'), { start: 5, end: 6 }, '"><b>', 'Ann & Co');
  // Three for "<i>", nothing for two breaks, nine for "Ann & Co" and its blank: 188 are left.
  expect(charactersLeft(draft)).toBe(200 - 3 - 9);
  expect(toContent(draft)).toBe(
    '&lt;i&gt;<br><br><span class="socialWallPostTag" tagId="&quot;&gt;&lt;b&gt;">Ann &amp; Co</span>&nbsp;',
  );
});
