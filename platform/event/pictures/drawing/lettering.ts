import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import opentype from 'opentype.js';
import { path } from './svg';

const { resolve } = createRequire(import.meta.url);

function readFont(weight: number) {
  const file = readFileSync(resolve(`@fontsource/figtree/files/figtree-latin-${weight}-normal.woff`));
  return opentype.parse(new Uint8Array(file).buffer);
}

const FONTS = { text: readFont(500), heading: readFont(800) };
/** How much of their width the words reach to the left of their place. */
const ALIGNMENTS = { start: 0, middle: 0.5, end: 1 };
const DECIMALS = 2;

interface Words {
  text: string;
  x: number;
  y: number;
  size: number;
  colour: string;
  weight?: keyof typeof FONTS;
  align?: keyof typeof ALIGNMENTS;
}

/** As outlines: whoever turns the picture into dots needs no font. */
export const lettering = (...words: Words[]) => words.map(drawWords).join('');

function drawWords({ text, x, y, size, colour, weight = 'heading', align = 'start' }: Words) {
  const font = FONTS[weight];
  const left = x - font.getAdvanceWidth(text, size) * ALIGNMENTS[align];
  return path(font.getPath(text, left, y, size).commands.map(write).join(''), colour);
}

const COORDINATES = ['x1', 'y1', 'x2', 'y2', 'x', 'y'];

/** The library's own writer makes "NaN" of numbers that are nearly whole. */
const write = (step: opentype.PathCommand) =>
  step.type + COORDINATES.flatMap((name) => Reflect.get(step, name)?.toFixed(DECIMALS) ?? []).join(' ');
