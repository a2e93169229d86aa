import { signal } from '@preact/signals';
import { getAppConfiguration } from '../core/app';
import { recall, remember } from '../core/remember';
import { reloadApp } from '../login/NativeAppHelper';
import { reloadPage } from '../ui/layers/browserBack';
import { leaveCovers } from '../ui/layers/Cover';
import type { PageEntry } from '../ui/pages/PageStack';
import { hasHomeCard } from './entries/entries';
import { type Main, tabpanel } from './Main';
import type { NamedPages, PageName } from './pages';

/** Opens a component, and possibly one item in it, without a tap: chiefly for a tapped notification. */

interface Target {
  componentId: string;
  itemId?: string;
  /** What to open on the item. */
  type?: string;
  /** What to open on the card. */
  pages?: NonNullable<PageEntry['named']>[];
}

const STORED_TARGET = 'currentAutoNavigation';
const RESUME_DELAY_MS = 300;

let itemTarget: Target | undefined;
const asked = signal<Readonly<Record<string, number>>>({});

/** Counts the items that this component's card was asked for. One that is on screen already follows it. */
export const itemsAskedOf = (componentId: string) => asked.value[componentId] ?? 0;

/**
 * From anywhere but the home screen the app starts anew first, so that the component opens as if it
 * had been chosen there; `checkAutoNavigation` then goes on. An open session is never cut off for that, nor is a card
 * that holds the attendee.
 */
export async function navigateTo(componentId: string, itemId?: string, type?: string) {
  const main = await whenPanelStands();
  const configuration = getAppConfiguration();
  const component = configuration?.MobileAppComponents.find(({ Id }) => Id === componentId);
  if (!configuration || !component || !(await leaveCovers())) return;
  const isBusy = main.opened.peek().some(({ stack }) => stack.pinningOver(stack.top) || stack.holdsCard);
  if (main.active.peek() && !isBusy && hasHomeCard(configuration.MobileAppPreferences)) {
    for (const { stack } of main.opened.peek()) if (!(await stack.mayEnd())) return;
    setAutoNavigation(componentId, itemId, type);
    return reloadApp();
  }
  if (itemId) {
    itemTarget = { componentId, itemId, type };
    asked.value = { ...asked.peek(), [componentId]: itemsAskedOf(componentId) + 1 };
  }
  const hasOpened = await main.openComponent(component);
  if (!hasOpened && itemTarget?.componentId === componentId) itemTarget = undefined;
}

export function setAutoNavigation(componentId: string, itemId?: string, type?: string) {
  remember(STORED_TARGET, JSON.stringify({ componentId, itemId, type } satisfies Target));
}

/** Starts the app anew where it is: comes back to the open card, and to its pages that have a name. */
export function reloadHere() {
  const card = tabpanel.peek()?.active.peek();
  if (card) {
    const pages = card.stack.pages.peek().flatMap(({ named }) => named ?? []);
    remember(STORED_TARGET, JSON.stringify({ componentId: card.component.Id, pages } satisfies Target));
  }
  remember('supressSplash', 'yes');
  return reloadPage();
}

/** Resumes what was to be opened before the app started anew. A target is followed once, whatever comes of it. */
export function checkAutoNavigation() {
  const target = recall<Target>(STORED_TARGET);
  localStorage.removeItem(STORED_TARGET);
  if (target) setTimeout(resume, RESUME_DELAY_MS, target);
}

async function resume({ componentId, itemId, type, pages = [] }: Target) {
  await navigateTo(componentId, itemId, type);
  const card = tabpanel.peek()?.active.peek();
  if (card?.component.Id !== componentId) return;
  for (const { name, props } of pages) card.push(name as PageName, props as NamedPages[PageName]);
}

/** Hands the waiting item to the card that it was meant for, once that has its list ready. */
export function checkAutoNavigationToItem(componentId: string, open: (itemId: string, type?: string) => void) {
  const target = itemTarget;
  if (target?.componentId !== componentId || !target.itemId) return;
  itemTarget = undefined;
  open(target.itemId, target.type);
}

export function whenPanelStands() {
  return new Promise<Main>((resolve) => {
    const stop = tabpanel.subscribe((main) => {
      if (!main) return;
      resolve(main);
      queueMicrotask(() => stop()); // `stop` isn't set yet when the panel is there at once
    });
  });
}
