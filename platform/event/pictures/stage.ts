/*
 * Draws a still hall with two guests on a screen, an audience in front and a blinking light. The
 * guests are ordinary portraits, enlarged, so they look the same here as elsewhere under the same
 * name.
 */
import { appearanceOf } from '../people/names';
import { lettering } from './drawing/lettering';
import { at, box, dot, path, svg } from './drawing/svg';
import { drawPortrait } from './portrait';

/**
 * Seats stand 58 apart. The remainder scatters the heights between 34 and 55 without chance, so
 * the picture is the same each time: 34, 49, 42 and so on.
 */
const AUDIENCE = Array.from({ length: 17 }, (_, seat) => ({ x: 20 + seat * 58, height: 34 + ((seat * 37) % 22) }));

/** What the camera sees: a moving picture that stands in for a broadcast. */
export function stage(): string {
  const guests = ['solene-perrin', 'kenji-fujita'].map((name, index) => {
    // Looks are found by the first name alone, the part before the hyphen, while the portrait is
    // drawn from the full name. Without looks the place stays empty.
    const appearance = appearanceOf(name.split('-')[0] ?? '');
    return appearance ? at(276 + index * 218, 84, 2.375, drawPortrait(name, appearance)) : '';
  });
  return svg(
    960,
    540,
    box(0, 0, 960, 540, '#16222B') +
      path('M0 0H150L96 430H0ZM960 0H810L864 430H960Z', '#7B2F22') +
      box(0, 410, 960, 130, '#2B3A44') +
      box(250, 66, 460, 300, '#F7EFDF', 12) +
      guests.join('') +
      lettering({ text: 'The Long Conversation', x: 480, y: 330, size: 28, colour: '#17443A', align: 'middle' }) +
      AUDIENCE.map(
        ({ x, height }) => dot(x, 520 - height, 25, '#0D151B') + box(x - 32, 540 - height, 64, 60, '#0D151B', 20),
      ).join('') +
      '<circle cx="840" cy="48" r="9" fill="#E5563A"><animate attributeName="opacity" values="1;.2;1" dur="1.6s" repeatCount="indefinite"/></circle>' +
      lettering({ text: 'On air', x: 858, y: 55, size: 20, colour: '#FFFFFF' }),
  );
}
