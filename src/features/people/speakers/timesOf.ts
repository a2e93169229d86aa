import { getAgendaDate, getAgendaTimes } from '../../../core/time/EventDates';
import type { SpeakerPresentation } from '../../../data/records/people';

/** The day and the times of a presentation, both in the zone in which this attendee sees the event. */
export const timesOf = (presentation: SpeakerPresentation) => ({
  day: getAgendaDate(presentation),
  times: getAgendaTimes(presentation),
});
