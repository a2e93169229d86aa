/*
 * Draws the badge and the padlock on tabs and menu entries. Both are hidden from screen readers,
 * since the buttons around them have an `aria-label`.
 */
import { badgeOf } from '../MenuHelper';
import type { Entry } from './entries';
import './EntryMarks.css';

/** How many things are new behind an entry. */
export function EntryBadge({ entry: { component } }: { entry: Entry }) {
  const badge = badgeOf(component.Id);
  if (!badge) return null;
  // Live support gets an empty mark instead of the number.
  if (component.Type === 'LiveSupport') return <span class="liveSupportBadge" aria-hidden="true" />;
  return (
    <span class="x-badge" aria-hidden="true">
      {badge}
    </span>
  );
}

interface LockProps {
  entry: Entry;
  place: 'BottomNavigation' | 'SideBar';
}

export function EntryLock({ entry: { component, lock }, place }: LockProps) {
  if (lock !== 'locked') return null;
  // The place ends the last class, as in `loginRequiredSideBar`.
  const css = `fas fa-lock loginRequired loginRequired${place}`;
  return <i id={`loginRequired ${component.Id}`} class={css} aria-hidden="true" />;
}
