/*
 * Draws the entries as rows, each of them one button with the icon on its square, the name and an
 * arrow. The colours come from the same helpers as those of the icon grid. A locked row stays a
 * working button: the lock changes its class and what a screen reader says, and onOpen still gets
 * the entry.
 */
import { Icon } from '../../ui/Icon';
import { Markup } from '../../ui/Markup';
import { entryLabel } from '../entries/entryLabel';
import type { HomeEntriesProps } from './HomeEntriesProps';
import { Glyph, groundOf, labelColourOf } from './IconSquare';
import './HomeList.css';

export function HomeList({ entries, configuration, onOpen }: HomeEntriesProps) {
  // Hidden entries were filtered out by the home card, so this also appears when they were the
  // only ones.
  if (entries.length === 0) return <p class="homeList__empty">No matching records found</p>;
  return (
    <ul id="homeList" class="homeList">
      {entries.map((entry) => (
        <li key={entry.id} class="homeListItem">
          <button
            type="button"
            class={entry.lock === 'locked' ? 'homeList__row homeList__row--locked' : 'homeList__row'}
            aria-label={entryLabel(entry)}
            onClick={() => onOpen(entry)}
          >
            <span class="homeList__square" style={groundOf(entry, configuration)}>
              <Glyph entry={entry} />
            </span>
            <span class="attendeeHeading" style={{ color: labelColourOf(entry, configuration) }}>
              <Markup as="span" html={entry.component.Heading} />
            </span>
            <Icon css="fas fa-angle-right rightArrow" />
          </button>
        </li>
      ))}
    </ul>
  );
}
