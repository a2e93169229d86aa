/*
 * Draws two tiles, then changes the programme beneath them without rendering again. The document
 * whose session the programme now has must take its name, day and times from there; the other must
 * keep what its own copy says.
 */
import { render } from 'preact';
import { expect, it, onTestFinished } from 'vitest';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { agendaOf } from '../../data/programme/programme';
import { DocumentTiles } from './DocumentTiles';
import { GALLERY_TYPES, type TileDocument } from './ResourceGalleryHelper';

it('says when a document’s session is by the programme, not by the library’s copy', async () => {
  const MobileAppComponents = [{ Id: 'a', Type: 'Agenda' }];
  setAppConfiguration({ MobileAppComponents, MobileAppPreferences: {} } as MobileAppConfiguration);
  const copy = { Date: '2030-05-14', StartTime: '09:00', EndTime: '10:00', GalleryType: GALLERY_TYPES.presenter };
  // Both documents start with the same day and times, so any difference between the tiles at the
  // end comes from the programme.
  const documents = ['roots', 'leaves'].map(
    (id): TileDocument => ({ ...copy, Id: id, SessionId: id, SessionName: id }),
  );
  const place = document.body.appendChild(document.createElement('div'));
  onTestFinished(() => render(null, place));
  render(<DocumentTiles documents={documents} onOpen={() => {}} />, place);
  const moved = { Date: '2030-05-15', StartTime: '1100', EndTime: '1200' };
  // The session is keyed "ROOTS" while the document says "roots", so the match must not depend on
  // case. "leaves" gets no entry here and falls back to its copy.
  agendaOf('a').replace([{ Id: '1', AgendaItemId: 'ROOTS', Name: 'Deep roots', ...moved }]);
  const shown = () => Array.from(place.querySelectorAll('.tileLines'), ({ textContent }) => textContent);
  await expect
    .poll(shown)
    .toEqual([
      expect.stringContaining('Deep rootsMay 15 11:00am - 12:00pm'),
      expect.stringContaining('leavesMay 14 9:00am - 10:00am'),
    ]);
});
