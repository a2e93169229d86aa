/*
 * Turns a company's name into a small square SVG. The marks are plain strings, put together once
 * when the module loads, so a request only looks one up and wraps it. Each begins with a
 * background box over the whole square, and its other shapes follow from back to front, because
 * SVG paints later elements over earlier ones. Joining the pieces in another order would hide some
 * of them.
 */
import { box, dot, line, path, svg } from './drawing/svg';

/**
 * Shared by several marks on darker grounds, so a change here shows in all of those at once.
 */
const CREAM = '#FFF8EA';

/**
 * The outline starts at the stalk, 0 0, and its tip lies at 0 -44, so x and y place the stalk and
 * the leaf turns about it. SVG applies the transforms from right to left: size, then turn, then
 * move. At 50 78 with turn 0 and size 1.25 the tip stands at 78 - 55 = 23. A positive turn leans
 * the leaf to the right.
 */
const leaf = (x: number, y: number, turn: number, size: number, colour: string) =>
  path(
    'M0 0C-14 -12 -14 -30 0 -44C14 -30 14 -12 0 0Z',
    colour,
    `transform="translate(${x} ${y}) rotate(${turn}) scale(${size})"`,
  );

/**
 * Here x and y mean the middle, not an end: the outline runs from 20 above to 21 below it. At 66
 * 66 with size 1.1 the drop reaches from 44 down to 89.1, still inside the square.
 */
const drop = (x: number, y: number, size: number, colour: string) =>
  path(
    'M0 -20C10 -6 14 0 14 7A14 14 0 0 1 -14 7C-14 0 -10 -6 0 -20Z',
    colour,
    `transform="translate(${x} ${y}) scale(${size})"`,
  );

/** Marks on a square of 100 by 100, by the company's name as it stands in an address. */
const LOGOS: Record<string, string> = {
  rootline:
    box(0, 0, 100, 100, '#2C6B47') +
    line('M50 16V50M50 46C50 64 28 58 24 82M50 46C50 64 72 58 76 82M50 50V84', CREAM, 8) +
    line('M22 34H36M64 34H78', '#8DBB62', 8),
  'lindqvist-daughters':
    box(0, 0, 100, 100, '#E7EFD9') +
    leaf(50, 78, 0, 1.25, '#2C6B47') +
    leaf(47, 80, -58, 0.85, '#7FA650') +
    leaf(53, 80, 58, 0.85, '#7FA650') +
    line('M50 88V44', '#E7EFD9', 2.6),
  kantsten:
    box(0, 0, 100, 100, '#4F5B66') +
    box(16, 62, 42, 18, '#D9D2C3', 4) +
    box(61, 62, 23, 18, '#B9B2A4', 4) +
    box(16, 41, 23, 18, '#B9B2A4', 4) +
    box(42, 41, 42, 18, CREAM, 4) +
    box(28, 20, 42, 18, '#E8A08A', 4),
  'drizzle-works':
    box(0, 0, 100, 100, '#1F5F7A') +
    drop(32, 46, 1.05, '#9CD0DC') +
    drop(62, 30, 0.62, CREAM) +
    drop(66, 66, 1.1, CREAM),
  murmur: box(0, 0, 100, 100, '#F2C76E') + line('M22 44V56M34 34V66M46 20V80M58 38V62M70 28V72M82 46V54', '#5B2E18', 7),
  'long-bench':
    box(0, 0, 100, 100, '#A63F22') + line('M14 38H86M14 50H86', CREAM, 8) + line('M26 54V76M74 54V76', '#F2C76E', 8),
  'nightjar-lighting':
    box(0, 0, 100, 100, '#27364D') +
    path('M64 18A33 33 0 1 0 82 66A27 27 0 0 1 64 18Z', '#F2B84B') +
    path('M56 52C64 44 72 46 76 40C78 48 86 48 92 44C88 58 74 64 56 52Z', CREAM),
  'last-mile-first':
    box(0, 0, 100, 100, '#FBE8BF') +
    `<circle cx="60" cy="50" r="24" fill="none" stroke="#A63F22" stroke-width="9"/>` +
    dot(60, 50, 6, '#17443A') +
    line('M10 36H28M6 50H24M10 64H28', '#17443A', 7),
  crownwise:
    box(0, 0, 100, 100, '#17443A') +
    [
      [50, 22, 6],
      [30, 34, 7],
      [50, 40, 11],
      [70, 34, 7],
      [20, 54, 5],
      [36, 58, 9],
      [64, 58, 9],
      [80, 54, 5],
      [50, 72, 7],
    ]
      .map(([x = 0, y = 0, radius = 0], index) => dot(x, y, radius, index % 2 ? '#8DBB62' : '#CFE3B4'))
      .join(''),
  'moss-mortar':
    box(0, 0, 100, 100, '#F3E2D3') +
    box(18, 48, 30, 14, '#C2603A', 2) +
    box(52, 48, 30, 14, '#C2603A', 2) +
    box(18, 66, 14, 14, '#C2603A', 2) +
    box(36, 66, 28, 14, '#C2603A', 2) +
    box(68, 66, 14, 14, '#C2603A', 2) +
    path('M16 46C14 32 28 30 32 36C36 20 54 22 56 34C64 26 86 30 84 46Z', '#4F8A5B'),
  'parklet-press':
    box(0, 0, 100, 100, '#6B4268') +
    path('M50 32C40 22 26 22 16 26V74C26 70 40 70 50 80C60 70 74 70 84 74V26C74 22 60 22 50 32Z', CREAM) +
    line('M50 34V76', '#6B4268', 4) +
    leaf(50, 60, 0, 0.7, '#8DBB62'),
  'small-wheels':
    box(0, 0, 100, 100, '#D3E7EC') +
    [0, 90, 180, 270]
      .map((turn, index) =>
        path(
          'M50 50V16C70 16 74 34 50 50Z',
          ['#E5563A', '#F2B84B', '#2C6B47', '#1F5F7A'][index] ?? '',
          `transform="rotate(${turn} 50 50)"`,
        ),
      )
      .join('') +
    dot(50, 50, 6, CREAM),
  openkerb:
    box(0, 0, 100, 100, '#24313A') +
    line('M36 22H20V78H36M64 22H80V78H64', '#8DBB62', 8) +
    box(38, 44, 24, 12, '#F2B84B', 3),
  'havnelund-foundation':
    box(0, 0, 100, 100, '#123F4C') +
    path('M24 52A26 26 0 0 1 76 52Z', '#F2B84B') +
    line(
      'M14 62C22 56 28 56 36 62S50 68 58 62S74 56 86 62M14 76C22 70 28 70 36 76S50 82 58 76S74 70 86 76',
      '#9CD0DC',
      6,
    ),
  'nordlys-rail':
    box(0, 0, 100, 100, '#2D2A55') +
    line('M12 40C30 16 44 48 60 26S82 22 90 14', '#7FD1A8', 7) +
    line('M44 50L26 88M56 50L74 88', CREAM, 6) +
    line('M40 62H60M36 74H64', CREAM, 5),
};

/**
 * The name must match a key letter for letter, in lower case with hyphens. Null tells the caller
 * that there is no mark.
 */
export function drawLogo(company: string): string | null {
  // The record's type promises a string, but a lookup can come back undefined, which the next line
  // turns into null.
  const mark = LOGOS[company];
  return mark ? svg(100, 100, mark) : null;
}
