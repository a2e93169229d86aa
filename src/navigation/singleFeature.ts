import { getQueryString } from '../core/app';
import { isOnline } from '../core/offline/connection';
import { remember } from '../core/remember';
import type { Entry } from './entries/entries';

/** Launch parameter `virtualMode`, which is also the key it is kept under, and the component it opens. */
const FEATURES = {
  livePollSession: 'LivePolling',
  liveQuestionSession: 'LiveQuestions',
  leadManagement: 'ScanLeads',
};

/**
 * Links from a virtual event start the app in a single feature. The device keeps the latest such
 * link's context, so that later starts open the same feature again.
 */
export function singleFeatureToOpen(entries: Entry[]) {
  const mode = getQueryString('virtualMode');
  if (Object.hasOwn(FEATURES, mode)) {
    for (const key of Object.keys(FEATURES)) localStorage.removeItem(key);
    remember(mode, getQueryString('virtualContext'));
  }
  if (!isOnline()) return undefined;
  const type = Object.entries(FEATURES).find(([key]) => localStorage.getItem(key) !== null)?.[1];
  return entries.find(({ component }) => component.Type === type);
}
