import type { ComponentType } from 'preact';
import { Boxes } from './boxes';
import { activeView, masked, navigating } from './screen';
import './Viewport.css';

/** Fills the window with the active view; boxes and the loading bar lie above it. */
export function Viewport({ views }: { views: Record<string, ComponentType> }) {
  const View = views[activeView.value ?? ''];
  const blocked = [masked.value && 'disable-click', navigating.value && 'disable-click2'];
  return (
    <>
      <div id="viewport" class={['viewport', ...blocked].filter(Boolean).join(' ')} aria-busy={masked.value}>
        {View && <View />}
      </div>
      <Boxes />
      <div id="viewport_loader" class={masked.value ? 'nbloader nbshown' : 'nbloader'} aria-hidden="true" />
    </>
  );
}
