import { toLocalTime } from '../../core/time/DateHelper';
import { getDeviceMoment, getFormattedDateString, getFormattedTime } from '../../core/time/EventDates';
import { deviceClock, formatClock, localInstantOf } from '../../core/time/wallClock';
import type { TileDocument } from './ResourceGalleryHelper';

/** A document's day and times, in the zone in which this attendee sees the event. */

/** An instant on that day, as the device's calendar has it. */
const dayOf = ({ Date: date, StartTime }: TileDocument) =>
  getDeviceMoment(date, StartTime)?.getTime() ?? localInstantOf(date?.slice(0, 'YYYY-MM-DD'.length));

/** "Mar 5" */
export const getShortDate = (document: TileDocument) => formatClock(deviceClock(dayOf(document)), 'MMM D');

/** "Today", or "Tuesday March 5" */
export function getDate(document: TileDocument) {
  const day = dayOf(document);
  const isDeviceTime = getDeviceMoment(document.Date, document.StartTime) !== null;
  const text = formatClock(deviceClock(day), 'YYYY-MM-DD');
  return text && getFormattedDateString(text, new Date(day), 'dddd MMMM D', isDeviceTime);
}

/** "9:00am - 9:45am" */
export function renderTimeString({ Date: date, StartTime, EndTime }: TileDocument) {
  if (!StartTime || !EndTime) return '';
  const format = (time: string) => {
    const moment = getDeviceMoment(date, time);
    return moment ? toLocalTime(moment) : getFormattedTime(time.replaceAll(':', ''), true);
  };
  return [StartTime, EndTime].map(format).join(' - ');
}
