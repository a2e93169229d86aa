import { getMessage } from '../../core/app';
import { loggedIn } from '../../core/Helper';
import { Icon } from '../../ui/Icon';
import type { AgendaModel } from './AgendaModel';

/** At the end of the agenda's bar. */
export function AgendaButtons({ agendas }: { agendas: AgendaModel }) {
  return (
    <>
      {loggedIn() && (
        <button type="button" aria-label={getMessage('Refresh', 'Refresh') ?? ''} onClick={() => agendas.onRefresh()}>
          <Icon css={agendas.isSpinning.value ? 'far fa-redo rotateMe' : 'far fa-redo'} />
        </button>
      )}
      {agendas.canScan.value && (
        <button type="button" aria-label={getMessage('Scan In', 'Scan In') ?? ''} onClick={() => agendas.onScan()}>
          <Icon css="far fa-map-marker-check" />
        </button>
      )}
      <button
        type="button"
        aria-label={getMessage('Filter', 'Filter') ?? ''}
        aria-pressed={agendas.list.isFiltered.value}
        onClick={() => agendas.onFilter()}
      >
        <Icon css={agendas.list.isFiltered.value ? 'fas fa-search' : 'far fa-search'} />
      </button>
    </>
  );
}
