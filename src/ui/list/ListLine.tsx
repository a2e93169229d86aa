import type { ReadonlySignal } from '@preact/signals';
import { Component, type ComponentChild, type ComponentType } from 'preact';
import { isRow, type Line, type ListGroup } from './lines';

export interface LineLook<Item> {
  /** The same component from drawing to drawing: another one redraws every row. */
  row: ComponentType<{ item: Item }>;
  rowClass?: string;
  /** Draws a group's heading where its text alone won't do. */
  heading?: (group: ListGroup<Item>) => ComponentChild;
}

interface Props<Item> extends LineLook<Item> {
  line: Line<Item>;
  isDrawn: ReadonlySignal<boolean>;
  index: number;
  /** In pixels from the top of the list. */
  start: number;
  rowCount: number;
  measure(line: HTMLElement | null): void;
  /** Whether a tap anywhere on the row does something. */
  isButton: boolean;
  isTabStop: boolean;
}

/** A group's heading or a row, in its place. When its turn comes it is drawn by itself, without its list. */
export function ListLine<Item>(props: Props<Item>) {
  const { line, row, rowClass = '', heading, isButton, isTabStop } = props;
  if (!props.isDrawn.value) return null;
  return (
    <li
      ref={props.measure}
      class="list__line"
      data-index={props.index}
      style={{ transform: `translateY(${props.start}px)` }}
      aria-setsize={isRow(line) ? props.rowCount : undefined}
      aria-posinset={isRow(line) ? line.position : undefined}
    >
      {isRow(line) ? (
        <div
          class={`list__row ${rowClass}`}
          role={isButton ? 'button' : undefined}
          tabIndex={isButton ? (isTabStop ? 0 : -1) : undefined}
        >
          <RowContent item={line.item} row={row} />
        </div>
      ) : (
        (heading?.(line.group) ?? <h2 class="listGroupHeader">{line.group.heading}</h2>)
      )}
    </li>
  );
}

interface ContentProps<Item> {
  item: Item;
  row: ComponentType<{ item: Item }>;
}

/** Draws a row again only when its record has been replaced, or when a signal that it reads has changed. */
class RowContent<Item> extends Component<ContentProps<Item>> {
  override shouldComponentUpdate(next: ContentProps<Item>) {
    return next.item !== this.props.item || next.row !== this.props.row;
  }

  override render({ item, row: Row }: ContentProps<Item>) {
    return <Row item={item} />;
  }
}
