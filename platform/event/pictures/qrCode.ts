import { box, path, svg } from './svg';

/** The third size of QR codes with the weakest protection, which is enough on a screen. Holds 53 bytes. */
const SIDE = 29;
const DATA_BYTES = 55;
const CHECK_BYTES = 15;
/** Names the protection, and the pattern that is laid over the data. */
const FORMAT = 0b111011111000100;
const MARGIN = 4;

type Modules = (boolean | undefined)[][];

/** The text as a code for scanners, or null when it is too long. */
export function drawQrCode(text: string): string | null {
  const bytes = Buffer.from(text);
  if (bytes.length > DATA_BYTES - 2) return null;
  const modules: Modules = Array.from({ length: SIDE }, () => Array(SIDE).fill(undefined));
  placePatterns(modules);
  placeFormat(modules);
  placeData(modules, withCheckBytes(dataBytes(bytes)));
  const dark = modules.flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : '')));
  const side = SIDE + 2 * MARGIN;
  const drawing = `<g transform="translate(${MARGIN} ${MARGIN})">${path(dark.join(''), '#000')}</g>`;
  return svg(side, side, box(0, 0, side, side, '#fff') + drawing).replace('<svg', '<svg shape-rendering="crispEdges"');
}

/** "Bytes" and their number stand in front, half a byte and a byte long. */
function dataBytes(bytes: Buffer) {
  const digits = `4${bytes.length.toString(16).padStart(2, '0')}${bytes.toString('hex')}0`;
  return Buffer.from(digits.padEnd(2 * DATA_BYTES, 'ec11'), 'hex');
}

/** What remains of a division in the field of 256 elements. */
function withCheckBytes(data: Buffer) {
  let divisor = [1];
  for (let power = 0, root = 1; power < CHECK_BYTES; power++, root = multiply(root, 2)) {
    divisor = [...divisor, 0].map((factor, place) => factor ^ multiply(divisor[place - 1] ?? 0, root));
  }
  const rest = [...data, ...Array(CHECK_BYTES).fill(0)];
  for (let start = 0; start < DATA_BYTES; start++) {
    const factor = rest[start];
    divisor.forEach((value, place) => {
      rest[start + place] ^= multiply(value, factor);
    });
  }
  return [...data, ...rest.slice(DATA_BYTES)];
}

function multiply(one: number, other: number): number {
  let product = 0;
  for (let bit = 7; bit >= 0; bit--) {
    product = (product << 1) ^ (product >> 7 ? 0x11d : 0) ^ ((other >> bit) & 1 ? one : 0);
  }
  return product;
}

/** By these a scanner finds the code and its grid. */
function placePatterns(modules: Modules) {
  for (let place = 0; place < SIDE; place++) {
    put(modules, place, 6, place % 2 === 0);
    put(modules, 6, place, place % 2 === 0);
  }
  for (const [x, y] of [
    [3, 3],
    [SIDE - 4, 3],
    [3, SIDE - 4],
  ] as const)
    placeRings(modules, x, y, 4, [2, 4]);
  placeRings(modules, SIDE - 7, SIDE - 7, 2, [1]);
}

function placeRings(modules: Modules, x: number, y: number, radius: number, light: number[]) {
  for (let dy = -radius; dy <= radius; dy++) {
    for (let dx = -radius; dx <= radius; dx++) {
      put(modules, x + dx, y + dy, !light.includes(Math.max(Math.abs(dx), Math.abs(dy))));
    }
  }
}

function put(modules: Modules, x: number, y: number, isDark: boolean) {
  const row = modules[y];
  if (row && x >= 0 && x < SIDE) row[x] = isDark;
}

/** Stands twice: around the first corner, and beside the two others. */
function placeFormat(modules: Modules) {
  const along = [0, 1, 2, 3, 4, 5, 7, 8];
  for (let bit = 0; bit < 15; bit++) {
    const isDark = ((FORMAT >> bit) & 1) === 1;
    put(modules, 8, bit < 8 ? (along[bit] ?? 0) : SIDE - 15 + bit, isDark);
    put(modules, bit < 8 ? SIDE - 1 - bit : (along[14 - bit] ?? 0), 8, isDark);
  }
  put(modules, 8, SIDE - 8, true);
}

/** In columns two modules wide, up and down in turn, from the right. */
function placeData(modules: Modules, bytes: number[]) {
  const bits = bytes.flatMap((byte) => Array.from(byte.toString(2).padStart(8, '0'), (bit) => bit === '1'));
  const columns = [28, 26, 24, 22, 20, 18, 16, 14, 12, 10, 8, 5, 3, 1];
  columns.forEach((right, column) => {
    for (let step = 0; step < 2 * SIDE; step++) {
      const down = Math.floor(step / 2);
      const y = column % 2 === 0 ? SIDE - 1 - down : down;
      const x = right - (step % 2);
      if (modules[y]?.[x] === undefined) put(modules, x, y, (bits.shift() ?? false) !== ((x + y) % 2 === 0));
    }
  });
}
