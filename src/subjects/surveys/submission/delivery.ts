import { tellOwnDevices } from '../../../core/hub/ownDevices';
import { Outbox } from '../../../data/outbox/Outbox';
import type { SurveyResponse } from '../../../data/records/live';
import * as rest from '../../../data/rest';
import { refreshAttendee } from '../../../login/attendeeData';
import { recordSubmission } from '../submissions';

const TIMEOUT_MS = 60_000;

export async function postResponse({ SessionId, SurveyId, ResponseValues, EventSlug, Slug }: SurveyResponse) {
  await rest.post(
    'Component/SubmitSurvey',
    { sessionId: SessionId, surveyId: SurveyId, responseValues: ResponseValues, eventSlug: EventSlug, slug: Slug },
    { timeout: TIMEOUT_MS, ignoreReply: true },
  );
  tellOwnDevices();
}

/** These answers, if only the reply was lost, or others that the attendee has given on another device meanwhile. */
async function hasAnswers({ ItemId, SessionId }: SurveyResponse) {
  const { SurveySubmissions } = await refreshAttendee();
  return [ItemId, SessionId].some((id) => id && SurveySubmissions?.includes(id));
}

export const OfflineSurveyResponses = new Outbox<SurveyResponse>({
  name: 'offlineSurveyResponse',
  async deliver(response) {
    // The platform would replace the ones that it has.
    if (!(await hasAnswers(response))) await postResponse(response);
  },
});

/** Sends what waits, now and whenever the network is back. A survey that waits counts as answered. */
export async function syncOfflineSurveyResponses() {
  try {
    for (const { ItemId, SessionId } of await OfflineSurveyResponses.entries()) {
      recordSubmission({ Id: ItemId, AgendaItemId: SessionId });
    }
  } finally {
    OfflineSurveyResponses.start();
  }
}
