import { useEffect, useMemo, useRef } from 'preact/hooks';
import { type LineLook, ListLine } from './ListLine';
import { ListPosition } from './ListPosition';
import { type ListSource, opens, toLines } from './lines';
import { type PullTexts, PullToRefresh } from './PullToRefresh';
import { usePace } from './usePace';
import { indexOf, useRowFocus } from './useRowFocus';
import { useVirtualizer } from './useVirtualizer';
import './List.css';

export interface ListProps<Item extends object> extends LineLook<Item> {
  source: ListSource<Item>;
  /** Names the list for screen readers. */
  label: string;
  class?: string;
  /** Stands in an empty list. */
  emptyText?: string | null;
  /** `part` is the `data-part` of what was tapped inside the row. */
  onTap?: (item: Item, part: string | undefined) => void;
  /** The row holds buttons of its own, each with a `data-part`, so it can't be a button itself. */
  hasButtons?: boolean;
  position?: ListPosition;
  /** Roughly, in pixels, for rows of much more than a few lines. */
  rowHeight?: number;
  pullTexts?: PullTexts;
  /** Brings newer data and answers whether it could. With it the list can be pulled down. */
  onRefresh?: () => Promise<boolean>;
}

/** How many lines before the last the next page is asked for. */
const PAGE_AHEAD = 10;
/** What answers a tap by itself. */
const CONTROLS = 'a, button, input, select, textarea, label';

/**
 * Rows of any height under headings that scroll with them. Only what is in sight is drawn, so thousands
 * of rows scroll as well as ten.
 */
export function List<Item extends object>(props: ListProps<Item>) {
  const { source, onTap, hasButtons, emptyText, pullTexts, onRefresh, rowHeight } = props;
  const groups = source.groups.value;
  const { lines, rowCount } = useMemo(() => toLines(groups, source), [groups, source]);
  const scroller = useRef<HTMLDivElement>(null);
  const focus = useRowFocus(lines, scroller);
  const { virtualizer, isOnItsWay } = useVirtualizer({
    lines,
    question: source.question.value,
    scroller,
    position: useMemo(() => props.position ?? new ListPosition(), [props.position]),
    rowHeight,
    extend: focus.withFocused,
  });
  const inReach = virtualizer.getVirtualItems();
  const sight = virtualizer.range ?? { startIndex: 0, endIndex: 0 };
  const isInSight = ({ index }: { index: number }) => index >= sight.startIndex && index <= sight.endIndex;
  const byUrgency = [...inReach.filter(isInSight), ...inReach.filter((line) => !isInSight(line))];
  const isDrawn = usePace(
    byUrgency.map(({ key }) => key),
    { atOnce: focus.current, isHeld: isOnItsWay },
  );
  const tabStop =
    inReach.find(({ key }) => key === focus.current) ??
    inReach.find(({ index }) => index >= sight.startIndex && opens(lines[index]));
  const isNearEnd = (inReach.at(-1)?.index ?? 0) >= lines.length - PAGE_AHEAD;

  useEffect(() => {
    if (isNearEnd) source.nextPage?.();
  }, [isNearEnd, lines, source]);

  function onClick({ target }: MouseEvent) {
    const line = lines[indexOf(target)];
    if (!onTap || !opens(line) || !(target instanceof Element)) return;
    const part = target.closest<HTMLElement>('[data-part]')?.dataset.part;
    if (part || !target.closest(CONTROLS)) onTap(line.item, part);
  }

  return (
    <div ref={scroller} class={`list noticeFloor ${props.class ?? ''}`}>
      <PullToRefresh scroller={scroller} texts={pullTexts} onRefresh={onRefresh}>
        <ul
          // biome-ignore lint/a11y/noRedundantRoles: Safari doesn't take a list without bullets for one
          role="list"
          class="list__lines"
          aria-label={props.label}
          style={{ height: `${virtualizer.getTotalSize()}px` }}
          onClick={onClick}
          onKeyDown={focus.onKeyDown}
          onFocusIn={focus.onFocusIn}
          onFocusOut={focus.onFocusOut}
        >
          {inReach.map(({ key, index, start }) => {
            const line = lines[index];
            return (
              line && (
                <ListLine
                  key={key}
                  line={line}
                  isDrawn={isDrawn(key)}
                  index={index}
                  start={start}
                  rowCount={rowCount}
                  measure={virtualizer.measureElement}
                  row={props.row}
                  rowClass={props.rowClass}
                  heading={props.heading}
                  isButton={Boolean(onTap) && !hasButtons && opens(line)}
                  isTabStop={key === tabStop?.key}
                />
              )
            );
          })}
        </ul>
        {emptyText && rowCount === 0 && <p class="list__empty">{emptyText}</p>}
      </PullToRefresh>
    </div>
  );
}
