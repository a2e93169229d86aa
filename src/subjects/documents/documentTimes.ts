import { attendeeTimesOf, getAgendaTimes, getFormattedDateString } from '../../core/time/EventDates';
import { findItem } from '../../data/programme/programme';
import { dayLabel, dayOf } from '../selectors/days';
import type { TileDocument } from './ResourceGalleryHelper';

/** A document's day and times, in the zone in which this attendee sees the event. */

/** With its session as the programme has it: the library's copy is from when it was published. */
export function asPlanned(document: TileDocument): TileDocument {
  const session = document.SessionId ? findItem(document.SessionId)?.item : undefined;
  if (!session) return document;
  const { Name: SessionName, Date: day, StartTime, EndTime } = session;
  return { ...document, SessionName, Date: day, StartTime, EndTime };
}

/** Its times may be written as "09:00:00". */
function slotOf({ Date: day, StartTime, EndTime }: TileDocument) {
  const digits = (time: string | null | undefined) => time?.replaceAll(':', '').slice(0, 'HHmm'.length);
  return { Date: day, StartTime: digits(StartTime), EndTime: digits(EndTime) };
}

const dayOfDocument = (document: TileDocument) => dayOf(attendeeTimesOf(slotOf(document)));

/** "Mar 5" */
export const getShortDate = (document: TileDocument) => getFormattedDateString(dayOfDocument(document), null, 'MMM D');

/** "Today", or "Tuesday March 5" */
export const getDate = (document: TileDocument) => dayLabel(dayOfDocument(document));

/** "9:00am - 9:45am" */
export const renderTimeString = (document: TileDocument) =>
  document.StartTime && document.EndTime ? getAgendaTimes(slotOf(document)) : '';
