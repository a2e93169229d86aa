import { getContactTimeZone } from '../../../core/time/DateHelper';
import { getFormattedLocalDateString, TYPES_IN_PLACE_TIME } from '../../../core/time/EventDates';
import type { MyAgenda } from '../../../data/records/myAgenda';
import { dayOf } from '../../../subjects/selectors/days';
import { inDeviceTime } from '../deviceTime';

/** The entry with its day and times as this attendee reads them. The records themselves keep the event's. */
export function inAttendeeTime(entry: MyAgenda): MyAgenda {
  const StartDateTimeUtc = startOf(entry);
  const isInPlaceTime = TYPES_IN_PLACE_TIME.includes(entry.AgendaType ?? '');
  if (getContactTimeZone() !== '' || isInPlaceTime || !StartDateTimeUtc) return entry;
  const { PresentationDetails: talk } = entry;
  const { SessionSpeakers, ...times } = inDeviceTime({
    ...entry,
    StartDateTimeUtc,
    EndDateTimeUtc: entry.ScheduledMeetingEndDateTimeUtc || entry.EndDateTimeUtc,
    SessionSpeakers: talk ? [talk] : [],
  });
  return {
    ...entry,
    ...times,
    // What has no end, or no time at all, keeps to that.
    StartTime: entry.StartTime && times.StartTime,
    EndTime: entry.EndTime && times.EndTime,
    PresentationDetails: talk && { ...talk, ...SessionSpeakers?.[0] },
  };
}

export function startOf({ ScheduledMeetingStartDateTimeUtc, StartDateTimeUtc, EventTimeZoneStartDate }: MyAgenda) {
  const start = EventTimeZoneStartDate ? new Date(EventTimeZoneStartDate).toISOString() : null;
  return ScheduledMeetingStartDateTimeUtc || StartDateTimeUtc || start;
}

/** The heading of an entry's day. Made from the day itself, it is the same for all entries of one day. */
export function dayHeading(entry: MyAgenda) {
  const day = dayOf(entry);
  return day ? getFormattedLocalDateString(new Date(`${day}T00:00`)) : (entry.DateString ?? '');
}
