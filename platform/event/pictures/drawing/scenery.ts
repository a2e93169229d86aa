/*
 * Draws houses, trees and street furniture as SVG fragments for the street, the adverts and the
 * brand pictures. Heights are negative, since y grows downwards in SVG, and callers use `at` to
 * move or scale the result. Each function joins its shapes from back to front, so the order of the
 * terms decides what covers what. `house` relies on `roofOf` and `windowsOf`, which share its `x`,
 * width and storey height.
 */
import { box, dot, line, path } from './svg';

/** Everything stands on the line y = 0 and grows upwards from `x`. */

export interface House {
  width: number;
  /**
   * Windows are laid out for each storey, and the wall is 26 units per storey plus 8.
   */
  storeys: number;
  colour: string;
  roof: 'pitched' | 'stepped' | 'flat' | 'mansard';
}

const STOREY = 26;
const WINDOW = { width: 9, height: 14 };
const ROOF = '#7D3A2B';
const SLATE = '#4A5A66';
const TRIM = '#FFF8EA';
const GLASS = '#CFE4E2';

export function house(x: number, { width, storeys, colour, roof }: House): string {
  // The upper edge of the wall: four storeys give -4 × 26 - 8 = -112. The wall's height is
  // therefore `-top`.
  const top = -storeys * STOREY - 8;
  return (
    roofOf(x, top, width, colour, roof) +
    box(x, top, width, -top, colour) +
    box(x, -8, width, 8, 'rgb(0 0 0 / .14)') +
    windowsOf(x, width, storeys) +
    box(x + width / 2 - 5, -21, 10, 21, '#3B2A26', 1) +
    box(x + width / 2 - 3, -18, 6, 6, '#E9B44C', 1)
  );
}

function roofOf(x: number, top: number, width: number, colour: string, roof: House['roof']): string {
  const right = x + width;
  const middle = x + width / 2;
  if (roof === 'flat') return box(x - 2, top - 5, width + 4, 6, TRIM);
  if (roof === 'pitched') {
    // The chimney comes first so that the gable hides its foot below the slope.
    return (
      box(right - 14, top - 26, 7, 20, ROOF) +
      path(`M${x} ${top}L${middle} ${top - width * 0.55}L${right} ${top}Z`, colour) +
      line(`M${x - 1} ${top}L${middle} ${top - width * 0.55}L${right + 1} ${top}`, ROOF, 4) +
      dot(middle, top - 8, 4.5, TRIM) +
      dot(middle, top - 8, 3, GLASS)
    );
  }
  if (roof === 'stepped') {
    // Four rows lose one step on either side each time, leaving 7, 5, 3 and 1 sevenths of the
    // width. They are 9 high but only 8 apart, so no gap shows between them.
    const step = width / 7;
    return [0, 1, 2, 3]
      .map(
        (row) =>
          box(x + row * step, top - 8 - row * 8, width - 2 * row * step, 9, colour) +
          box(x + row * step - 1, top - 9 - row * 8, width - 2 * row * step + 2, 2, TRIM),
      )
      .join('');
  }
  // What is left is the mansard. A new kind of roof without its own branch would be drawn like
  // this too.
  return (
    path(`M${x - 2} ${top}L${x + 6} ${top - 22}H${right - 6}L${right + 2} ${top}Z`, SLATE) +
    [0.3, 0.7]
      .map(
        (part) =>
          box(x + width * part - 5, top - 17, 10, 13, TRIM, 1) + box(x + width * part - 3, top - 15, 6, 10, GLASS),
      )
      .join('')
  );
}

function windowsOf(x: number, width: number, storeys: number): string {
  // About one window per 15 units, but at least two: a width of 60 gives 3 columns, and 50 gives
  // 2.
  const columns = Math.max(2, Math.floor((width - 6) / 15));
  const gap = width / columns;
  let windows = '';
  for (let storey = 0; storey < storeys; storey += 1) {
    for (let column = 0; column < columns; column += 1) {
      const left = x + gap * (column + 0.5) - WINDOW.width / 2;
      const top = -(storey + 1) * STOREY + 1;
      // Leaves room for the door. Half a framed window is 5.7 wide and half the door 5, so centres
      // less than 11 apart would nearly touch. At width 60 the middle one of three goes; at 70
      // both middle ones of four go; at 50 the two stand 12.5 away and stay.
      if (storey === 0 && Math.abs(left + WINDOW.width / 2 - x - width / 2) < 11) continue;
      windows +=
        box(left - 1.2, top - 1.2, WINDOW.width + 2.4, WINDOW.height + 2.4, TRIM) +
        box(left, top, WINDOW.width, WINDOW.height, GLASS) +
        line(
          `M${left + WINDOW.width / 2} ${top}V${top + WINDOW.height}M${left} ${top + 5}H${left + WINDOW.width}`,
          TRIM,
          1,
        );
    }
  }
  return windows;
}

