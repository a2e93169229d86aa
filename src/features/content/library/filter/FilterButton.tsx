/*
 * Draws the button that opens the filter popup and shows by its icon and pressed state whether the
 * current gallery is narrowed.
 */
import type { ReadonlySignal } from '@preact/signals';
import { getMessage } from '../../../../core/app';
import { Icon } from '../../../../ui/Icon';
import type { GalleryComponent, GalleryName } from '../galleries';
import { onFilter } from './FilterPopup';
import { filter, narrows } from './ResourceGalleryFilter';

interface Props {
  component: GalleryComponent;
  gallery: ReadonlySignal<{ name: GalleryName }>;
}

export function FilterButton({ component, gallery }: Props) {
  // Reading both signals while rendering subscribes the button, so it changes with the tab and
  // with the filter. Values of fields that this gallery does not read leave it unpressed.
  const isFiltered = narrows(gallery.value.name, filter.value);
  return (
    <button
      type="button"
      class="filterButton"
      aria-label={getMessage('Filter', 'Filter')}
      aria-pressed={isFiltered}
      onClick={() => onFilter(component, gallery.value.name)}
    >
      <Icon css={isFiltered ? 'fas fa-search' : 'far fa-search'} />
    </button>
  );
}
