/** "3:07pm", on the device's clock. */
export function clockText(time: Date) {
  const hours = time.getHours();
  return `${hours % 12 || 12}:${String(time.getMinutes()).padStart(2, '0')}${hours < 12 ? 'am' : 'pm'}`;
}

/** "3:07pm" today, "Thu Dec 05 3:07pm" on other days, and empty for what is no time. */
export function getChatTimeString(timeStamp: number, now = new Date()) {
  const time = new Date(timeStamp);
  if (Number.isNaN(time.getTime())) return '';
  const day = time.toDateString();
  return day === now.toDateString() ? clockText(time) : `${day.slice(0, 'Thu Dec 05'.length)} ${clockText(time)}`;
}
