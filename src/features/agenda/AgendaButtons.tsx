import { getMessage } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import { Icon } from '../../ui/Icon';
import type { AgendaModel } from './AgendaModel';

/** At the end of the agenda's bar. */
export function AgendaButtons({ model }: { model: AgendaModel }) {
  return (
    <>
      {loggedIn() && (
        <button
          type="button"
          aria-label={getMessage('Refresh', 'Refresh') ?? ''}
          onClick={() => model.onRefreshButton()}
        >
          <Icon css={model.isSpinning.value ? 'far fa-redo rotateMe' : 'far fa-redo'} />
        </button>
      )}
      {model.canScan.value && (
        <button type="button" aria-label={getMessage('Scan In', 'Scan In') ?? ''} onClick={() => model.onScan()}>
          <Icon css="far fa-map-marker-check" />
        </button>
      )}
      <button
        type="button"
        aria-label={getMessage('Filter', 'Filter') ?? ''}
        aria-pressed={model.list.isFiltered.value}
        onClick={() => model.onFilter()}
      >
        <Icon css={model.list.isFiltered.value ? 'fas fa-search' : 'far fa-search'} />
      </button>
    </>
  );
}
