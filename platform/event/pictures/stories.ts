/*
 * Draws the small illustrations by name. Each is a function that paints a full background first
 * and then sets scenery from the shared drawing helpers, placed and scaled with at, among shapes
 * of its own. drawStory runs just the one it is asked for, so nothing is drawn while the module
 * loads, and the result is built anew at each call.
 */
import { bench, cyclist, lamp, poplar, tree } from './drawing/scenery';
import { street } from './drawing/street';
import { at, box, dot, line, path, svg } from './drawing/svg';

/**
 * The lowest 30 of the 240, as a floor for things to stand on. It has to come after the sky and
 * before whatever stands on it.
 */
const ground = (colour: string) => box(0, 210, 360, 30, colour);

/** Pictures of the news and of the prizes, 360 by 240. */
const STORIES: Record<string, () => string> = {
  'green-wave': () =>
    box(0, 0, 360, 240, '#CFE7E4') +
    at(-20, 186, 0.9, street(8)) +
    box(0, 184, 360, 56, '#46606B') +
    line('M0 212H360', '#8DBB62', 5) +
    at(20, 214, 1.2, cyclist(0, '#E5563A', '#F2B84B', '#EFC09B', '#5B3A26')) +
    at(130, 226, 1.35, cyclist(0, '#2C6B47', '#6E4A6B', '#875338', '#1F1512')) +
    at(256, 212, 1.15, cyclist(0, '#F2B84B', '#1F5F7A', '#C98B5E', '#2A211D')),
  'last-tree': () =>
    box(0, 0, 360, 240, '#FBE3B5') +
    dot(276, 86, 34, '#F2A65A') +
    path('M0 176C80 140 150 168 220 156S330 150 360 164V240H0Z', '#B9CF8E') +
    ground('#8C6A45') +
    at(176, 212, 1, tree(0, 84, '#4F8A5B')) +
    at(36, 212, 1.4, bench(0)),
  'long-table': () =>
    box(0, 0, 360, 240, '#27364D') +
    box(0, 134, 360, 106, '#1D2A3D') +
    line('M0 34Q90 74 180 40T360 30', '#F2C76E', 2) +
    [
      [30, 44],
      [75, 55],
      [120, 55],
      [165, 45],
      [210, 33],
      [255, 27],
      [300, 26],
      [342, 29],
    ]
      .map(([x = 0, y = 0]) => dot(x, y + 5, 5, '#FFE3A1'))
      .join('') +
    path('M40 150H320L352 196H8Z', '#F7EFDF') +
    box(8, 196, 344, 10, '#D9CBB0') +
    [70, 124, 180, 236, 290]
      .map((x) => dot(x, 170, 12, '#FFFFFF') + dot(x, 170, 7, x % 4 ? '#E5563A' : '#8DBB62'))
      .join('') +
    [97, 152, 208, 263].map((x) => box(x - 3, 140, 6, 20, '#8DBB62', 2) + dot(x, 136, 5, '#F2B84B')).join('') +
    at(20, 140, 0.9, poplar(0, 34, '#2F6B55')) +
    at(340, 140, 0.9, poplar(0, 40, '#2F6B55')),
  // The drops look scattered but are fixed: multiples of 61 and 37 wrap round the width and a
  // height of 190. Drop 6 starts at 366 - 360 = 6 across and 222 - 190 = 32 down. None starts
  // below 189, so with a fall of 16 they end about where the water begins, at 204. The cloud comes
  // last and covers the drops that start behind it.
  rain: () =>
    box(0, 0, 360, 240, '#A9C4CC') +
    at(0, 206, 1, street(7, 3)) +
    box(0, 204, 360, 36, '#3F6C7A') +
    line('M30 222H84M130 230H210M250 220H330', '#9CD0DC', 3) +
    Array.from({ length: 26 }, (_, drop) =>
      line(`M${(drop * 61) % 360} ${(drop * 37) % 190}l-6 16`, '#FFFFFF', 2),
    ).join('') +
    path('M60 44C60 20 98 16 108 34C130 20 160 36 150 56H66C54 56 52 46 60 44Z', '#F7FAFA'),
  // The pot is painted before its rim, and the stem starts at the rim's upper edge, 160. Both
  // leaves grow from points on the stem, at 112 and 96, so moving the stem means moving them as
  // well.
  sapling: () =>
    box(0, 0, 360, 240, '#D9EBD3') +
    dot(180, 112, 84, '#EEF6E8') +
    path('M146 170H214L204 216H156Z', '#C2603A') +
    box(140, 160, 80, 14, '#A63F22', 3) +
    line('M180 160V92', '#5A4034', 6) +
    path('M180 112C150 112 138 92 136 72C162 72 180 86 180 112Z', '#4F8A5B') +
    path('M180 96C210 96 222 76 224 56C198 56 180 70 180 96Z', '#7FA650'),
  'cargo-bike': () =>
    box(0, 0, 360, 240, '#FBE8BF') +
    ground('#E3C98F') +
    '<g fill="none" stroke="#26332F" stroke-width="6"><circle cx="96" cy="182" r="31"/><circle cx="304" cy="190" r="22"/></g>' +
    line(
      'M96 182L128 124H178M128 124L150 178L178 124M96 182H150L304 190M128 124L122 104M178 124L170 88H190',
      '#A63F22',
      8,
    ) +
    line('M108 102H136', '#26332F', 9) +
    at(230, 120, 0.7, tree(0, 44, '#8DBB62')) +
    path('M184 116H282L274 176H192Z', '#2C6B47') +
    at(38, 212, 1.6, lamp(0)),
};

export function drawStory(name: string): string | null {
  // Gives the function, not the picture; it may be undefined despite the declared type.
  const story = STORIES[name];
  // The size must stay in step with the backgrounds, which are written out as 360 by 240 in each
  // story.
  return story ? svg(360, 240, story()) : null;
}
