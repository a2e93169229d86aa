/*
 * Pins down how `readPost` treats odd cells: a row is either dropped as a whole or kept with the
 * bad cell replaced.
 */
import { expect, it } from 'vitest';
import { readPost } from './rows';

/**
 * The base row is sound by itself, so a null or a changed field comes from the case's own cells.
 */
const read = (cells: object) =>
  readPost({ RowKey: 'key', Content: 'Hello', ...cells }, { media: 'https://media', published: 'https://event' });

it.each([
  [{ Content: 5 }],
  [{ ContactName: true }],
  [{ Content: '' }],
  [{ Content: '', Photo: '../../other' }],
  [{ PostType: 'Advertisement' }],
])('leaves out a row with %j', (cells) => {
  expect(read(cells)).toBeNull();
});

// JavaScript can hold the date `+275760-09-13`, but its year is written with six digits, so it
// reads as empty. A lone surrogate would make `encodeURIComponent` throw, hence the empty address.
it.each([
  [
    { Likes: -3, Comments: '9' },
    { Likes: 0, Comments: 0 },
  ],
  [{ PostedDate: 'soon', Timestamp: '2030-01-02T03:04:05Z' }, { date: '2030-01-02T03:04:05.000Z' }],
  [{ PostedDate: '+275760-09-13T00:00:00Z' }, { date: '' }],
  [{ ContactPhoto: 'javascript:ran()' }, { ContactPhoto: '' }],
  [{ Photo: 'a?b#c', Video: '\ud800' }, { addresses: { photo: 'https://media/a%3Fb%23c', video: '' } }],
  [{ PostType: 'SocialMedia', Photo: 'https://net/a.jpg' }, { addresses: { photo: 'https://net/a.jpg' } }],
  [{ PostType: 'SocialMedia', Photo: 'data:text/html,a' }, { addresses: { photo: '' } }],
  [
    { PostType: 'Advertisement', Photo: 'ads/one', AdUri: ' javascript:ran("http")' },
    { addresses: { photo: 'https://event/ads/one', advert: '' } },
  ],
])('reads %j', (cells, post) => {
  expect(read(cells)).toMatchObject(post);
});
