import { Fragment } from 'preact';
import { type LayerName, layers } from './layers';

/** Draws what lies over the active view. */
export function LayersView() {
  return (Object.keys(layers) as LayerName[]).map((name, height) => (
    <div key={name} style={{ position: 'relative', zIndex: height }}>
      <Shown name={name} />
    </div>
  ));
}

function Shown({ name }: { name: LayerName }) {
  return layers[name].shown.value.map((shown) => <Fragment key={shown}>{shown.draw()}</Fragment>);
}
