/*
 * Checks which style classes getIconCss answers for old icon names, for current ones and for no
 * icon at all.
 */
import { expect, it } from 'vitest';
import { getIconCss } from './IconHelper';

// " (alias)" is dropped for the lookup only: a name without an entry, as in the second fa-user
// row, comes back whole.
it.each([
  ['fa fa-glass', 'fa fa-glass-martini'],
  ['fa fa-star-o', 'far fa-star'],
  ['fa fa-meetup', 'fab fa-meetup'],
  ['fa fa-facebook', 'fab fa-facebook-f'],
  ['fa fa-500px', 'fab fa-500px'],
  ['fa fa-remove (alias)', 'fa fa-times'],
  ['fa fa-user', 'fa fa-user'],
  ['fa fa-user (alias)', 'fa fa-user (alias)'],
  ['fal fa-calendar', 'fal fa-calendar'],
])('draws %s as %s', (CssClass, css) => {
  // CssClassPro is filled in every row, and must be ignored while CssClass has a value.
  expect(getIconCss({ CssClass, CssClassPro: 'fas fa-bug' })).toBe(css);
});

it('takes the current form where the old one is empty', () => {
  expect(getIconCss({ CssClass: '', CssClassPro: 'fal fa-calendar' })).toBe('fal fa-calendar');
  expect(getIconCss(null)).toBeNull();
});
