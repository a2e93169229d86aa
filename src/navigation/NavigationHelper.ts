import { signal } from '@preact/signals';
import { getAppConfiguration } from '../core/app';
import { recall, remember } from '../core/remember';
import { reloadApp } from '../login/NativeAppHelper';
import { leaveCovers } from '../ui/layers/Cover';
import { hasHomeCard } from './entries/entries';
import { type Main, tabpanel } from './Main';

/** Opens a component, and possibly one item in it, without a tap: chiefly for a tapped notification. */

interface Target {
  componentId: string;
  itemId?: string;
  /** What to open on the item. */
  type?: string;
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

/** Resumes what was to be opened before the app started anew. A target is followed once, whatever comes of it. */
export function checkAutoNavigation() {
  const target = recall<Target>(STORED_TARGET);
  localStorage.removeItem(STORED_TARGET);
  if (target) setTimeout(() => navigateTo(target.componentId, target.itemId, target.type), RESUME_DELAY_MS);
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
