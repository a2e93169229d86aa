import type { Collection } from '../../../data/stores/Collection';
import { SearchField } from '../../../subjects/lists/SearchField';

interface Props {
  id?: string;
  placeholder: string;
  store: Pick<Collection<object>, 'search' | 'searchText'>;
}

export function DirectorySearch({ store, ...field }: Props) {
  // The same text again would take the list back to its first rows.
  const search = (text: string) => text !== store.searchText && store.search(text);
  return <SearchField {...field} onType={search} onSearch={search} />;
}
