/*
 * Opens every box, sheet and notice of the kit page in WebKit, in both positions of a phone, and
 * measures whether all of it can be read and tapped. Each is looked at twice, as it is and with a
 * very long text, and closed before the next. What runs in the page uses only its arguments and
 * the page's own globals.
 */
import { afterAll, beforeAll, describe, expect, it, vi } from 'vitest';
import { type Platform, startPlatform } from '../platform/startPlatform';
import { hasWebKit } from '../scripts/install.mjs';
import { WebKit } from './WebKit';

/** In the kit, each opens a box, a sheet or a notice. */
const OPENERS = ':is(#MessageBox, #showBox, #showFilter, [id^=ToastHelper], #showPersonNotice, #Sheet) .nicButtonMajor';
const IN_LAYER = 'dialog[open] button';

const count = (selector: string) => document.querySelectorAll(selector).length;
const press = (buttons: string, index: number) =>
  [...document.querySelectorAll<HTMLElement>(buttons)].at(index)?.click();

function lengthenText() {
  const layer = document.querySelector('dialog[open]');
  const text =
    layer?.querySelector('[role=tabpanel]') ?? layer?.querySelector('.messageBox__message, .messageBox__content, p');
  text?.append(' and so on'.repeat(500));
}

/** The buttons that can't be tapped, and what shows only a part of its text though it can't scroll, or has room for more. */
function findFaults() {
  const layer = document.querySelector('dialog[open]');
  if (!layer) return ['nothing is open'];
  for (const slide of layer.getAnimations()) slide.finish();
  // With an `innerHeight` of 844 the limit is 600, with 390 it is 312: a layer below it could grow
  // instead of scrolling.
  const hasRoom = layer.clientHeight < Math.min(0.8 * innerHeight, 600); // some never get higher than that
  const isOutOfReach = (part: Element) => {
    const { x, y, width, height } = part.getBoundingClientRect();
    // Probes the middle, one pixel inside the top and the bottom edge. Outside the viewport no
    // element is found, which counts as out of reach too.
    return [1, height - 1].some((down) => !part.contains(document.elementFromPoint(x + width / 2, y + down)));
  };
  const isCut = (part: Element) => {
    const { overflowY } = getComputedStyle(part);
    const isTooLow = part.scrollHeight > part.clientHeight + 1;
    // Hidden overflow is always a fault, a scrolling part only while the layer could still grow.
    return isTooLow && (overflowY === 'hidden' || (overflowY === 'auto' && hasRoom));
  };
  return [...layer.querySelectorAll('*')]
    .filter((part) => (part.matches('button') ? isOutOfReach(part) : isCut(part)))
    .map((part) => `${part.className}: ${part.textContent}`);
}

describe.runIf(hasWebKit())('an iPhone shows all of each box, sheet and notice', () => {
  vi.setConfig({ testTimeout: 120_000 });
  let platform: Platform;
  let phone: WebKit;
  beforeAll(async () => {
    platform = await startPlatform({ app: 'built' });
    phone = await WebKit.launch();
  });
  afterAll(() => Promise.all([phone?.close(), platform?.close()]));

  it.each([
    ['upright', 460, 844],
    ['on its side', 844, 390],
  ])('%s', async (_, width, height) => {
    await phone.resize(width, height);
    await phone.open(`${platform.origin}/kit`);
    // A count of 0 is falsy, so this waits until the kit has drawn its openers.
    const openers = await vi.waitUntil(() => phone.run(count, OPENERS), 30_000);
    for (let index = 0; index < openers; index++) {
      await phone.run(press, OPENERS, index);
      await expect.poll(() => phone.run(findFaults)).toEqual([]);
      await phone.run(lengthenText);
      await expect.poll(() => phone.run(findFaults)).toEqual([]);
      // The last button of the open layer has to close it.
      await phone.run(press, IN_LAYER, -1);
      await expect.poll(() => phone.run(count, IN_LAYER)).toBe(0);
    }
  });
});
