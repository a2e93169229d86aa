/*
 * Checks what is left of formatted text: safeWords and getFormattedContent are called directly,
 * and the choice between safeWords and safeHtml is seen through a rendered Markup.
 */
import { h, render } from 'preact';
import { expect, it } from 'vitest';
import { getFormattedContent, Markup, safeWords } from './Markup';

it.each([
  ['I <3 <b>hedges</b>', 'I &lt;3 <b>hedges</b>'],
  ['<a href="https://trees.example">Trees</a>', '<a href="https://trees.example">Trees</a>'],
  [
    '<a href="mailto:me@example.com" class="nicButtonMajor" onclick="go()">Me</a>',
    '<a href="mailto:me@example.com">Me</a>',
  ],
  ['<a href="/organiser">Out</a><a href="javascript:go()">In</a>', '<a>Out</a><a>In</a>'],
  ['<div style="position:fixed;inset:0">Sign in</div><img src="https://spy.example/1.gif">', '<div>Sign in</div>'],
])('another attendee’s %s becomes %s', (written, shown) => {
  // An address must begin with http, https, mailto or tel, so /organiser loses its href while the
  // link's words stay.
  expect(safeWords(written)).toBe(shown);
});

it.each([
  [true, '<b>Sign in</b>'],
  [false, '<b class="nicButtonMajor">Sign in</b>'],
])('draws markup as its writer may: an attendee %s', (fromAttendee, shown) => {
  // Of the two, only safeHtml lets a class through.
  const html = '<b class="nicButtonMajor">Sign in</b>';
  const place = document.createElement('div');
  render(h(Markup, { html, fromAttendee }), place);
  expect(place.firstElementChild?.innerHTML).toBe(shown);
});

// The second text has p tags, so its newline stays as it is.
it.each([
  ['Plants <b>trees</b>.\nDraws maps.', 'Plants <b>trees</b>.<br>Draws maps.'],
  ['<p>Plants trees.</p>\n<p>Draws maps.</p>', '<p>Plants trees.</p>\n<p>Draws maps.</p>'],
])('breaks the lines of %j once', (written, shown) => {
  expect(getFormattedContent(written)).toBe(shown);
});
