/*
 * Provides hairstyles and head coverings as pairs of optional drawing functions that take a colour
 * and return SVG. The part from `back` is meant to go under the face and the part from `front`
 * over it, so a style shows correctly only in that order. All shapes share the coordinates of the
 * face, and so cannot be moved one by one without leaving it. `curls` and the two outline
 * constants serve several styles.
 */
import { dot, line, path } from './drawing/svg';

/** Drawn behind and in front of a face that spans 32 to 68 across and 25 to 70 down. */
export interface Hair {
  /**
   * Absent where nothing shows behind the head, as with `crop` or `TURBAN`. A caller has to allow
   * for either function missing; `bald` has neither.
   */
  back?(colour: string): string;
  front?(colour: string): string;
}

/**
 * Each place is x, y and radius. The circles have to overlap, since nothing fills the gaps between
 * them.
 */
const curls = (colour: string, places: [number, number, number][]) =>
  places.map(([x, y, radius]) => dot(x, y, radius, colour)).join('');

/**
 * Runs over the top of the head and back along the hairline, meeting the forehead at a point in
 * the middle, at y = 27. `straight`, `bun` and `braids` use it.
 */
const PARTED = 'M31 49C28 30 37 20 50 20S72 30 69 49C67 39 58 36 51 27C44 36 33 39 31 49Z';
const SWEPT = 'M31 47C28 28 38 19 51 19C65 19 72 30 69 47C68 41 66 37 62 33C53 37 44 35 39 31C37 36 33 40 31 47Z';

/**
 * `satisfies` gives `colour` its type in every entry while the style names remain exact keys.
 */
export const SHORT_HAIR = {
  crop: {
    front: (colour) =>
      path('M31 47C28 29 37 20 50 20S72 29 69 47C67 42 66 38 63 35C55 33 45 33 37 35C34 38 33 42 31 47Z', colour),
  },
  swept: { front: (colour) => path(SWEPT, colour) },
  quiff: {
    front: (colour) =>
      path(
        'M31 46C29 35 30 27 35 24C37 14 52 11 62 15C72 18 71 33 69 46C67 40 66 37 63 33C54 36 44 35 38 31C34 36 33 40 31 46Z',
        colour,
      ),
  },
  buzz: {
    // Slightly transparent, so that some skin shows through the stubble.
    front: (colour) =>
      path(
        'M32 44C31 30 39 23 50 23S69 30 68 44C66 38 64 35 60 33C54 31 46 31 40 33C36 35 34 38 32 44Z',
        colour,
        'opacity=".85"',
      ),
  },
  curly: {
    front: (colour) =>
      curls(colour, [
        [34, 38, 5],
        [36, 30, 6.5],
        [43, 24, 7.5],
        [52, 22, 8],
        [60, 26, 7],
        [65, 32, 6],
        [67, 39, 4.5],
        [49, 29, 6],
      ]),
  },
  bald: {},
  receding: {
    // With no front part the forehead stays bare, and the hair shows only where it is wider than
    // the face: it spans about 29 to 71, the face 32 to 68.
    back: (colour) => path('M29 52C27 40 32 32 38 30H62C68 32 73 40 71 52L66 56H34Z', colour),
  },
  cropped: {
    back: (colour) => path('M30 50C27 28 37 18 50 18S73 28 70 50Z', colour),
    front: (colour) => path('M32 40C33 29 41 24 50 24S67 29 68 40C64 33 58 31 50 31S36 33 32 40Z', colour),
  },
  tiedBack: {
    // The knot spans y = 8.5 to 23.5. Its lower part disappears under the front hair, which begins
    // at 20, so it seems to sit behind the head.
    back: (colour) => dot(50, 16, 7.5, colour),
    front: (colour) => path('M31 46C29 28 38 20 50 20S71 28 69 46C67 37 60 31 50 30C40 31 33 37 31 46Z', colour),
  },
} satisfies Record<string, Hair>;

