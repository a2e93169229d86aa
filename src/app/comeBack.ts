import { effect } from '@preact/signals';
import type { Card } from '../navigation/cards/Card';
import { whenPanelStands } from '../navigation/NavigationHelper';
import type { NamedPages, PageName } from '../navigation/pages';
import type { PageEntry } from '../ui/pages/PageStack';

/**
 * For development, where every saved file loads the app anew: goes back to the page that was open. A page with a
 * name is opened by it; for any other the tap that led there is repeated.
 */

const KEY = 'openInDevelopment';
const BUTTONS = 'button, [role="button"]';
const PATIENCE_MS = 3000;

type Step = NonNullable<PageEntry['named']> | { tap: string };

export async function comeBack() {
  const { cardId, steps = [] }: { cardId?: string; steps?: Step[] } = JSON.parse(sessionStorage.getItem(KEY) ?? '{}');
  const main = await whenPanelStands();

  let tap = '';
  const taps = new WeakMap<PageEntry, string>();
  const onTap = ({ target }: Event) => {
    tap = labelOf((target as Element).closest(BUTTONS));
  };
  addEventListener('click', onTap, { capture: true });
  effect(() => {
    const card = main.active.value;
    const pages = card?.stack.pages.value.slice(1, card.stack.depth) ?? [];
    for (const page of pages) if (!taps.has(page)) taps.set(page, tap);
    const steps = pages.map((page) => page.named ?? { tap: taps.get(page) });
    sessionStorage.setItem(KEY, JSON.stringify({ cardId: card?.id, steps }));
  });

  const entry = main.entries.peek().find(({ id }) => id === cardId);
  if (entry) main.open(entry);
  const card = main.active.peek();
  for (const step of steps) if (!card || card.id !== cardId || !(await repeat(step, card))) return;
}

const labelOf = (button: Element | null) => button?.ariaLabel ?? button?.textContent ?? '';

/** Answers whether the page has opened. */
async function repeat(step: Step, card: Card) {
  const { depth } = card.stack;
  if ('name' in step) card.push(step.name as PageName, step.props as NamedPages[PageName]);
  else (await soon(() => findButton(step.tap)))?.click();
  return soon(() => card.stack.depth > depth);
}

/** A list draws only the rows in sight: it is scrolled on until the row is among them. */
function findButton(label: string) {
  const page = document.querySelector('.card--shown .page:not([inert])');
  const button = Array.from(page?.querySelectorAll<HTMLElement>(BUTTONS) ?? []).find((each) => labelOf(each) === label);
  if (!button) page?.querySelector('.list')?.scrollBy(0, innerHeight / 2);
  return button;
}

async function soon<Found>(find: () => Found) {
  for (const end = performance.now() + PATIENCE_MS; performance.now() < end; await new Promise(requestAnimationFrame)) {
    const found = find();
    if (found) return found;
  }
}
