import type { Signal } from '@preact/signals';
import type { ComponentChild } from 'preact';
import { useId, useRef } from 'preact/hooks';
import { type Tab, TabStrip } from './TabStrip';
import './ScrollableTabPanel.css';

interface PanelTab extends Tab {
  draw: () => ComponentChild;
}

interface Props {
  tabs: PanelTab[];
  active: Signal<string>;
  label?: string;
}

/** A feature's tabs with what each shows. A panel is drawn when it is first opened and then kept as it is. */
export function ScrollableTabPanel({ tabs, active, label }: Props) {
  const id = useId();
  const opened = useRef(new Set<string>());
  const activeId = active.value;
  opened.current.add(activeId);
  return (
    <div class="tabPanel vorlanTabPanel">
      <TabStrip tabs={tabs} active={active} label={label} panelOf={(tab) => id + tab.id} />
      {tabs
        .filter((tab) => opened.current.has(tab.id))
        .map((tab) => (
          <div
            key={tab.id}
            id={id + tab.id}
            class="tabPanel__panel"
            role="tabpanel"
            aria-label={tab.title}
            hidden={tab.id !== activeId}
          >
            {tab.draw()}
          </div>
        ))}
    </div>
  );
}
