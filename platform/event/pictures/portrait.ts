/*
 * Draws a face from a person's name and a few permitted looks. A chance made from the name picks
 * colours, hair, clothes, features and glasses, and the helpers below all draw from that same
 * chance. Their fragments are joined from back to front on a square of 100 by 100, which is then
 * cropped to its middle. New draws are best added after the existing ones, since one put in
 * between can change what existing names get.
 */
import { type Chance, chanceFor } from '../chance';
import { at, box, dot, line, path, svg } from './drawing/svg';
import { BEANIE, type Hair, HEADSCARF, LONG_HAIR, SHORT_HAIR, TURBAN } from './hair';

/** What a portrait may show; the name decides the rest. */
export interface Appearance {
  /**
   * One entry is picked and used for neck, ears and face alike, so the list must not be empty.
   */
  skin: readonly string[];
  /**
   * Colours for hair and beard, passed over when the grey draw succeeds.
   */
  hair: readonly string[];
  /**
   * Decides two things: the hair comes from SHORT_HAIR instead of LONG_HAIR, and a beard may be
   * drawn, though two of the five outcomes in drawBeard are still bare.
   */
  beard: boolean;
  /**
   * A possibility, not a certainty: headdressOf uses it about half the time.
   */
  headdress?: 'headscarf' | 'turban';
}

/**
 * The sides lie between 31 and 33 on the left and 67 and 69 on the right, so that the ears at 31.5
 * and 68.5 peep out from behind them. A new shape has to keep to that.
 */
const FACES = [
  'M32 43C32 31 40 25 50 25S68 31 68 43V51C68 62 60 69 50 69S32 62 32 51Z',
  'M33 43C33 31 40 25 50 25S67 31 67 43V52C67 64 58 71 50 71S33 64 33 52Z',
  'M31 43C31 31 40 25 50 25S69 31 69 43V53C69 63 61 69 55 70H45C39 69 31 63 31 53Z',
] as const;
const GROUNDS = ['#BFDCD3', '#F3D9A4', '#F2C3AE', '#C6D9EC', '#D9D3E8', '#D6E0B4', '#EBDCC8'] as const;
/**
 * The light '#F7F1E6' is compared by value in drawClothes; change it here and there together, or
 * its contrasting details are lost.
 */
const CLOTHES = ['#17443A', '#C2502F', '#2B6C80', '#E0A33B', '#6E4A6B', '#F7F1E6', '#31425B', '#7C9A4B'] as const;
const SHADE = 'rgb(110 40 10 / .22)';
const INK = '#1F1512';
const GREY_HAIR = '#B9B4AE';
/** One person in so many. */
const GREY_HAIRED = 6;
/**
 * One in so many wears a beanie, among those who have not already been given another headdress.
 */
const BEANIES = 12;

/** The part of the drawing that is seen, so that a face still reads at the size of a fingertip. */
const SIZE = 80;
/**
 * What is cut off at the left and the top. With SIZE 80 the visible part runs from 10 to 90 across
 * and from 7 to 87 down.
 */
const MARGIN = { side: 10, top: 7 };

/**
 * Reaches down to 104, beyond the crop, so no lower edge of the body shows.
 */
const SHOULDERS = 'M7 104C7 87 21 81 38 78H62C79 81 93 87 93 104Z';

export function drawPortrait(name: string, appearance: Appearance): string {
  const chance = chanceFor(name);
  // Taken off its object here and in the helpers, so choose has to work without being called as a
  // method.
  const { choose } = chance;
  const skin = choose(appearance.skin);
  // A beard is given this colour too, even when the hair itself is under a headdress.
  const hairColour = chance.oneIn(GREY_HAIRED) ? GREY_HAIR : choose(appearance.hair);
  const ground = choose(GROUNDS);
  const cloth = choose(CLOTHES);
  const headdress = headdressOf(appearance, chance);
  // Hair is drawn by lot only when there is no headdress, as the right side of ?? is not evaluated
  // otherwise.
  const hair: Hair = headdress ?? choose<Hair>(Object.values(appearance.beard ? SHORT_HAIR : LONG_HAIR));
  // Leaving out the colour of the clothes keeps seven of the eight, so a headdress never merges
  // with the shoulders.
  const topColour = headdress ? choose(CLOTHES.filter((colour) => colour !== cloth)) : hairColour;
  // The back of the hair comes before the neck and its front after the face, which lets one
  // hairstyle wrap round the head. The ears go before the face, the beard before the mouth. Either
  // half of a hairstyle may be absent; the empty string keeps "undefined" out of the markup.
  const drawing =
    box(0, 0, 100, 100, ground) +
    dot(choose([18, 82]), 24, 30, 'rgb(255 255 255 / .32)') +
    (hair.back?.(topColour) ?? '') +
    path('M41 60H59V80C59 88 41 88 41 80Z', skin) +
    path('M41 66C46 73 54 73 59 66V74C54 79 46 79 41 74Z', SHADE) +
    drawClothes(cloth, chance) +
    dot(31.5, 50, 4.5, skin) +
    dot(68.5, 50, 4.5, skin) +
    path(choose(FACES), skin) +
    drawFeatures(chance) +
    (appearance.beard ? drawBeard(hairColour, chance) : '') +
    drawMouth(chance) +
    (hair.front?.(topColour) ?? '') +
    drawGlasses(chance);
  return svg(SIZE, SIZE, at(-MARGIN.side, -MARGIN.top, 1, drawing));
}

