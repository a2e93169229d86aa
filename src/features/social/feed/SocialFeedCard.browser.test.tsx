/*
 * Draws the social feed card in a browser and compares the markup that reaches the page with what
 * the organiser entered.
 */
import { render } from 'preact';
import { expect, it } from 'vitest';
import { Card } from '../../../navigation/cards/Card';
import type { Entry } from '../../../navigation/entries/entries';
import { SocialFeedCard } from './SocialFeedCard';

// A plain script tag ends the posts, so 'Later' is lost in the first row. In the second the tag
// has attributes, and just the script goes. Missing settings give an empty feed.
it.each([
  ['<p>Hello</p><script>ran = 1</script><p>Later</p>', '<p>Hello</p>'],
  ['<p>Hello</p><SCRIPT async src="/widget.js"></SCRIPT><p>Later</p>', '<p>Hello</p><p>Later</p>'],
  ['<img src="/none" onerror="ran = 1"><a href="javascript:ran = 1">Hello</a>', '<img src="/none"><a>Hello</a>'],
  [null, ''],
])('shows the posts of %s', (Settings, shown) => {
  const component = { Id: 'feed', Type: 'Twitter', Heading: 'Feed', Settings };
  const card = new Card({ id: 'compx-feed', component } as Entry, SocialFeedCard);
  render(<SocialFeedCard card={card} />, document.body);
  expect(document.querySelector('.socialFeed')?.innerHTML).toBe(shown);
});
