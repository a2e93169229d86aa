/*
 * Draws the sheet for items that are about to begin: a title with a star, and a list of names with
 * their start and end in local time. The promise of showNotice goes straight back to Reminders,
 * which waits for it before it marks the items as reminded and looks again.
 */
import { getMessage } from '../../../core/app';
import { toLocalTime } from '../../../core/time/DateHelper';
import { Icon } from '../../../ui/Icon';
import { showNotice } from '../../notices/ToastHelper';
import type { Occasion } from '../starredItems';
import './StartingNow.css';

/** Says what is about to begin. Resolves when the attendee has closed it. */
export function showStartingNow(items: Occasion[]) {
  const title = getMessage('StartingNow', 'Starting Now');
  return showNotice({
    id: 'favoritesReminderActionSheet',
    label: title,
    heading: (
      <h2 class="startingNow__title">
        <Icon css="fas fa-star spinningStar" /> {title}
      </h2>
    ),
    children: (
      <ul class="startingNow__items">
        {items.map((item) => (
          <StartingItem key={item.Id} item={item} />
        ))}
      </ul>
    ),
  });
}

const StartingItem = ({ item }: { item: Occasion }) => (
  <li>
    <h3 class="informationHeading">{item.Name}</h3>
    {toLocalTime(item.StartDateTimeUtc)}&nbsp;-&nbsp;{toLocalTime(item.EndDateTimeUtc)}
  </li>
);
