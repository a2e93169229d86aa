import { getQueryString } from '../../core/app';
import { remember } from '../../core/remember';

/** Whom the platform can reach on this device: components by id, the attendee, the event. */
const KEY = 'nptags';

export function addPushTag(tag: string) {
  const tags = localStorage.getItem(KEY);
  if (tags?.includes(tag)) return;
  remember(KEY, tags === null ? tag : `${tags},${tag}`);
}

/** Leaves the commas around the tag, which the platform skips. */
export function removePushTag(tag: string) {
  const tags = localStorage.getItem(KEY);
  if (tags !== null) remember(KEY, tags.replace(tag, ''));
}

export function getPushTags() {
  const tags = localStorage.getItem(KEY);
  const event = getQueryString('id');
  return tags === null ? event : `${tags},${event}`;
}
