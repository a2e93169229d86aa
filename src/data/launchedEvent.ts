import { getQueryString } from '../core/app';
import { remember } from '../core/remember';

export const isEventId = (text: string) => /^[\da-f-]+$/i.test(text);

/** The launched event's id, which also names its manifest and its folder on the device. */
export function getLaunchedEventId(id = getQueryString('id')): string {
  if (!isEventId(id)) throw new Error('The launch id is no id');
  return id;
}

const HELD = 'AttendeeAppId';

/** The event that the device belongs to, whatever was launched since. */
export const getHeldEventId = () => localStorage.getItem(HELD);
export const holdEvent = (id: string) => remember(HELD, id);
