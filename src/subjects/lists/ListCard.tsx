import type { ComponentChildren, ComponentType } from 'preact';
import { useCallback } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { isOnline } from '../../core/offline/connection';
import { pullRefreshUpdateTexts } from '../../data/stores/pullRefresh';
import { List, type ListProps } from '../../ui/list/List';
import { plainText } from '../../ui/Markup';
import { Page } from '../../ui/pages/Pages';
import { masked } from '../../ui/screen';
import type { ListModel } from './ListModel';
import './ListCard.css';

type Look<Item extends object> = Pick<ListProps<Item>, 'class' | 'rowClass' | 'heading' | 'emptyText' | 'hasButtons'>;

interface ListOf<Item extends object, Model> extends Look<Item> {
  model: Model & ListModel<Item>;
  row: ComponentType<{ item: Item; model: Model }>;
}

interface Props<Item extends object, Model> extends ListOf<Item, Model> {
  /** At the end of the bar. */
  buttons?: ComponentChildren;
  /** What stands above the list, such as a search field. */
  children?: ComponentChildren;
  /** The style class around both. */
  frameClass?: string;
}

/** The first page of a card that is a list. */
export function ListCard<Item extends object, Model>({
  buttons,
  children,
  frameClass = '',
  ...list
}: Props<Item, Model>) {
  return (
    <Page title={plainText(list.model.card.component.Heading)} buttons={buttons}>
      <div class={`listCard ${frameClass}`}>
        {children}
        <CardList {...list} />
      </div>
    </Page>
  );
}

/** The list alone, for a card that shows more than one. */
export function CardList<Item extends object, Model>({ model, row: Row, emptyText, ...look }: ListOf<Item, Model>) {
  const row = useCallback(({ item }: { item: Item }) => <Row item={item} model={model} />, [Row, model]);
  return (
    <List
      {...look}
      source={model.list}
      position={model.list.position ?? model.position}
      row={row}
      label={plainText(model.card.component.Heading)}
      emptyText={emptyTextOf(model, emptyText)}
      onTap={model.onTap?.bind(model)}
      onRefresh={model.onRefresh}
      pullTexts={pullRefreshUpdateTexts(model.store.refreshed.value)}
    />
  );
}

/** A list that has never arrived isn't known to be empty. */
export const offlineText = () =>
  isOnline() ? null : getMessage('ListComesWhenOnline', 'This will be here as soon as you are online.');

/** What stands in a list without rows. */
export function emptyTextOf<Item extends object>({ store, isLoading }: ListModel<Item>, emptyText?: string | null) {
  if (store.isOpen) return isLoading.value ? null : emptyText;
  if (isLoading.value) return masked.value ? null : getMessage('Loading', 'Loading');
  return offlineText() ?? getMessage('PullDownToRefresh');
}
