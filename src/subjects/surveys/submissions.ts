import { signal } from '@preact/signals';
import { getUserDetails } from '../../core/attendee';
import { remember } from '../../core/remember';

/** An agenda item, an entry of the attendee's own agenda, or a row of the list of surveys. */
export interface SurveyedItem {
  readonly Id: string;
  readonly AgendaItemId?: string | null;
  readonly SessionSurveyId?: string | null;
  readonly EventTimeZoneStartDate?: number | null;
  readonly StartDateTimeUtc?: string | null;
}

/** Holds ids with nothing between them. */
const KEY = 'surveySubmissions';

/** The platform's own list replaces the stored one now and then, and knows nothing of what still waits here. */
const recordedInThisRun = signal('');

/** One session has several ids, and is asked about once. Who draws by this follows it. */
export const isSubmitted = (item: SurveyedItem) =>
  isArrived(item) || isIn(recordedInThisRun.value, item) || isIn(localStorage.getItem(KEY), item);

/** The platform has the answers, perhaps from another device. */
export const isArrived = (item: SurveyedItem) => isIn(getUserDetails()?.SurveySubmissions, item);

const isIn = (list: string | null | undefined, { Id, AgendaItemId }: SurveyedItem) =>
  [Id, AgendaItemId].some((id) => id && list?.includes(id));

export function recordSubmission({ Id, AgendaItemId }: SurveyedItem) {
  const withIds = (start: string) =>
    [Id, AgendaItemId ?? ''].reduce((list, id) => (list.includes(id) ? list : list + id), start);
  recordedInThisRun.value = withIds(recordedInThisRun.peek());
  remember(KEY, withIds(localStorage.getItem(KEY) ?? ''));
}
