/*
 * Checks how a link that opens the app is merged into the start page's address, and how one
 * parameter is taken out of an address.
 */
import { expect, it } from 'vitest';
import { addressOfLink, removeParameterFromUrl } from './deepLinks';

// A value is decoded and encoded again, so "t%26x" keeps its ampersand escaped. A link with a
// token alone also removes the code that was there.
it.each([
  ['event://open?x=1', '?id=1&appCode=A'],
  ['event://open?ATTENDEEAPPTOKEN=t%26x&appcode=B', '?id=1&appCode=B&attendeeAppToken=t%26x'],
  ['event://open?appCode=A', '?id=1&appCode=A'],
  ['event://open?attendeeAppToken=t', '?id=1&attendeeAppToken=t'],
])('%s starts the app at %s', (opened, query) => {
  expect(addressOfLink(opened, 'https://a.example/?id=1&appCode=A')).toBe(`https://a.example/${query}`);
});

it.each([
  ['?appCode=X', ''],
  ['?a=1&appCode=X#f', '?a=1#f'],
  ['?appCode=X&a=1', '?a=1'],
  ['?a=1&appCode=&b=2#appCode=Y', '?a=1&b=2#appCode=Y'],
  ['?myappCode=X', '?myappCode=X'],
])('%s without its code is %s', (url, rest) => {
  expect(removeParameterFromUrl(`https://a.example/${url}`, 'appCode')).toBe(`https://a.example/${rest}`);
});
