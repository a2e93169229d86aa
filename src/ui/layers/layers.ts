import { computed, signal } from '@preact/signals';
import type { ComponentChild } from 'preact';

/** The browser's Back button or gesture, or the phone's own key. */
export type BackKey = 'browser' | 'phone';

/** Something that Back closes, or walks back through. */
interface WayBack {
  /** How often Back can be pressed here now; once when left out. At 0 it goes on to what lies below. */
  steps?(): number;
  /** Takes one step. Answers false to stay. */
  back(key: BackKey): boolean | Promise<boolean>;
}

/** What lies at one height of the screen, the latest on top. */
class Layer {
  readonly shown = signal<readonly { draw: () => ComponentChild }[]>([]);
  readonly waysBack = signal<readonly WayBack[]>([]);

  /** Draws something over whatever is there, which stays as it is. Returns the function that takes it away. */
  show(draw: () => ComponentChild) {
    const own = { draw };
    this.shown.value = [...this.shown.peek(), own];
    return () => {
      this.shown.value = this.shown.peek().filter((other) => other !== own);
    };
  }

  /** Back comes here first, until the returned function is called. */
  takeBack(way: WayBack) {
    this.waysBack.value = [...this.waysBack.peek(), way];
    return () => {
      this.waysBack.value = this.waysBack.peek().filter((other) => other !== way);
    };
  }
}

/** From the bottom up. */
export const layers = {
  /** The cards, their pages and the side menu. The active view draws them. */
  pages: new Layer(),
  /** Pages that belong to no card and fill the screen, such as a video room. */
  covers: new Layer(),
  /** Small things that float above every page, such as the host's feed. */
  floating: new Layer(),
  /** Sheets beside which the attendee goes on with the screen behind. */
  sheets: new Layer(),
  /** A ringing call: no other sheet hides it. */
  calls: new Layer(),
  /** The organiser's picture, while the event opens behind it. */
  splash: new Layer(),
  /** Boxes and sheets that have to be answered first. */
  popups: new Layer(),
};

export type LayerName = keyof typeof layers;

const waysBack = () => Object.values(layers).flatMap((layer) => layer.waysBack.value);
const stepsOf = (way: WayBack) => way.steps?.() ?? 1;

/** How often Back can be pressed until the attendee stands at the first screen with nothing over it. */
export const stepsBack = computed(() => waysBack().reduce((sum, way) => sum + stepsOf(way), 0));

/** One step back in whatever is on top. Answers false when there is no way back, or it stays. */
export async function goBack(key: BackKey) {
  const top = waysBack().findLast((way) => stepsOf(way) > 0);
  return top ? top.back(key) : false;
}
