import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';

const WEIGHTS = { text: 500, heading: 800 };

const { resolve } = createRequire(import.meta.url);
const fontFace = ([name, weight]: [string, number]) => {
  const file = readFileSync(resolve(`@fontsource/figtree/files/figtree-latin-${weight}-normal.woff2`));
  return `@font-face{font-family:${name};src:url(data:font/woff2;base64,${file.toString('base64')})}`;
};

/** A picture shown as an image can't load fonts, so one with words brings its own. */
const FONTS = `<style>${Object.entries(WEIGHTS).map(fontFace).join('')}</style>`;

interface Words {
  text: string;
  x: number;
  y: number;
  size: number;
  colour: string;
  weight?: keyof typeof WEIGHTS;
  align?: 'start' | 'middle' | 'end';
}

export const lettering = (...words: Words[]) => FONTS + words.map(drawWords).join('');

const drawWords = ({ text, x, y, size, colour, weight = 'heading', align = 'start' }: Words) =>
  `<text x="${x}" y="${y}" font-family="${weight}" font-size="${size}" fill="${colour}" text-anchor="${align}">${escapeXml(text)}</text>`;

const escapeXml = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');
