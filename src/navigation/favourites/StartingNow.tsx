/*
 * Puts the agenda items that are about to begin on a modal sheet and gives the caller a promise to
 * wait on. StartingItem draws one row for each item. The Close button hides the sheet and settles
 * the promise, which carries no value.
 */
import { getMessage } from '../../core/app';
import { getContactTimeZone, toLocalTime } from '../../core/DateHelper';
import type { Agenda } from '../../data/records/agenda';
import { Icon } from '../../ui/Icon';
import { Sheet } from '../../ui/kit/sheets/Sheet';
import './StartingNow.css';

const SLIDE_IN_MS = 1000;

/** Says what is about to begin. Resolves when the attendee has closed it. */
export function showStartingNow(items: Agenda[]) {
  // The fallback keeps this a string when getMessage has no text, since it serves both as the
  // sheet's label and as its heading.
  const title = getMessage('StartingNow', 'Starting Now') ?? '';
  return new Promise<void>((resolve) => {
    new Sheet({
      id: 'favoritesReminderActionSheet',
      css: 'toast-window',
      label: title,
      modal: true,
      slideInMs: SLIDE_IN_MS,
      draw: (sheet) => (
        <>
          <h2 class="startingNow__title">
            <Icon css="fas fa-star spinningStar" /> {title}
          </h2>
          <hr class="buttonSeparator" />
          <ul class="startingNow__items">
            {items.map((item) => (
              <StartingItem key={item.Id} item={item} />
            ))}
          </ul>
          <button
            type="button"
            class="nicButtonMajor"
            onClick={() => {
              // The sheet is told to leave first, so whoever awaits the promise goes on after
              // that.
              sheet.hide();
              resolve();
            }}
          >
            Close
          </button>
        </>
      ),
    }).show();
  });
}

function StartingItem({ item }: { item: Agenda }) {
  // Both times are stored in UTC and shown in this one zone.
  const zone = getContactTimeZone();
  return (
    <li>
      <h3 class="informationHeading">{item.Name}</h3>
      {toLocalTime(item.StartDateTimeUtc, zone)}&nbsp;-&nbsp;{toLocalTime(item.EndDateTimeUtc, zone)}
    </li>
  );
}
