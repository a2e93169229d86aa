import { lettering } from './drawing/lettering';
import { cyclist, tree } from './drawing/scenery';
import { STREET_LENGTH, street } from './drawing/street';
import { at, box, dot, line, path, svg } from './drawing/svg';

const FOREST = '#17443A';

/** The event's sign: a tree that grows out of the kerb. */
export const icon = () =>
  svg(
    144,
    144,
    box(0, 0, 144, 144, FOREST) +
      dot(106, 36, 20, '#F2B84B') +
      at(66, 112, 1, tree(0, 45, '#8DBB62')) +
      box(0, 110, 144, 34, '#F3E8D2') +
      box(0, 110, 144, 7, '#D5C4A3') +
      line('M36 120V144M84 120V144M130 120V144', '#D5C4A3', 3),
  );

/** Has no size of its own, so that it fills any screen without being cut or stretched. */
const filling = (ground: string, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="100%" height="100%"><rect width="100%" height="100%" fill="${ground}"/>${content}</svg>`;

export function splash(dates: string): string {
  const view =
    box(0, 0, 300, 300, '#CFE7E4') +
    dot(218, 78, 26, '#F6C660') +
    path('M40 96C40 84 58 82 62 90C74 84 84 94 78 102H44C38 102 36 98 40 96Z', '#FFFFFF', 'opacity=".8"') +
    at(-24, 232, 1, street(6)) +
    box(0, 230, 300, 8, '#E8DCC2') +
    box(0, 238, 300, 62, '#46606B') +
    line('M10 262H46M76 262H112M142 262H178M208 262H244M274 262H300', '#F3E8D2', 3) +
    at(126, 258, 1.15, cyclist(0, '#E5563A', '#F2B84B', '#EFC09B', '#5B3A26'));
  const medallion = `<clipPath id="round"><circle cx="150" cy="150" r="146"/></clipPath><g clip-path="url(#round)">${view}</g><circle cx="150" cy="150" r="146" fill="none" stroke="#F7EFDF" stroke-width="7"/>`;
  const words = lettering(
    { text: 'Kerb & Canopy', x: 195, y: 390, size: 42, colour: '#FFF8EA', align: 'middle' },
    {
      text: 'The forum for streets and trees',
      x: 195,
      y: 422,
      size: 18,
      colour: '#CFE0C4',
      weight: 'text',
      align: 'middle',
    },
    { text: dates, x: 195, y: 478, size: 16, colour: '#F2C76E', weight: 'text', align: 'middle' },
  );
  return filling(
    FOREST,
    `<svg width="100%" height="100%" viewBox="0 0 390 510">${at(45, 20, 1, medallion)}${words}</svg>`,
  );
}

/** Stands at the foot of the home screen, pale enough for dark words on it. */
export function background(): string {
  // From right to left: the last tree of each copy stands before the next one.
  const copies = [7, 6, 5, 4, 3, 2, 1, 0].map((copy) => `<use href="#row" x="${copy * STREET_LENGTH}"/>`).join('');
  const [width, height] = [1600, 840];
  const foot = `<defs><g id="row">${street(7)}</g></defs><g opacity=".2">${at(0, height, 1.2, copies)}</g>`;
  return svg(width, height, box(0, 0, width, height, '#FBF6EC') + foot);
}

export const pageBanner = () =>
  svg(
    640,
    76,
    box(0, 0, 640, 76, '#DCEBDD') +
      at(386, 76, 0.54, street(7, 1)) +
      at(322, 76, 0.68, cyclist(0, '#C2502F', '#2B6C80', '#9A6242', '#1F1512')) +
      at(618, 76, 0.6, tree(0, 32, '#4F8A5B')) +
      lettering({ text: 'Kerb & Canopy', x: 22, y: 50, size: 34, colour: FOREST }),
  );
