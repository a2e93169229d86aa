/*
 * Draws the list's content on a layer that shifts by the distance a `Pull` reports, with a message
 * for its state. The touches are followed on the scroller, which belongs to the parent; reading
 * the signals while drawing redraws the layer as the finger moves.
 */
import type { ComponentChildren, RefObject } from 'preact';
import { useEffect, useMemo } from 'preact/hooks';
import { Icon } from '../Icon';
import { Pull, type PullState } from './Pull';

export interface PullTexts extends Record<PullState, string> {
  /** With the time; empty before the first refresh. */
  lastUpdated: string;
}

interface Props {
  scroller: RefObject<HTMLElement | null>;
  texts?: PullTexts;
  onRefresh?: () => Promise<boolean>;
  children: ComponentChildren;
}

/** What a list's lines lie on: it moves down under the finger and uncovers what the pull will do. */
export function PullToRefresh({ scroller, texts, onRefresh, children }: Props) {
  const pull = useMemo(() => new Pull(), []);
  // Set at every drawing, so a pull calls the latest callback. Without one, moves are ignored and
  // the layer stays put.
  pull.refresh = onRefresh;
  // The function that `follow` returns serves as the cleanup and removes the listeners.
  useEffect(() => (scroller.current ? pull.follow(scroller.current) : undefined), [pull, scroller]);

  const state = pull.state.value;
  const distance = pull.distance.value;
  return (
    <div
      class={`pull ${pull.held.value ? 'pull--held' : ''} ${distance ? 'pull--down' : ''}`}
      style={{ transform: distance ? `translateY(${distance}px)` : undefined }}
    >
      {texts && (
        <div class="pull__message">
          <Icon css={ICONS[state]} />
          <span role="status">{texts[state]}</span>
          {texts.lastUpdated && <small>{texts.lastUpdated}</small>}
        </div>
      )}
      {children}
    </div>
  );
}

const ICONS: Record<PullState, string> = {
  pull: 'fas fa-arrow-down',
  release: 'fas fa-arrow-down fa-rotate-180',
  loading: 'fas fa-circle-notch fa-spin',
  loaded: 'fas fa-check',
};
