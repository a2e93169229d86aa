import type { ComponentType } from 'preact';
import { isCovered } from './layers/Cover';
import { LayersView } from './layers/LayersView';
import { layers } from './layers/layers';
import { activeView, masked, viewportCss } from './screen';
import './Viewport.css';

/** Fills the window with the active view; the other layers and the loading bar lie above it. */
export function Viewport({ views }: { views: Record<string, ComponentType> }) {
  const View = views[activeView.value ?? ''];
  // Drawn all the same, so that its pictures come and it is complete when the splash ends.
  const visibility = layers.splash.shown.value.length > 0 ? 'hidden' : undefined;
  return (
    <>
      <div id="viewport" class={viewportCss()} style={{ visibility }} inert={isCovered()} aria-busy={masked.value}>
        {View && <View />}
      </div>
      <LayersView />
      <div id="viewport_loader" class={masked.value ? 'nbloader nbshown' : 'nbloader'} aria-hidden="true" />
    </>
  );
}
