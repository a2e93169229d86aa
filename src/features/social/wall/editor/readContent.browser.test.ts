/*
 * Stored markup is read into a draft and written out again, in a real browser because the reading
 * needs its HTML parser.
 */
import { expect, it } from 'vitest';
import { toContent } from './draft';
import { readContent } from './readContent';

const TAG = '<span class="socialWallPostTag" tagId="ann">Ann Lee</span>';

it.each([
  [`a &lt;b&gt;<br>${TAG}&nbsp;`, `a &lt;b&gt;<br>${TAG}&nbsp;`],
  ['one\r\ntwo\rthree\nfour', 'one<br>two<br>three<br>four'],
  ['<a href="javascript:ran()"><b>click</b></a><img src=x onerror="ran()">', 'click'],
  ['<span tagId="ann" style="font-size:900px">no tag</span>', 'no tag'],
  [`<div><span class="socialWallPostTag" tagid="ann" onclick="ran()">Ann <i>Lee</i></span></div>`, TAG],
])('keeps of %j only text, breaks and tags', (stored, kept) => {
  // Both directions are checked at once: an attribute or element that the draft can't hold is gone
  // from the result.
  expect(toContent(readContent(stored))).toBe(kept);
});
