import { useRef } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { withoutIdleBlanks } from '../../data/stores/search';
import { Icon } from '../../ui/Icon';
import './SearchField.css';

interface Props {
  id?: string;
  placeholder: string;
  /** The text is complete: at Enter, when the field is left, and when it is emptied by its button. */
  onSearch: (text: string) => void;
  /** At every key, for lists that lie on the device. */
  onType?: (text: string) => void;
  /** Takes the place of `onSearch` when the field is emptied by its button. */
  onClear?: () => void;
}

/** Phone keyboards add a blank after each word: a search hears of none that was not meant. */
export function SearchField({ id, placeholder, onSearch, onType, onClear = () => onSearch('') }: Props) {
  const field = useRef<HTMLInputElement>(null);

  function onBlur({ relatedTarget }: FocusEvent) {
    // The rows must not change under the finger that is choosing one of them.
    const isRowChosen = relatedTarget instanceof Element && relatedTarget.closest('.list');
    if (!isRowChosen) onSearch(withoutIdleBlanks(field.current?.value));
  }

  function clear() {
    if (field.current) field.current.value = '';
    onClear();
  }

  return (
    <search class="searchField">
      <Icon css="fas fa-search" />
      <input
        ref={field}
        id={id}
        type="search"
        dir="auto"
        placeholder={placeholder}
        aria-label={placeholder}
        autocomplete="off"
        autocapitalize="off"
        spellcheck={false}
        enterKeyHint="search"
        onInput={({ currentTarget }) => onType?.(withoutIdleBlanks(currentTarget.value))}
        onKeyDown={({ key, isComposing, currentTarget }) => key === 'Enter' && !isComposing && currentTarget.blur()}
        onBlur={onBlur}
      />
      <button
        type="button"
        aria-label={getMessage('Clear', 'Clear')}
        onMouseDown={(event) => event.preventDefault()} // leaving the field would search first
        onClick={clear}
      >
        <Icon css="fas fa-times-circle" />
      </button>
    </search>
  );
}