export const LONG_HAIR = {
  straight: {
    back: (colour) => path('M27 48C24 27 36 16 50 16S76 27 73 48L76 82C62 88 38 88 24 82Z', colour),
    front: (colour) => path(PARTED, colour),
  },
  wavy: {
    back: (colour) =>
      path(
        'M28 44C24 26 37 15 51 15S77 27 72 44C79 51 71 57 77 64C82 74 74 83 66 82H34C26 84 18 75 23 65C29 57 21 52 28 44Z',
        colour,
      ),
    front: (colour) => path(SWEPT, colour),
  },
  bob: {
    back: (colour) => path('M27 62C23 30 35 16 50 16S77 30 73 62C73 67 63 68 60 64H40C37 68 27 67 27 62Z', colour),
    front: (colour) =>
      path('M31 48C28 29 38 20 50 20S72 29 69 48C67 43 67 41 66 38C56 40 44 40 34 38C33 41 33 43 31 48Z', colour),
  },
  bun: {
    back: (colour) => dot(50, 14, 9, colour),
    front: (colour) => path(PARTED, colour),
  },
  ponytail: {
    back: (colour) => path('M60 20C74 14 84 26 81 42C80 52 84 58 80 68C72 64 70 52 71 42C71 34 66 28 60 26Z', colour),
    front: (colour) => path(SWEPT, colour),
  },
  pixie: {
    back: (colour) => path('M30 54C26 30 36 18 50 18S74 30 70 54L66 58H34Z', colour),
    front: (colour) => path('M31 46C28 28 38 19 50 19S72 27 69 45C64 44 54 40 47 29C45 37 37 42 31 46Z', colour),
  },
  cloud: {
    back: (colour) =>
      curls(colour, [
        [50, 28, 20],
        [33, 32, 12],
        [67, 32, 12],
        [27, 44, 11],
        [73, 44, 11],
        [30, 56, 9],
        [70, 56, 9],
      ]),
    front: (colour) => path('M32 42C33 29 41 24 50 24S67 29 68 42C64 35 57 32 50 32S36 35 32 42Z', colour),
  },
  curls: {
    back: (colour) =>
      curls(colour, [
        [38, 24, 10],
        [50, 21, 10],
        [62, 24, 10],
        [30, 34, 9],
        [70, 34, 9],
        [27, 46, 9],
        [73, 46, 9],
        [28, 58, 9],
        [72, 58, 9],
        [31, 69, 8],
        [69, 69, 8],
      ]),
    front: (colour) =>
      curls(colour, [
        [36, 33, 5.5],
        [42, 27, 6],
        [50, 26, 6],
        [58, 27, 6],
        [64, 33, 5.5],
      ]),
  },
  braids: {
    // A cap of hair down to y = 58, with a plait on either side. The first circle reaches up to
    // 54.5 and so joins the cap; the radii shrink from 5.5 to 3.5 towards the tip.
    back: (colour) =>
      path('M28 48C24 27 36 16 50 16S76 27 72 48V58H28Z', colour) +
      [28, 72]
        .map((x) =>
          curls(colour, [
            [x, 60, 5.5],
            [x, 68, 5],
            [x, 76, 4.5],
            [x, 83, 3.5],
          ]),
        )
        .join(''),
    front: (colour) => path(PARTED, colour),
  },
} satisfies Record<string, Hair>;

/** Head coverings take a colour of the clothes. */
export const HEADSCARF: Hair = {
  back: (colour) => path('M25 52C21 26 35 14 50 14S79 26 75 52C75 68 72 78 78 90H22C28 78 25 68 25 52Z', colour),
  // Two outlines in one path: with `evenodd` the inner one becomes the opening for the face. It
  // spans 34 to 66 across and 30 to 68 down, a little less than the face, so the cloth overlaps
  // its edge all round. The faint line is a fold.
  front: (colour) =>
    path(
      'M50 14C33 14 23 30 25 52C27 68 38 79 50 80C62 79 73 68 75 52C77 30 67 14 50 14ZM50 30C60 30 66 36 66 47C66 59 60 68 50 68S34 59 34 47C34 36 40 30 50 30Z',
      colour,
      'fill-rule="evenodd"',
    ) + line('M36 72C44 80 58 82 68 74', 'rgb(0 0 0 / .18)', 1.6),
};

export const TURBAN: Hair = {
  front: (colour) =>
    path('M30 42C26 22 38 10 51 10S75 22 70 42C65 34 58 30 50 30S35 34 30 42Z', colour) +
    line('M32 33C40 24 50 20 62 14M50 30C57 26 64 23 70 24', 'rgb(0 0 0 / .18)', 1.6),
};

export const BEANIE: Hair = {
  // The brim is drawn twice, first in the colour and then in thin black, which makes it a darker
  // shade of whatever colour is given.
  front: (colour) =>
    path('M31 36C29 20 38 11 50 11S71 20 69 36Z', colour) +
    path('M29 33C42 29 58 29 71 33V41C58 37 42 37 29 41Z', colour) +
    path('M29 33C42 29 58 29 71 33V41C58 37 42 37 29 41Z', 'rgb(0 0 0 / .16)'),
};
