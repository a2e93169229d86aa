import { attendeeTimesOf, getFormattedDateString } from '../../../core/time/EventDates';
import { moveSlots } from '../../../data/programme/speakerSlots';
import type { MyAgenda } from '../../../data/records/myAgenda';
import { dayOf } from '../../../subjects/selectors/days';

/** The entry with its day and times as this attendee reads them. The records themselves keep the event's. */
export function inAttendeeTime(entry: MyAgenda): MyAgenda {
  const { PresentationDetails: talk } = entry;
  const times = attendeeTimesOf(entry);
  const [movedTalk] = (talk && moveSlots([talk], entry.StartTime, times.StartTime)) ?? [];
  return { ...entry, ...times, PresentationDetails: talk && { ...talk, ...movedTalk } };
}

/** The heading of an entry's day. Made from the day itself, it is the same for all entries of one day. */
export const dayHeading = (entry: MyAgenda) =>
  getFormattedDateString(dayOf(entry), null, 'dddd, MMMM D, YYYY') || (entry.DateString ?? '');
