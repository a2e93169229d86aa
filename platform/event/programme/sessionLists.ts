/*
 * Derives three lists from one agenda by filtering on a survey id or a switch, and keeps the
 * agenda's order in each. Questions and polls share one row shape, which the survey rows extend
 * and trim. A session can appear in several lists.
 */
import { idOf } from '../ids';
import { CONFERENCE_SURVEY } from '../pages/surveys';
import type { AgendaItem } from './agenda';

/** A session with the switches that only some have. */
export type LiveSession = AgendaItem & {
  EnableLiveQuestions?: boolean;
  EnableLivePolling?: boolean;
  SessionPin?: string;
};

/** The sessions that have a survey, that take questions, and that have polls. */
export function sessionLists(agenda: LiveSession[]) {
  const surveys = agenda.filter(({ SessionSurveyId }) => SessionSurveyId).map(surveyRow);
  // The entry for the whole conference is a copy of the first survey row with its own ids and
  // name, so it keeps that session's start. The slice makes it vanish when no session has a
  // survey, where indexing would pass on undefined.
  return {
    surveys: [...surveys.slice(0, 1).map(asWholeConference), ...surveys],
    questions: agenda.filter(({ EnableLiveQuestions }) => EnableLiveQuestions).map(row),
    polling: agenda.filter(({ EnableLivePolling }) => EnableLivePolling).map(row),
  };
}

const row = (session: LiveSession) => ({
  Id: session.Id,
  Name: session.Name,
  Details: session.Location,
  AgendaType: session.AgendaType,
  Date: session.Date,
  DateString: session.DateString,
  StartTime: session.StartTime,
  EndTime: session.EndTime,
  EventTimeZoneStartDate: session.EventTimeZoneStartDate,
  EventTimeZoneEndDate: session.EventTimeZoneEndDate,
  Track: session.Track,
  TrackName: session.TrackName,
  SessionPin: session.SessionPin ?? null,
});

function surveyRow(session: LiveSession) {
  const { AgendaItemId, SessionSurveyId, StartDateTimeUtc, EndDateTimeUtc } = session;
  // Takes the pin out of the shared row, so that it doesn't travel with the surveys.
  const { SessionPin, ...shared } = row(session);
  return { ...shared, AgendaItemId, SessionSurveyId, StartDateTimeUtc, EndDateTimeUtc, EnableNotNow: true };
}

/** It is open from the first session on. */
const asWholeConference = (first: ReturnType<typeof surveyRow>) => ({
  ...first,
  Id: idOf('the whole conference'),
  AgendaItemId: idOf('the whole conference'),
  Name: 'Kerb & Canopy as a Whole',
  Details: '',
  Track: null,
  SessionSurveyId: CONFERENCE_SURVEY.SurveyConfigurationId,
});
