import type { Collection } from '../../data/stores/Collection';
import { SearchField } from './SearchField';

interface Props {
  id?: string;
  placeholder: string;
  store: Pick<Collection<object>, 'search' | 'searchText'>;
}

/** Searches a list that lies on the device, as one types. */
export function DirectorySearch({ store, ...field }: Props) {
  function search(text: string) {
    // The same text again would take the list back to its first rows.
    if (text !== store.searchText) store.search(text);
  }
  return <SearchField {...field} onType={search} onSearch={search} />;
}
