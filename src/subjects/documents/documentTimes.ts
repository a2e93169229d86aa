import { getFormattedDateString, getFormattedTime } from '../../core/time/EventDates';
import { deviceClock, formatClock, localInstantOf } from '../../core/time/wallClock';
import type { TileDocument } from './ResourceGalleryHelper';

/** A document's day and times are those of the venue, wherever the attendee reads them. */

const dayOf = (document: TileDocument) => document.Date?.slice(0, 'YYYY-MM-DD'.length) ?? '';

/** "Mar 5" */
export const getShortDate = (document: TileDocument) =>
  formatClock(deviceClock(localInstantOf(dayOf(document))), 'MMM D');

/** "Today", or "Tuesday March 5" */
export function getDate(document: TileDocument) {
  const day = dayOf(document);
  return day && getFormattedDateString(day, new Date(localInstantOf(day)), 'dddd MMMM D');
}

/** "9:00am - 9:45am" */
export function renderTimeString({ StartTime, EndTime }: TileDocument) {
  if (!StartTime || !EndTime) return '';
  return [StartTime, EndTime].map((time) => getFormattedTime(time.replaceAll(':', ''), true)).join(' - ');
}
