import type { ComponentType } from 'preact';
import { useLayoutEffect } from 'preact/hooks';
import { keepFocus } from './focus';
import { isCovered } from './layers/Cover';
import { LayersView } from './layers/LayersView';
import { activeView, isBehindSplash, masked, viewportCss } from './screen';
import './Viewport.css';

/** Fills the window with the active view; the other layers and the loading bar lie above it. */
export function Viewport({ views }: { views: Record<string, ComponentType> }) {
  useLayoutEffect(keepFocus, []);
  const View = views[activeView.value ?? ''];
  return (
    <>
      <div id="viewport" class={viewportCss()} inert={isCovered() || isBehindSplash()} aria-busy={masked.value}>
        {View && <View />}
      </div>
      <LayersView />
      <div id="viewport_loader" class={masked.value ? 'nbloader nbshown' : 'nbloader'} aria-hidden="true" />
    </>
  );
}
