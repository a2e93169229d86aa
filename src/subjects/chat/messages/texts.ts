import { toLocalTimeWithFormat } from '../../../core/time/DateHelper';

/** "3:07pm", on the device's clock. */
export function clockText(time: Date) {
  const hours = time.getHours();
  return `${hours % 12 || 12}:${String(time.getMinutes()).padStart(2, '0')}${hours < 12 ? 'am' : 'pm'}`;
}

const usualTime = (time: Date) => toLocalTimeWithFormat(time, 'h:mma');

/** "3:07pm" today, "Thu Dec 05 3:07pm" on other days, in the attendee's zone. Empty for what is no time. */
export function getChatTimeString(timeStamp: number, now = new Date(), timeOf = usualTime) {
  const time = new Date(timeStamp);
  const [day, today] = [time, now].map((each) => toLocalTimeWithFormat(each, 'ddd MMM DD'));
  return day === today ? timeOf(time) : `${day} ${timeOf(time)}`.trim();
}
