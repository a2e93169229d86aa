/*
 * Turns a picture's address into SVG, or into null when nothing matches. An address with a name
 * after the slash goes to the drawer of its collection; one without is compared whole with the
 * single pictures.
 */
import { renderSVG } from 'uqr';
import { appearanceOf } from '../people/names';
import { drawAdvert } from './adverts';
import { drawBarcode } from './barcode';
import { background, icon, pageBanner, splash } from './brand';
import { drawLogo } from './logos';
import { drawPortrait } from './portrait';
import { drawPoster } from './posters';
import { stage } from './stage';
import { drawStory } from './stories';
import { floorPlan } from './venue';

const COLLECTIONS: Record<string, (name: string) => string | null> = {
  adverts: drawAdvert,
  bars: drawBarcode,
  // For this collection and `bars`, the name is itself the text to encode. The border is the four
  // modules of white that a QR code needs around it.
  codes: (text) => renderSVG(text, { border: 4 }),
  companies: drawLogo,
  // Looks are found by first name, 'maren' for "maren-holt", but the portrait is drawn from the
  // full name.
  people(name) {
    const appearance = appearanceOf(name.split('-')[0] ?? '');
    return appearance ? drawPortrait(name, appearance) : null;
  },
  posters: drawPoster,
  stories: drawStory,
};

/** The picture at an address such as "people/maren-holt". `dates` stands on the splash. */
export function drawPicture(path: string, dates: string): string | null {
  // Parts after a second slash are dropped. "people/" has an empty name, so it falls through to
  // the switch and gives null.
  const [collection = '', name = ''] = path.split('/');
  if (name) return COLLECTIONS[collection]?.(name) ?? null;
  switch (path) {
    case 'background':
      return background();
    case 'floor-plan':
      return floorPlan();
    case 'icon':
      return icon();
    case 'page-banner':
      return pageBanner();
    case 'splash':
      return splash(dates);
    case 'stage':
      return stage();
    default:
      return null;
  }
}
