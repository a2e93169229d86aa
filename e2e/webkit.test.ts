import { expect, it, onTestFinished, vi } from 'vitest';
import { startPlatform } from '../platform/startPlatform';
import { hasWebKit } from '../scripts/install.mjs';
import { WebKit } from './WebKit';

vi.setConfig({ testTimeout: 120_000 });

const PHONE = { width: 390, height: 844 };

/** In the kit, each opens a box, a sheet or a notice. */
const OPENERS = ':is(#MessageBox, #showBox, #showFilter, [id^=ToastHelper], #showPersonNotice, #Sheet) .nicButtonMajor';
const IN_LAYER = 'dialog[open] button';

const count = (selector: string) => document.querySelectorAll(selector).length;
const press = (buttons: string, index: number) =>
  [...document.querySelectorAll<HTMLElement>(buttons)].at(index)?.click();

function lengthenText() {
  const text = document.querySelector('dialog[open] :is(.messageBox__message, .messageBox__content, p)');
  text?.append(' and so on'.repeat(500));
}

/** The buttons that can't be tapped, and what shows a part of its text only. */
function findFaults(mayScroll: boolean) {
  const parts = [...document.querySelectorAll('dialog[open] *')];
  const isOutOfReach = (part: Element) => {
    const { x, y, width, height } = part.getBoundingClientRect();
    return [1, height - 1].some((down) => !part.contains(document.elementFromPoint(x + width / 2, y + down)));
  };
  const isCut = (part: Element) =>
    getComputedStyle(part).overflowY === 'auto' && part.scrollHeight > part.clientHeight + 1;
  return parts
    .filter((part) => (part.matches('button') ? isOutOfReach(part) : !mayScroll && isCut(part)))
    .map((part) => `${part.className}: ${part.textContent}`);
}

it.runIf(hasWebKit())('an iPhone shows all of each box, sheet and notice', async () => {
  const [platform, phone] = await Promise.all([startPlatform({ app: 'built' }), WebKit.launch(PHONE)]);
  onTestFinished(async () => {
    await Promise.all([phone.close(), platform.close()]);
  });
  await phone.open(`${platform.origin}/kit`);
  const openers = await vi.waitUntil(() => phone.run(count, OPENERS), 30_000);
  for (let index = 0; index < openers; index++) {
    await phone.run(press, OPENERS, index);
    await expect.poll(() => phone.run(count, IN_LAYER)).toBeGreaterThan(0);
    await expect.poll(() => phone.run(findFaults, false)).toEqual([]);
    await phone.run(lengthenText);
    await expect.poll(() => phone.run(findFaults, true)).toEqual([]);
    await phone.run(press, IN_LAYER, -1);
    await expect.poll(() => phone.run(count, IN_LAYER)).toBe(0);
  }
});
