/*
 * Renders the chip of one category under several event preferences and compares the text that is
 * left: its name, or a lone no-break space where the chip is hidden but keeps its line. Each case
 * sets the app configuration before it renders, since the chip looks its preferences up there.
 */
import { render } from 'preact';
import { afterEach, expect, it } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration, MobileAppPreferences } from '../../core/records';
import { RegistrationCategoryChip } from './RegistrationCategory';

const CREW = { RegistrationTypeGroupId: 'crew', Name: 'Crew', BackgroundColor: 'black', TextColor: 'white' };

afterEach(() => {
  render(null, document.body);
  setAppConfiguration(null);
});

// While ShowAttendeeCategory is missing the list counts for nothing, so ['crew'] still shows
// "Crew"; once it is true, the same list hides the chip.
it.each<[Partial<MobileAppPreferences>, text: string]>([
  [{}, 'Crew'],
  [{ NameBadgeRegistrationCategories: ['crew'] }, 'Crew'],
  [{ ShowAttendeeCategory: null }, 'Crew'],
  [{ ShowAttendeeCategory: true }, 'Crew'],
  [{ ShowAttendeeCategory: true, NameBadgeRegistrationCategories: ['crew'] }, '\u00a0'],
  [{ ShowAttendeeCategory: true, NameBadgeRegistrationCategories: ['guest'] }, 'Crew'],
  [{ ShowAttendeeCategory: false }, '\u00a0'],
])('follows the event’s choice %o', (preferences, text) => {
  setAppConfiguration({ MobileAppPreferences: preferences } as MobileAppConfiguration);
  const place = document.body.appendChild(document.createElement('div'));
  render(<RegistrationCategoryChip category={CREW} keepLine />, place);
  expect(place.textContent).toBe(text);
  place.remove();
});