/**
 * Somebody with a headdress wears it in one case of two; the other half still take part in the
 * draw for a beanie, so about 1 in 24 of them get one.
 */
function headdressOf({ headdress }: Appearance, chance: Chance): Hair | undefined {
  if (headdress && chance.oneIn(2)) return headdress === 'turban' ? TURBAN : HEADSCARF;
  return chance.oneIn(BEANIES) ? BEANIE : undefined;
}

function drawClothes(cloth: string, { choose }: Chance): string {
  const shoulders = path(SHOULDERS, cloth);
  // Trimmings that would vanish on light cloth get a darker colour instead.
  const light = cloth === '#F7F1E6';
  // All five outfits are built before one is picked. The fourth is a jacket over a light shirt, so
  // it takes its own shoulders rather than the ones in the chosen cloth.
  return choose([
    shoulders + path('M39 78C42 87 58 87 61 78L64 79C60 91 40 91 36 79Z', 'rgb(0 0 0 / .16)'),
    shoulders + path('M41 74L50 88L36 92L33 79ZM59 74L50 88L64 92L67 79Z', light ? '#DCD2C0' : '#FFFFFF'),
    shoulders +
      path('M39 72C45 76 55 76 61 72V83C55 88 45 88 39 83Z', cloth) +
      line('M40 81C46 85 54 85 60 81', 'rgb(0 0 0 / .18)', 1.4),
    path(SHOULDERS, '#F7F1E6') +
      path('M7 104C7 87 21 81 37 78L48 104ZM93 104C93 87 79 81 63 78L52 104Z', light ? '#31425B' : cloth),
    shoulders + line('M39 80L48 104M61 80L52 104', light ? '#C2502F' : '#F3D9A4', 2.6),
  ]);
}

function drawFeatures({ choose }: Chance): string {
  // The height of the brows. With 41 the outer ends lie at 42, the curve is pulled towards 39.5
  // and the inner ends lie at 41.
  const brow = choose([40, 41, 42]);
  const eye = choose([2, 2.3]);
  return (
    dot(42.5, 48, eye, INK) +
    dot(57.5, 48, eye, INK) +
    dot(43.3, 47.2, 0.7, '#FFFFFF') +
    dot(58.3, 47.2, 0.7, '#FFFFFF') +
    line(
      `M38.5 ${brow + 1}Q42 ${brow - 1.5} 46 ${brow}M54 ${brow}Q58 ${brow - 1.5} 61.5 ${brow + 1}`,
      'rgb(31 21 18 / .8)',
      1.6,
    ) +
    line('M50.5 49Q53.5 54.5 49.5 55', SHADE, 1.8) +
    dot(38, 55.5, 3.6, 'rgb(220 70 50 / .18)') +
    dot(62, 55.5, 3.6, 'rgb(220 70 50 / .18)')
  );
}

const drawMouth = ({ choose }: Chance) =>
  choose([
    line('M44 60Q50 65.5 56 60', '#5E1C12', 1.9),
    path('M43 59.5H57C56 67 44 67 43 59.5Z', '#FFFFFF') + line('M43 59.5H57C56 67 44 67 43 59.5Z', '#5E1C12', 1.1),
    line('M45 61Q51 64.5 56 59.5', '#5E1C12', 1.9),
  ]);

/**
 * The two empty strings are deliberate entries: they leave two faces in five without a beard. The
 * fourth entry is the same kind of shape at low opacity, which reads as stubble.
 */
const drawBeard = (colour: string, { choose }: Chance) =>
  choose([
    '',
    '',
    path('M31 48C31 66 40 74 50 74S69 66 69 48C67 55 63 57 58 56.5C54 55 46 55 42 56.5C37 57 33 55 31 48Z', colour),
    path(
      'M33 52C33 63 41 69 50 69S67 63 67 52C65 56 62 57 58 56.5C54 55 46 55 42 56.5C38 57 35 56 33 52Z',
      colour,
      'opacity=".32"',
    ),
    path('M42 59C44 55.5 48 55.5 50 56.8C52 55.5 56 55.5 58 59C54 60 46 60 42 59Z', colour),
  ]);

/**
 * Three empty entries of five keep glasses to a minority. The round lenses have their middles at
 * 42.5 48 and 57.5 48, exactly where drawFeatures puts the eyes, so the two must move together.
 */
const drawGlasses = ({ choose }: Chance) =>
  choose([
    '',
    '',
    '',
    line(
      'M36 48A6.5 6.5 0 1 0 49 48A6.5 6.5 0 1 0 36 48M51 48A6.5 6.5 0 1 0 64 48A6.5 6.5 0 1 0 51 48M49 47Q50 46 51 47M36 47L32 46M64 47L68 46',
      INK,
      1.4,
    ),
    line(
      'M36 43.5H48.5V50C48 53 37 53 36 50ZM51.5 43.5H64V50C63 53 52 53 51.5 50ZM48.5 45H51.5M36 45L32 45M64 45L68 45',
      '#1F4F66',
      1.7,
    ),
  ]);
