/*
 * Draws a PublishedItems as a refreshable list. An effect calls its `onShow` when the card comes
 * on screen or an item is asked for; that fills `items.list`, from which the rows come.
 */
import type { ComponentType } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import { pullRefreshUpdateTexts } from '../../../data/refresh/pullRefresh';
import type { Card } from '../../../navigation/cards/Card';
import { itemsAskedFor } from '../../../navigation/NavigationHelper';
import { List } from '../../../ui/list/List';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/Pages';
import { type Published, PublishedItems, type PublishedKind } from './PublishedItems';

interface Props<Item extends Published> {
  card: Card;
  kind: PublishedKind<Item>;
  row: ComponentType<{ item: Item }>;
  class: string;
}

/** The list of a news or alerts card, newest first. */
export function PublishedList<Item extends Published>({ card, kind, row, class: css }: Props<Item>) {
  // Made once per mount: a later change of `card` or `kind` would not reach it.
  const [items] = useState(() => new PublishedItems(card, kind));
  const isShown = card.shown.value;
  // Read only to run the effect again, so that a push tapped while the list is already shown still
  // opens its item.
  const asked = itemsAskedFor.value;
  useEffect(() => {
    if (isShown) items.onShow();
  }, [items, isShown, asked]);

  const heading = plainText(card.component.Heading);
  return (
    <Page title={heading}>
      <List
        class={css}
        source={items.list}
        row={row}
        label={heading}
        onTap={items.onTap}
        onRefresh={items.refresh}
        pullTexts={pullRefreshUpdateTexts(items.store.refreshed.value)}
      />
    </Page>
  );
}
