/*
 * Runs a table of items through getItemId; each row holds a title, the item and the id that must
 * come back.
 */
import { expect, it } from 'vitest';
import { getItemId, type Starrable } from './FavoriteItemsHelper';

const NONE = '00000000-0000-0000-0000-000000000000';

// The two documents differ in GalleryType alone: with 0 the session's id comes back, with 2 the
// file's own.
it.each<[string, Starrable, string]>([
  ['an item of the programme', { AgendaItemId: 'item', Id: 'record' }, 'item'],
  ['a presentation of an exhibitor', { Id: 'presentation', ExhibitionId: 'stand' }, 'presentation'],
  ['a talk in the own agenda', { AgendaItemId: 'session', PresentationDetails: { AgendaItemId: 'talk' } }, 'talk'],
  [
    'a talk outside the programme',
    { AgendaItemId: NONE, Id: 'own', PresentationDetails: { AgendaItemId: NONE } },
    'own',
  ],
  ['a speaker’s document', { Id: 'file', GalleryType: 0, AttachedAuthors: [], SessionId: 'session' }, 'session'],
  ['a poster', { Id: 'file', GalleryType: 2, AttachedAuthors: [], SessionId: 'session' }, 'file'],
  ['nothing', {}, ''],
])('%s is starred by its id', (_, item, id) => {
  expect(getItemId(item)).toBe(id);
});
