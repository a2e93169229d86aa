import { List, type ListProps } from '../../ui/list/List';
import type { RecordStore } from '../stores/RecordStore';
import { pullRefresh, pullRefreshUpdateTexts } from './pullRefresh';

interface Props<Item extends object> extends Omit<ListProps<Item>, 'source' | 'pullTexts'> {
  store: RecordStore<Item>;
}

/** A list of the platform's records, with the refresh that its entry asks for unless the page has its own. */
export function RecordList<Item extends object>({ store, ...list }: Props<Item>) {
  return (
    <List
      onRefresh={() => pullRefresh(store)}
      {...list}
      source={store}
      pullTexts={pullRefreshUpdateTexts(store.refreshed.value)}
    />
  );
}
