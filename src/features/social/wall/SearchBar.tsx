import { useLayoutEffect, useRef } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { SearchField } from '../../../subjects/lists/SearchField';
import './SearchBar.css';

/** Takes the place of the page's bar. `onSearch` hears null when it is closed. */
export function SearchBar({ onSearch }: { onSearch(text: string | null): void }) {
  const bar = useRef<HTMLDivElement>(null);
  const isClosed = useRef(false);
  useLayoutEffect(() => bar.current?.querySelector('input')?.focus(), []);

  function close() {
    isClosed.current = true; // the field is left as it goes, which is no search
    onSearch(null);
  }

  return (
    <div ref={bar} class="wallSearch toolbar">
      <SearchField
        placeholder={getMessage('Search') ?? ''}
        onSearch={(text) => isClosed.current || onSearch(text)}
        onClear={close}
      />
      <button type="button" onMouseDown={(event) => event.preventDefault()} onClick={close}>
        {getMessage('Cancel')}
      </button>
    </div>
  );
}
