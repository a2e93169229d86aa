import type { ComponentChildren, ComponentType } from 'preact';
import { useCallback } from 'preact/hooks';
import { getMessage } from '../../core/app';
import { isOnline } from '../../core/offline/connection';
import { pullRefreshUpdateTexts } from '../../data/stores/pullRefresh';
import { failureTextOf } from '../../data/stores/StoreEntry';
import { Icon } from '../../ui/Icon';
import { List, type ListProps } from '../../ui/list/List';
import { plainText } from '../../ui/Markup';
import { Page } from '../../ui/pages/Pages';
import { masked } from '../../ui/screen';
import type { ListModel } from './ListModel';
import './ListCard.css';

type Look<Item extends object> = Pick<ListProps<Item>, 'class' | 'rowClass' | 'heading' | 'emptyText' | 'hasButtons'>;

interface PanelProps<Item extends object, Model> extends Look<Item> {
  model: Model & ListModel<Item>;
  row: ComponentType<{ item: Item; model: Model }>;
  /** What stands above the list, such as a search field. */
  children?: ComponentChildren;
  /** The style class around both. */
  frameClass?: string;
}

interface Props<Item extends object, Model> extends PanelProps<Item, Model> {
  /** At the end of the bar. */
  buttons?: ComponentChildren;
}

/** The first page of a card that is a list. */
export const ListCard = <Item extends object, Model>({ buttons, ...panel }: Props<Item, Model>) => (
  <Page title={plainText(panel.model.card.component.Heading)} buttons={buttons}>
    <ListPanel {...panel} />
  </Page>
);

/** For the end of the bar. It turns while the list is being renewed. */
export const RefreshButton = ({ model }: { model: Pick<ListModel<object>, 'isLoading' | 'onRefresh'> }) => (
  <button type="button" aria-label={getMessage('Refresh', 'Refresh')} onClick={model.onRefresh}>
    <Icon css={model.isLoading.value ? 'far fa-redo fa-spin' : 'far fa-redo'} />
  </button>
);

/** A list with what stands above it, such as one tab of a card. */
export function ListPanel<Item extends object, Model>(props: PanelProps<Item, Model>) {
  const { model, row: Row, children, frameClass = '', emptyText, ...look } = props;
  const row = useCallback(({ item }: { item: Item }) => <Row item={item} model={model} />, [Row, model]);
  return (
    <div class={`listCard ${frameClass}`}>
      {children}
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
    </div>
  );
}

/** A list that has never arrived isn't known to be empty. */
export const offlineText = () =>
  isOnline() ? null : getMessage('ListComesWhenOnline', 'This will be here as soon as you are online.');

/** What stands in a list without rows. */
export function emptyTextOf<Item extends object>({ store, isLoading }: ListModel<Item>, emptyText?: string | null) {
  if (store.isOpen) return isLoading.value ? null : emptyText;
  if (isLoading.value) return masked.value ? null : getMessage('Loading', 'Loading');
  const failed = [failureTextOf(store.entry), getMessage('PullDownToRefresh')];
  return offlineText() ?? failed.filter(Boolean).join('\n');
}
