import { signal } from '@preact/signals';

export type PullState = 'pull' | 'release' | 'loading' | 'loaded';

/** How far the list must have moved before letting go refreshes it; it rests there while it loads. */
const THRESHOLD_PX = 64;
const LONGEST_PULL_PX = 120;
/** The list follows at half the finger's speed, as if held by a spring. */
const RESISTANCE = 0.5;
const LOADED_MS = 600;

/** Follows a finger that pulls down a list standing at its top, and refreshes the list when it lets go. */
export class Pull {
  readonly state = signal<PullState>('pull');
  readonly distance = signal(0);
  readonly held = signal(false);
  /** Answers whether newer data could be had. */
  refresh: (() => Promise<boolean>) | undefined;
  private start: number | null = null;

  /**
   * The listeners are passive, so the browser scrolls without asking them first. Answers the function
   * that ends the listening.
   */
  follow(list: HTMLElement) {
    const listening = new AbortController();
    const options = { passive: true, signal: listening.signal };
    const end = () => this.letGo();
    list.addEventListener('touchmove', ({ touches }) => this.move(list, touches), options);
    list.addEventListener('touchend', end, options);
    list.addEventListener('touchcancel', end, options);
    return () => listening.abort();
  }

  private move(list: HTMLElement, touches: TouchList) {
    const [finger, second] = touches;
    if (!this.refresh || !finger || second || this.state.value === 'loading') return;
    if (list.scrollTop > 0) this.start = null;
    else this.start ??= finger.clientY;
    const pulled = this.start === null ? 0 : (finger.clientY - this.start) * RESISTANCE;
    this.held.value = pulled > 0;
    this.distance.value = Math.min(Math.max(pulled, 0), LONGEST_PULL_PX);
    this.state.value = pulled < THRESHOLD_PX ? 'pull' : 'release';
  }

  private async letGo() {
    this.start = null;
    this.held.value = false;
    if (this.state.value === 'loading') return;
    try {
      if (this.state.value === 'release') await this.load();
    } finally {
      this.state.value = 'pull';
      this.distance.value = 0;
    }
  }

  private async load() {
    this.distance.value = THRESHOLD_PX;
    this.state.value = 'loading';
    if (!(await this.refresh?.())) return;
    this.state.value = 'loaded';
    await new Promise((resolve) => setTimeout(resolve, LOADED_MS));
  }
}
