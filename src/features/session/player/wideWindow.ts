import { signal } from '@preact/signals';

/** Above its tools a picture would leave the sides of such a window empty. */
const wideWindow = matchMedia('(min-width: 1100px) and (orientation: landscape)');

/** There is room for the picture beside the tools. */
export const hasRoomBeside = signal(wideWindow.matches);

wideWindow.addEventListener('change', () => {
  hasRoomBeside.value = wideWindow.matches;
});
