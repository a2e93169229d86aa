import { getQueryString } from '../core/app';

export const isEventId = (text: string) => /^[\da-f-]+$/i.test(text);

/** The launched event's id, which also names its manifest and its folder on the device. */
export function getLaunchedEventId(): string {
  const id = getQueryString('id');
  if (!isEventId(id)) throw new Error('The launch id is no id');
  return id;
}
