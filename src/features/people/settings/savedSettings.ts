import { effect, signal, untracked } from '@preact/signals';
import { getMessage } from '../../../core/app';
import { getMyContactId, getUserDetails } from '../../../core/attendee';
import { getComponent, getEventId } from '../../../core/event';
import { tellOwnDevices } from '../../../core/hub/ownDevices';
import { guid } from '../../../core/random';
import { endsInTime } from '../../../core/waiting/patience';
import { Turns } from '../../../core/waiting/Turns';
import { tellFailure } from '../../../core/waiting/underMask';
import { processTrackingPoint } from '../../../data/collectors/TrackingPointsCollector';
import { attendees, changeUserDetails } from '../../../data/configuration';
import { Outbox } from '../../../data/outbox/Outbox';
import { RestFailure } from '../../../data/rest';
import { offersSignIn } from '../../../data/tellRefusal';
import { refreshAttendee } from '../../../login/attendeeData';
import { SurveyForm } from '../../../subjects/surveys/SurveyForm';
import { type Changes, recordWith, withChanges } from './changes';
import { choicesOf, contactSettingsOf, withAnswer } from './consent';
import { getAttendeeAppConsent, getProfileAnswers, updateContactSettings } from './settingsApi';

/**
 * What the attendee has saved in My Settings. It holds on this device at once, and reaches the platform when the
 * network allows, laid over what was chosen on other devices until then.
 */

/** The status with which the platform refuses what it can't take. */
const REFUSED = 400;

/** To the profile questions. */
export type Answers = Partial<ReturnType<SurveyForm['values']>>;

interface Saved {
  componentId: string;
  changes: Changes;
  /** Only those that are new. */
  answers: Answers;
}

interface Entry extends Saved {
  id: string;
  ContactId: string;
  EventId: string;
}

const outbox = new Outbox<Entry>({
  name: 'unsentSettings',
  deliver,
});

/** A save outdates what the platform was asked before it. */
export const saves = new Turns();
/** Whether the platform still lacks something. */
export const isWaiting = signal(false);
/** Of the entries that don't wait, although the outbox still has them for a moment. */
const states = new Map<string, 'sending' | 'sent' | 'refused'>();

/** From the sign-in on. Whenever the platform's record of the attendee arrives, what waits is laid over it again. */
export function followSavedSettings() {
  effect(() => {
    if (getUserDetails()) untracked(showWaiting);
  });
  outbox.start();
}

/** Throws when neither the device nor the platform has the changes. */
export async function saveSettings(saved: Saved) {
  const entry = { id: guid(), ContactId: getMyContactId(), EventId: getEventId(), ...saved };
  states.set(entry.id, 'sending');
  try {
    await outbox.send(entry).catch(() => deliver(entry));
  } finally {
    if (states.get(entry.id) === 'sending') states.delete(entry.id);
  }
  await showWaiting();
  return states.get(entry.id) ?? 'waiting';
}

async function showWaiting() {
  const entries = (await outbox.entries()).filter(({ id }) => !states.has(id));
  isWaiting.value = entries.length > 0;
  for (const entry of entries) await show(entry);
}

async function show({ changes }: Entry) {
  const attendee = getUserDetails();
  if (!attendee) return;
  const changed = recordWith(attendee, changes);
  if (JSON.stringify(changed) !== JSON.stringify(attendee)) await changeUserDetails(changed);
}

async function deliver(entry: Entry) {
  try {
    if (!(await send(entry))) throw new RestFailure('The platform has refused the settings', REFUSED, false);
    states.set(entry.id, 'sent');
    attendees.outdate();
    saves.outdate();
    tellOwnDevices();
    await show(entry);
  } catch (failure) {
    if (!(failure instanceof RestFailure && failure.status === REFUSED)) {
      if (states.get(entry.id) === 'sending') offersSignIn(failure);
      throw failure;
    }
    states.set(entry.id, 'refused');
    await endsInTime(refreshAttendee());
    tellFailure({ what: 'Saving the settings', text: getMessage('UpdateFailed') }, failure);
  }
  await showWaiting();
}

/** Answers whether the platform has taken it. */
async function send({ componentId, changes, answers }: Entry) {
  const { DataConsentLanguageId: languageId, ProfileSurvey: survey } = getComponent(componentId) ?? {};
  const isAnswering = survey && Object.keys(answers).length > 0;
  const [attendee, consent, earlier] = await Promise.all([
    refreshAttendee(),
    getAttendeeAppConsent(componentId),
    isAnswering && getProfileAnswers(survey.Id),
  ]);
  const choices = withChanges(choicesOf(withAnswer(attendee, consent)), changes);
  const form = isAnswering && earlier ? new SurveyForm(survey, { answers: earlier, datesStartEmpty: true }) : null;
  const context = { componentId, languageId, surveyConfigurationId: form && (survey?.Id ?? null) };
  const isTaken = await updateContactSettings(
    contactSettingsOf(choices, context),
    form && { ...form.values(), ...answers },
  );
  processTrackingPoint('ProfileUpdated', getMyContactId());
  return isTaken;
}
