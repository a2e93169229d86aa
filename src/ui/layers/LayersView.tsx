import { signal } from '@preact/signals';
import { Fragment } from 'preact';
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { type LayerName, layers } from './layers';
import './LayersView.css';

/** Draws what lies over the active view. */
export function LayersView() {
  return (Object.keys(layers) as LayerName[]).map((name, height) => (
    <div key={name} style={{ position: 'relative', zIndex: height }}>
      {name === 'calls' ? <Calls /> : <Shown name={name} />}
    </div>
  ));
}

function Shown({ name }: { name: LayerName }) {
  return layers[name].shown.value.map((shown) => <Fragment key={shown}>{shown.draw()}</Fragment>);
}

/** Where calls can ring, the latest on top. */
const places = signal<readonly object[]>([]);

/**
 * Stands in every modal dialog, too. The browser takes no taps beside one, and a call wants to be answered whatever the
 * attendee is asked: it rings in the dialog then.
 */
export function Calls() {
  const [place] = useState(() => ({}));
  useLayoutEffect(() => {
    places.value = [...places.peek(), place];
    return () => {
      places.value = places.peek().filter((other) => other !== place);
    };
  }, [place]);
  return places.value.at(-1) === place && layers.calls.shown.value.length > 0 ? <Ringing /> : null;
}

function Ringing() {
  const popover = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => popover.current?.showPopover?.(), []);
  return (
    <div ref={popover} popover="manual" class="ringing">
      <Shown name="calls" />
    </div>
  );
}