/**
 * `size` is a measure, not the height: the crown reaches 2.22 times as high, about 53 units for
 * size 24.
 */
export function tree(x: number, size: number, colour: string): string {
  const crown = -size * 1.35;
  // Offset from the trunk, height and radius. The first two are already multiplied by `size`; the
  // radius is still a share of it.
  const lobes: [number, number, number][] = [
    [0, crown - size * 0.25, 0.62],
    [-size * 0.42, crown + size * 0.12, 0.5],
    [size * 0.42, crown + size * 0.12, 0.5],
    [0, crown + size * 0.22, 0.5],
  ];
  return (
    path(`M${x - size * 0.09} 0L${x - size * 0.05} ${crown}H${x + size * 0.05}L${x + size * 0.09} 0Z`, '#5A4034') +
    lobes.map(([dx, y, radius]) => dot(x + dx, y, size * radius, colour)).join('') +
    dot(x - size * 0.2, crown - size * 0.3, size * 0.26, 'rgb(255 255 255 / .16)') +
    line(
      `M${x} ${-size * 0.5}V${crown}M${x} ${crown + size * 0.35}L${x + size * 0.22} ${crown + size * 0.05}M${x} ${crown + size * 0.5}L${x - size * 0.24} ${crown + size * 0.2}`,
      '#5A4034',
      size * 0.05,
    )
  );
}

/**
 * 2.4 times `size` high. The trunk reaches 0.5 of `size` and the leaves start at 0.35, so the two
 * overlap.
 */
export const poplar = (x: number, size: number, colour: string) =>
  box(x - size * 0.05, -size * 0.5, size * 0.1, size * 0.5, '#5A4034') +
  path(
    `M${x} ${-size * 2.4}C${x + size * 0.55} ${-size * 1.6} ${x + size * 0.5} ${-size * 0.35} ${x} ${-size * 0.35}S${x - size * 0.55} ${-size * 1.6} ${x} ${-size * 2.4}Z`,
    colour,
  ) +
  line(`M${x} ${-size * 0.4}V${-size * 1.7}`, 'rgb(0 0 0 / .16)', size * 0.05);

export const lamp = (x: number) =>
  line(`M${x} 0V-58`, '#2E3B3A', 2.4) +
  path(`M${x - 6} -58H${x + 6}L${x + 4} -70H${x - 4}Z`, '#F7D88A') +
  line(`M${x - 5} -70H${x + 5}`, '#2E3B3A', 2.6);

export const bench = (x: number) =>
  line(`M${x} -14H${x + 34}M${x} -20H${x + 34}M${x} -9H${x + 34}`, '#B5713C', 3.4) +
  line(`M${x + 5} -9V0M${x + 29} -9V0`, '#2E3B3A', 2.4);

/**
 * Also the height of the axles, which puts the tyres on the ground. The frame in `bicycle` writes
 * this 10 out, so both have to change together.
 */
const WHEEL = 10;

/**
 * `x` is the middle of the rear wheel, so the tyre reaches almost 10 units to its left.
 */
export const bicycle = (x: number, colour: string) =>
  `<g fill="none" stroke="#26332F" stroke-width="1.8"><circle cx="${x}" cy="${-WHEEL}" r="${WHEEL - 1}"/><circle cx="${x + 28}" cy="${-WHEEL}" r="${WHEEL - 1}"/></g>` +
  line(
    `M${x} -10L${x + 7} -23H${x + 23}L${x + 12} -10ZM${x + 12} -10L${x + 6} -26M${x + 28} -10L${x + 22} -29H${x + 26}`,
    colour,
    2.4,
  ) +
  line(`M${x + 2} -27H${x + 10}`, '#26332F', 3);

/** Somebody on a bicycle, riding to the right. */
export const cyclist = (x: number, bike: string, coat: string, skin: string, hair: string) =>
  line(`M${x + 6} -30L${x + 14} -21L${x + 13} -6H${x + 17}`, '#31425B', 4.4) +
  bicycle(x, bike) +
  path(`M${x + 1} -29C${x + 1} -42 ${x + 9} -52 ${x + 17} -50L${x + 19} -44L${x + 11} -28Z`, coat) +
  line(`M${x + 16} -46L${x + 19} -35L${x + 25} -31`, coat, 4.2) +
  dot(x + 20, -57, 6.4, skin) +
  path(`M${x + 13} -57C${x + 12} -66 ${x + 26} -67 ${x + 26} -59C${x + 22} -61 ${x + 18} -60 ${x + 17} -55Z`, hair);
