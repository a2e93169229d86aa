/*
 * Tries the rules on the app's real list of floors, so a change to `floors.json` can fail these
 * cases too. A table covers single imports, and the last case covers circles of several.
 */
import { expect, it } from 'vitest';
import floors from '../../src/floors.json';
import { type Floor, faultsOf, type Import } from './faultsOf';

/**
 * Imported paths serve as the list of files as well, which is how `badge` gets reported. Without
 * faults the result is empty, as `/^$/` expects.
 */
const faults = (...imports: Import[]) => faultsOf(floors as Floor[], imports.flat(), imports).join('\n');

it.each([
  ['data/rest', 'core/app', /^$/],
  ['core/app', 'data/rest', /down only/],
  ['ui/screen', 'shell/shell', /down only/],
  ['subjects/chat/Chat', 'features/new/Card', /down only/],
  ['features/new/Card', 'features/new/live/Row', /^$/],
  ['features/new/Card', 'features/agenda/AgendaCard', /knows no other/],
  ['features/new/Card', 'subjects/stars/Star', /^$/],
  ['features/new/Card', 'subjects/stars/reminders/Reminders', /directly in subjects\/stars/],
  ['subjects/chat/Chat', 'subjects/stars/reminders/Reminders', /directly in subjects\/stars/],
  ['app/pages', 'subjects/checkIn/page/CheckInPage', /^$/],
  ['badge/BadgeCard', 'core/app', /badge stands on no floor/],
])('%s imports %s', (from, to, fault) => {
  expect(faults([from, to])).toMatch(fault);
});

it('finds subjects that need each other through different files', () => {
  const chain: Import[] = [
    ['subjects/room/Room', 'subjects/chat/Chat'],
    ['subjects/chat/Chat', 'subjects/people/Portrait'],
  ];
  expect(faults(...chain)).toBe('');
  // The third import closes the circle from room to chat to people, though no file here imports
  // its way back to itself.
  expect(faults(...chain, ['subjects/people/Call', 'subjects/room/open'])).toMatch(/subjects\/room needs rooms/);
});
