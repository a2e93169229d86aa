import { getQueryString } from '../../core/app';

/** Whom the platform can reach on this device: components by id, the attendee, the event. */
const KEY = 'nptags';

export function addPushTag(tag: string) {
  const tags = localStorage.getItem(KEY);
  if (tags?.includes(tag)) return;
  localStorage.setItem(KEY, tags === null ? tag : `${tags},${tag}`);
}

/** Leaves the commas around the tag, which the platform skips. */
export function removePushTag(tag: string) {
  const tags = localStorage.getItem(KEY);
  if (tags !== null) localStorage.setItem(KEY, tags.replace(tag, ''));
}

export function getPushTags() {
  const tags = localStorage.getItem(KEY);
  const event = getQueryString('id');
  return tags === null ? event : `${tags},${event}`;
}
