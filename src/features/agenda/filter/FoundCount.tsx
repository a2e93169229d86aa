import { getMessage } from '../../../core/app';
import { layers } from '../../../ui/layers/layers';
import type { AgendaList } from '../list/AgendaList';
import './FoundCount.css';

/** How much the filter has found. */
export function FoundCount({ list }: { list: AgendaList }) {
  const text = list.isFiltered.value ? textOf(list) : '';
  // Behind the closing filter a screen reader would not hear of it.
  const isInFront = layers.popups.shown.value.length === 0;
  return (
    <>
      <p class="foundCount" hidden={!text} aria-hidden="true">
        {text}
      </p>
      <p class="onlyReadAloud" role="status">
        {isInFront && text}
      </p>
    </>
  );
}

function textOf({ foundCount, shown }: AgendaList) {
  const all = `${foundCount} ${getMessage('AgendaItemsFound', 'found')}`;
  return shown.length === foundCount ? all : `${all}, ${shown.length} ${getMessage('OnThisDay', 'on this day')}`;
}
