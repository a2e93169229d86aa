import type { Signal } from '@preact/signals';
import { useEffect, useRef } from 'preact/hooks';
import { MoreTabsArrows } from './MoreTabsArrows';
import './TabStrip.css';

export interface Tab {
  id: string;
  title: string;
  badge?: string | number;
  hidden?: boolean;
}

interface Props {
  tabs: Tab[];
  /** The active tab's id. A tap writes it; whoever else writes it moves the strip. */
  active: Signal<string>;
  /** Names the strip for screen readers. */
  label?: string;
  /** The element id of a tab's panel, where it has one. */
  panelOf?: (tab: Tab) => string;
  /** Style classes that events know the tabs and their texts by. The active tab has `active` too. */
  css?: { tab: string; title: string };
}

const STEPS: Record<string, (index: number, count: number) => number> = {
  ArrowLeft: (index, count) => (index + count - 1) % count,
  ArrowRight: (index, count) => (index + 1) % count,
  Home: () => 0,
  End: (_, count) => count - 1,
};

/** Tabs in one line, which scrolls sideways when they are too many. The active one stays in sight. */
export function TabStrip({ tabs, active, label, panelOf, css }: Props) {
  const strip = useRef<HTMLDivElement>(null);
  const shown = tabs.filter(({ hidden }) => !hidden);
  const activeId = active.value;

  useEffect(() => {
    const tab = strip.current?.querySelector<HTMLElement>('[aria-selected="true"]');
    if (tab) centre(tab);
  }, [activeId, shown.length]);

  function onKeyDown(event: KeyboardEvent) {
    const index = shown.findIndex(({ id }) => id === activeId);
    const next = STEPS[event.key]?.(index, shown.length);
    const tab = next === undefined ? undefined : shown[next];
    if (next === undefined || !tab) return;
    event.preventDefault();
    active.value = tab.id;
    strip.current?.querySelectorAll<HTMLElement>('[role="tab"]')[next]?.focus({ preventScroll: true });
  }

  return (
    <div class="tabStrip">
      <div ref={strip} class="tabLine tabStrip__line" role="tablist" aria-label={label} onKeyDown={onKeyDown}>
        {shown.map((tab) => (
          <button
            key={tab.id}
            type="button"
            role="tab"
            class={['tabStrip__tab', css?.tab, tab.id === activeId && 'active'].filter(Boolean).join(' ')}
            aria-selected={tab.id === activeId}
            aria-controls={panelOf?.(tab)}
            tabIndex={tab.id === activeId ? 0 : -1}
            onClick={() => {
              active.value = tab.id;
            }}
          >
            {css ? <span class={css.title}>{tab.title}</span> : tab.title}
            {tab.badge ? <span class="x-badge">{tab.badge}</span> : null}
          </button>
        ))}
      </div>
      <MoreTabsArrows line={strip} count={shown.length} />
    </div>
  );
}

/** Scrolls the strip only: a page that is just sliding in would be moved along otherwise. */
function centre(tab: HTMLElement) {
  const strip = tab.parentElement;
  strip?.scrollTo({ left: tab.offsetLeft - (strip.clientWidth - tab.offsetWidth) / 2 });
}
