import type { Locator, Page } from 'playwright';

/** In milliseconds, from a tap on one device until another shows an element with these texts in its markup. */
export async function untilHeard(button: Locator, other: Page, selector: string, ...texts: string[]) {
  const heard = other.waitForFunction(
    ([selector, texts]) => {
      const elements = Array.from(document.querySelectorAll(selector));
      return elements.some(({ innerHTML }) => texts.every((text) => innerHTML.includes(text))) && Date.now();
    },
    [selector, texts] as const,
  );
  // Both go by this machine's clock.
  const tapped = await button.evaluate((element: HTMLElement) => {
    element.click();
    return Date.now();
  });
  return Number(await (await heard).jsonValue()) - tapped;
}
