import { signal } from '@preact/signals';
import type { ComponentChild } from 'preact';
import { useLayoutEffect } from 'preact/hooks';
import { returnFocus } from '../focus';
import { PageStack } from '../pages/PageStack';
import { Pages } from '../pages/Pages';
import { blockTaps, viewportCss } from '../screen';
import { layers } from './layers';
import '../Viewport.css';

const open = signal<readonly Cover[]>([]);

/** True while the active view is out of sight and takes no input. */
export const isCovered = () => open.value.length > 0;

/** Leaves every cover, page by page, unless one wants to stay. Answers whether all have gone. */
export async function leaveCovers() {
  while (await open.peek().at(-1)?.stack.back());
  return !isCovered();
}

/** Without asking their pages. */
export function closeCovers() {
  for (const cover of open.peek()) cover.close();
}

interface Frame {
  backLabel: string;
  /** What stands above all its pages. */
  bar?: ComponentChild;
}

/** Pages of their own over the whole screen. Back from the first of them closes the cover. */
export class Cover {
  readonly stack: PageStack;
  private readonly opener = document.activeElement;
  private readonly endings: (() => void)[];

  constructor(root: () => ComponentChild, frame: Frame) {
    blockTaps();
    this.stack = new PageStack(root, () => this.close());
    this.stack.isInSight = () => this.isOnTop;
    open.value = [...open.peek(), this];
    this.endings = [
      layers.covers.show(() => <CoverView cover={this} opener={this.opener} {...frame} />),
      layers.covers.takeBack({ steps: () => this.stack.depth, back: () => this.stack.back() }),
    ];
  }

  get isOnTop() {
    return open.value.at(-1) === this;
  }

  /** Without asking its pages. */
  close() {
    open.value = open.peek().filter((other) => other !== this);
    for (const end of this.endings) end();
  }
}

function CoverView({ cover, opener, backLabel, bar }: Frame & { cover: Cover; opener: Element | null }) {
  useLayoutEffect(() => () => returnFocus(opener), [opener]);
  return (
    <main class={`${viewportCss()} cover`} inert={!cover.isOnTop}>
      {bar}
      <Pages stack={cover.stack} backLabel={backLabel} />
    </main>
  );
}
