import { computed, signal } from '@preact/signals';

/** Wide windows have room for the menu beside the main view, so it stands open there. */
const wideWindow = matchMedia('(min-width: 1024px)');
const hasRoom = signal(wideWindow.matches);

export const menuOpen = signal(hasRoom.peek());
/** True while the menu has pushed the main view aside, which takes no taps then. */
export const menuCovers = computed(() => menuOpen.value && !hasRoom.value);

wideWindow.addEventListener('change', () => {
  hasRoom.value = wideWindow.matches;
  menuOpen.value = wideWindow.matches;
});

export function toggleMenu() {
  menuOpen.value = !menuOpen.value;
}

/** After a choice. Beside the main view the menu stays. */
export function hideMenu() {
  if (menuCovers.peek()) menuOpen.value = false;
}
