/*
 * Draws the posters of the exhibition, 420 by 594, by name. Each entry supplies words, two colours
 * and a function for the picture; drawPoster lays down the ground, calls that function and sets
 * the title and author on top. The pictures stay roughly between the title above and the author's
 * line at 568, and nothing here enforces that.
 */
import { lettering } from './drawing/lettering';
import { tree } from './drawing/scenery';
import { street } from './drawing/street';
import { at, box, dot, line, path, svg } from './drawing/svg';

interface Poster {
  /**
   * Exactly two lines, broken by hand, since each has its own fixed place on the sheet.
   */
  title: [string, string];
  author: string;
  ground: string;
  ink: string;
  /**
   * A function, so that a picture is drawn when its poster is asked for and not when the module
   * loads.
   */
  drawing(): string;
}

/**
 * Heights from 250 to 490 in steps of 30.
 */
const CURVES = Array.from({ length: 9 }, (_, row) => 250 + row * 30);
/**
 * Half the length of each bar, as a bar reaches equally far above and below its middle.
 */
const LOUDNESS = [30, 62, 20, 96, 140, 74, 118, 44, 160, 88, 32, 104, 58, 24];

const POSTERS: Record<string, Poster> = {
  'where-the-water-went': {
    title: ['Where the', 'water went'],
    author: 'Priya Deshpande, Monsoon Lab',
    ground: '#123F4C',
    ink: '#FFFFFF',
    // Leaving out the first two curves starts the water at 310 + 20 = 330, where the street
    // stands. Each wave is four arcs of 105, together the full width of 420, and t mirrors the arc
    // before it. The pull grows from -14 in the first row to -26 in the seventh, so the waves
    // swell downwards.
    drawing: () =>
      at(26, 330, 0.92, street(7, 2)) +
      CURVES.slice(2)
        .map((y, row) =>
          line(`M0 ${y + 20}q52 ${-14 - row * 2} 105 0t105 0t105 0t105 0`, row % 2 ? '#9CD0DC' : '#3B8497', 9),
        )
        .join(''),
  },
  'four-hundred-hours': {
    title: ['Four hundred', 'hours of crossings'],
    author: 'Elif Aydın, Murmur',
    ground: '#F2C76E',
    ink: '#3A2700',
    // Bars stand 25.4 apart, from 46 to 376.2, round a middle line at 360. The loudest, 160, runs
    // from 200 to 520. Every third bar, starting with the first, is red.
    drawing: () =>
      LOUDNESS.map((height, bar) =>
        line(`M${46 + bar * 25.4} ${360 - height}V${360 + height}`, bar % 3 ? '#5B2E18' : '#A63F22', 12),
      ).join(''),
  },
  'shade-at-three': {
    title: ['Shade at', 'three o’clock'],
    author: 'Salma Benali, Atelier Ombre',
    ground: '#F6B98F',
    ink: '#5B1E10',
    // The shadow comes before the tree so that the trunk stands on it.
    drawing: () =>
      dot(330, 220, 46, '#FFF1C9') +
      box(0, 470, 420, 124, '#E5926A') +
      path('M170 480C110 470 40 490 20 520C70 540 170 530 190 490Z', '#B9603F') +
      at(190, 486, 1, tree(0, 108, '#2C6B47')),
  },
  'nine-minute-loop': {
    title: ['The nine-', 'minute loop'],
    author: 'Bram Dekker, Last Mile First',
    ground: '#E9EEF2',
    ink: '#24313A',
    // The pale band is the whole loop, and the red line follows it clockwise from 80 340 to an
    // arrowhead at the bottom left. The yellow vehicle is drawn last to cover the start of the
    // line.
    drawing: () =>
      '<g fill="none" stroke="#24313A" stroke-width="30" opacity=".14"><rect x="80" y="240" width="260" height="220" rx="44"/></g>' +
      line('M80 340V284A44 44 0 0 1 124 240H296A44 44 0 0 1 340 284V416A44 44 0 0 1 296 460H150', '#A63F22', 7) +
      path('M150 442L122 460L150 478Z', '#A63F22') +
      [
        [130, 300],
        [210, 300],
        [130, 366],
        [210, 366],
      ]
        .map(([x = 0, y = 0]) => box(x, y, 70, 50, '#9FB3BF', 8))
        .join('') +
      box(58, 322, 46, 62, '#F2B84B', 8) +
      box(64, 330, 34, 14, '#24313A', 3),
  },
  'what-children-see': {
    title: ['What children', 'see first'],
    author: 'Haruka Nakamura, Institute for Street Play',
    ground: '#D9D3E8',
    ink: '#3B2540',
    // Eyes and nose must follow the dark silhouette or they would disappear beneath it.
    drawing: () =>
      box(0, 470, 420, 124, '#B9AFD0') +
      path('M128 470C118 380 150 330 176 318L170 262L204 292H238L272 262L266 318C300 340 318 400 306 470Z', '#3B2540') +
      dot(202, 318, 7, '#F2C76E') +
      dot(240, 318, 7, '#F2C76E') +
      path('M215 334H227L221 341Z', '#E8A08A') +
      line('M304 456C352 456 360 402 332 386', '#3B2540', 16),
  },
};

export function drawPoster(name: string): string | null {
  // Undefined is possible here although the type does not say so, hence the check that follows.
  const poster = POSTERS[name];
  if (!poster) return null;
  const { title, author, ground, ink, drawing } = poster;
  return svg(
    420,
    594,
    box(0, 0, 420, 594, ground) +
      drawing() +
      lettering(
        { text: title[0], x: 32, y: 80, size: 40, colour: ink },
        { text: title[1], x: 32, y: 126, size: 40, colour: ink },
        { text: author, x: 32, y: 568, size: 16, colour: ink, weight: 'text' },
      ),
  );
}
