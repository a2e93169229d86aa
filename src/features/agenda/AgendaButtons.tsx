/*
 * Draws the buttons from the model's signals and hands each tap back to the model, keeping no
 * state of its own. Reading `.value` while drawing is what redraws them when a signal changes.
 */
import { getMessage } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import { FilterButton } from '../../subjects/filters/FilterButton';
import { Icon } from '../../ui/Icon';
import type { AgendaModel } from './AgendaModel';

/** At the end of the agenda's bar. */
export function AgendaButtons({ model }: { model: AgendaModel }) {
  // Refreshing is for those who are logged in; the filter is there for everybody.
  return (
    <>
      {loggedIn() && (
        <button type="button" aria-label={getMessage('Refresh', 'Refresh')} onClick={() => model.onRefreshButton()}>
          <Icon css={model.isSpinning.value ? 'far fa-redo rotateMe' : 'far fa-redo'} />
        </button>
      )}
      {model.canScan.value && (
        <button type="button" aria-label={getMessage('Scan In', 'Scan In')} onClick={() => model.onScan()}>
          <Icon css="far fa-map-marker-check" />
        </button>
      )}
      <FilterButton isFiltered={model.list.isFiltered} onClick={() => model.onFilter()} />
    </>
  );
}
