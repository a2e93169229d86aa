/*
 * Draws banner adverts from a table of colours, words and ready-made scenery. `drawAdvert` looks
 * one up by key and stacks ground, drawing and lettering in that order, because SVG paints later
 * shapes over earlier ones. The words start at x = 24 and are never wrapped, so a long headline
 * would run across the drawing at the right.
 */
import { lettering } from './drawing/lettering';
import { bench, bicycle, lamp, poplar, tree } from './drawing/scenery';
import { at, box, dot, line, path, svg } from './drawing/svg';

/**
 * The drawings below are placed in absolute units, for instance a box from 480 that is 160 wide
 * and ends at 640. Changing this number alone would not move them.
 */
const WIDTH = 640;
const HEIGHT = 100;

interface Advert {
  ground: string;
  ink: string;
  headline: string;
  line: string;
  drawing: string;
}

/**
 * The drawings are built once, when the module loads. The largest poplar has size 34 and is 2.4 ×
 * 34 = 81.6 high; standing at y = 88, it ends at 6.4, just inside the banner.
 */
const ADVERTS: Record<string, Advert> = {
  rootline: {
    ground: '#2C6B47',
    ink: '#FFF8EA',
    headline: 'Roots like room.',
    line: 'Soil cells that carry lorries. Stand A1',
    drawing:
      at(560, 56, 1, tree(0, 21, '#8DBB62')) +
      box(480, 54, 160, 8, '#F3E8D2') +
      line('M560 62C560 78 534 74 524 92M560 62V94M560 62C560 78 586 74 598 92', '#E5B98A', 4),
  },
  'lindqvist-daughters': {
    ground: '#FBE8BF',
    ink: '#3A2700',
    headline: 'Grown up, not grown fast.',
    line: 'Street trees from Lindqvist & Daughters. Stand A2',
    drawing:
      [0, 1, 2, 3]
        .map((place) => at(508 + place * 34, 88, 1, poplar(0, 16 + place * 6, place % 2 ? '#7FA650' : '#2F6B55')))
        .join('') + box(480, 86, 160, 14, '#C9985A'),
  },
  'nordlys-rail': {
    ground: '#2D2A55',
    ink: '#FFFFFF',
    headline: 'Go home asleep.',
    line: '20 % off the Nordlys night train with your badge',
    drawing:
      dot(596, 28, 14, '#F2C76E') +
      path('M486 44H616C630 44 640 54 640 66V82H486Z', '#C2502F') +
      [500, 528, 556, 584].map((x) => box(x, 52, 18, 13, '#F9E3A6', 2)).join('') +
      line('M478 90H640', '#8E8AC0', 4),
  },
  'long-bench': {
    ground: '#D3E7EC',
    ink: '#123F4C',
    headline: 'You have walked 9,000 steps.',
    line: 'Sit down with us. Long Bench, stand B3',
    drawing:
      at(520, 88, 1.2, bench(0) + lamp(50)) + at(590, 88, 1, bicycle(0, '#A63F22')) + box(480, 87, 160, 13, '#9CBFC4'),
  },
};

export function drawAdvert(name: string): string | null {
  const advert = ADVERTS[name];
  if (!advert) return null;
  // Renamed because `line` is also the imported drawing function.
  const { ground, ink, headline, line: text, drawing } = advert;
  return svg(
    WIDTH,
    HEIGHT,
    box(0, 0, WIDTH, HEIGHT, ground) +
      drawing +
      lettering(
        { text: headline, x: 24, y: 46, size: 30, colour: ink },
        { text, x: 24, y: 76, size: 19, colour: ink, weight: 'text' },
      ),
  );
}
