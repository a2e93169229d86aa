import type { ReadonlySignal } from '@preact/signals';
import { getMessage } from '../../core/app';
import { Icon } from '../../ui/Icon';
import './FilterButton.css';

interface Props {
  isFiltered: ReadonlySignal<boolean>;
  onClick(): void;
}

/** In the bar of a list that can be narrowed. It shows whether the list is. */
export function FilterButton({ isFiltered, onClick }: Props) {
  return (
    <button
      type="button"
      class="filterButton"
      aria-label={getMessage('Filter', 'Filter')}
      aria-pressed={isFiltered.value}
      onClick={onClick}
    >
      <Icon css={isFiltered.value ? 'fas fa-search' : 'far fa-search'} />
    </button>
  );
}
