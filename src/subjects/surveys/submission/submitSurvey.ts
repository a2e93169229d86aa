import { getMessage, getQueryString } from '../../../core/app';
import { getMyContactId } from '../../../core/attendee';
import { getEventId } from '../../../core/event';
import { logFailure } from '../../../core/log';
import * as MessageBox from '../../../core/MessageBox';
import { isOnline } from '../../../core/offline/connection';
import { keepDraft } from '../../../data/drafts';
import type { SurveyResponse } from '../../../data/records/live';
import { RestFailure } from '../../../data/rest';
import { offersSignIn } from '../../../data/tellRefusal';
import type { SurveyForm } from '../SurveyForm';
import { recordSubmission, type SurveyedItem } from '../submissions';
import { OfflineSurveyResponses, postResponse } from './delivery';

/** "done" is sent, or safe on the device until it can be. */
type Outcome = 'refused' | 'failed' | 'done';

/** By session. The platform has a minute to answer; who leaves meanwhile and comes back must not send twice. */
const onTheirWay = new Map<string, Promise<Outcome>>();

const keyOf = ({ AgendaItemId, Id }: SurveyedItem) => AgendaItemId ?? Id;

/** Answers that haven't been sent are there again at the next opening, from wherever the survey is opened. */
export const draftOf = (item: SurveyedItem) => `survey-${keyOf(item)}`;

export const isBeingSent = (item: SurveyedItem) => onTheirWay.has(keyOf(item));

/** Tells the attendee how it went, wherever they are by then. */
export function submitSurvey(item: SurveyedItem, form: SurveyForm) {
  const key = keyOf(item);
  const outcome = onTheirWay.get(key) ?? submit(item, form).finally(() => onTheirWay.delete(key));
  onTheirWay.set(key, outcome);
  return outcome;
}

async function submit(item: SurveyedItem, form: SurveyForm): Promise<Outcome> {
  if (!form.checkMandatory()) {
    const text = getMessage('PleaseCompleteAllFields', 'Please complete all required fields.');
    MessageBox.alert(getMessage('Error', 'Error'), text);
    return 'refused';
  }
  try {
    tell(await send(responseOf(item, form)));
  } catch (error) {
    logFailure('Sending a survey', error);
    if (offersSignIn(error)) return 'failed';
    MessageBox.alert(
      getMessage('UnableToSubmit', 'Unable to Submit'),
      getMessage('PleaseTryLater', 'Please try later'),
    );
    return 'failed';
  }
  recordSubmission(item);
  keepDraft(draftOf(item), null);
  return 'done';
}

async function send(response: SurveyResponse) {
  if (isOnline()) {
    try {
      await postResponse(response);
      return 'sent';
    } catch (failure) {
      if (isAnswered(failure)) throw failure;
      // Perhaps the platform has them by now: then they replace themselves.
    }
  }
  return OfflineSurveyResponses.send(response);
}

const isAnswered = (failure: unknown) => !(failure instanceof RestFailure) || failure.status !== null;

function tell(outcome: 'sent' | 'waiting') {
  if (outcome === 'sent') {
    const thanks = getMessage('ThankYouForYourFeedback', 'Thank you for your feedback');
    MessageBox.alert(getMessage('SurveySent', 'Survey Sent'), thanks);
  } else if (isOnline()) {
    const promise = getMessage('SurveyWaitsOnDevice', 'Your answers are safe on this device. They will be sent again.');
    MessageBox.alert(getMessage('NoAnswer', 'No Answer'), promise);
  } else {
    const promise = getMessage('OfflineSurveyMessage', 'Your answers will be sent when you are online again.');
    MessageBox.alert(getMessage('Offline', 'Offline'), promise);
  }
}

const responseOf = (item: SurveyedItem, form: SurveyForm): SurveyResponse => ({
  ContactId: getMyContactId(),
  EventId: getEventId(),
  ItemId: item.Id,
  SessionId: item.AgendaItemId ?? '',
  SurveyId: item.SessionSurveyId ?? '',
  ResponseValues: JSON.stringify(form.values()),
  EventSlug: getQueryString('eventSlug'),
  Slug: getQueryString('slug'),
});
