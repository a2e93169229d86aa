import { hexToRgb, type Rgb } from './colours';

/** Organisers choose any colours, also white on white. */

type Colour = string | null | undefined;

const LEAST_CONTRAST = 4.5;
const STEPS = 20;
const WHITE: Rgb = { r: 255, g: 255, b: 255 };
const BLACK: Rgb = { r: 0, g: 0, b: 0 };
/** The palest that the app writes in by itself: `--ink-soft`. */
const OWN_INK: Rgb = { r: 84, g: 90, b: 105 };

/**
 * The text's colour where it can be read on this ground, else the nearest darker or lighter one that can. Without a
 * colour the answer is none, as long as the app's own will do. No ground means white.
 */
export function readableOn(ground: Colour, text: Colour): string | undefined {
  const behind = read(ground, WHITE) ?? WHITE;
  const wanted = read(text, behind) ?? OWN_INK;
  if (contrast(wanted, behind) >= LEAST_CONTRAST) return text || undefined;
  const end = contrast(BLACK, behind) > contrast(WHITE, behind) ? BLACK : WHITE;
  const shades = Array.from({ length: STEPS }, (_, step) => mix(wanted, end, step / STEPS));
  const { r, g, b } = (text && shades.find((shade) => contrast(shade, behind) >= LEAST_CONTRAST)) || end;
  return `rgb(${r}, ${g}, ${b})`;
}

export function contrast(one: Rgb, other: Rgb) {
  const [first, second] = [luminance(one) + 0.05, luminance(other) + 0.05];
  return Math.max(first, second) / Math.min(first, second);
}

function luminance({ r, g, b }: Rgb) {
  const linear = (value: number) => (value <= 10 ? value / 255 / 12.92 : ((value / 255 + 0.055) / 1.055) ** 2.4);
  return 0.2126 * linear(r) + 0.7152 * linear(g) + 0.0722 * linear(b);
}

function mix(from: Rgb, to: Rgb, part: number): Rgb {
  const between = (channel: keyof Rgb) => Math.round(from[channel] + (to[channel] - from[channel]) * part);
  return { r: between('r'), g: between('g'), b: between('b') };
}

let palette: CanvasRenderingContext2D | null | undefined;

/** A colour as it is seen over another. Names and other notations are left to the browser. */
function read(colour: Colour, behind: Rgb): Rgb | null {
  if (typeof colour !== 'string' || !colour) return null;
  const plain = colour.startsWith('#') && hexToRgb(colour);
  if (plain) return plain;
  if (!CSS.supports('color', colour)) return null;
  palette ??= document.createElement('canvas').getContext('2d', { willReadFrequently: true });
  if (!palette) return null;
  for (const paint of [`rgb(${behind.r}, ${behind.g}, ${behind.b})`, colour]) {
    palette.fillStyle = paint;
    palette.fillRect(0, 0, 1, 1);
  }
  const [r = 0, g = 0, b = 0] = palette.getImageData(0, 0, 1, 1).data;
  return { r, g, b };
}
