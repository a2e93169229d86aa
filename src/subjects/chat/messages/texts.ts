import { toLocalTime } from '../../../core/time/DateHelper';
import { getFormattedLocalDateString } from '../../../core/time/EventDates';
import { getServerInstant } from '../../../core/time/TimeProvider';

/** "3:07pm", on the device's clock. */
export function clockText(time: Date) {
  const hours = time.getHours();
  return `${hours % 12 || 12}:${String(time.getMinutes()).padStart(2, '0')}${hours < 12 ? 'am' : 'pm'}`;
}

/** "3:07pm" today, "Thu Dec 05 3:07pm" on other days, as the attendee reads it. Empty for what is no time. */
export function getChatTimeString(timeStamp: number, now = new Date(getServerInstant())) {
  const time = new Date(timeStamp);
  const [day, today] = [time, now].map((each) => getFormattedLocalDateString(each, 'ddd MMM DD'));
  return day === today ? toLocalTime(time) : `${day} ${toLocalTime(time)}`.trim();
}
