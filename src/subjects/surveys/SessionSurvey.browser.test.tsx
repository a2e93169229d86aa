/*
 * Tests the survey form in a browser, with the delivery of answers replaced so that a test decides
 * when they arrive. It covers the way to a missing answer, closing and reopening while answers are
 * on their way, and answers given elsewhere: on another page of this device, or on another device.
 */
import { render } from 'preact';
import { expect, it, onTestFinished, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { LayersView } from '../../ui/layers/LayersView';
import { SessionSurvey } from './SessionSurvey';
import { postResponse } from './submission/delivery';
import { recordSubmission } from './submissions';

vi.mock('./submission/delivery', () => ({ postResponse: vi.fn(), OfflineSurveyResponses: {} }));

/**
 * A test's own `QuestionId` replaces "q", which matters as soon as a survey has two questions.
 */
const ask = (question: object) => ({
  ComponentTypeName: 'Vorlan.Online.Components.Client.Question.QuestionComponent',
  SerializedComponentSettings: JSON.stringify({ QuestionId: 'q', ...question }),
});

/**
 * Replaces the whole configuration. Called again in the middle of a test, it stands for the
 * platform's news that answers have arrived.
 */
const signIn = (SurveySubmissions: string, ...Components: object[]) =>
  setAppConfiguration({
    SurveyConfigurations: [{ SurveyConfigurationId: 'survey', Components }],
    UserDetails: { Id: 'me', SurveySubmissions },
  } as MobileAppConfiguration);

function useSurvey(...Components: object[]) {
  signIn('', ...Components);
  const place = document.body.appendChild(document.createElement('div'));
  onTestFinished(() => render(null, place));
  return place;
}

/**
 * Each test passes an id of its own, because drafts and submissions outlive the component and
 * would carry over. `open` can be called again to show the survey anew in the same place.
 */
function prepare(Id: string) {
  const place = useSurvey(ask({ QuestionType: 2 }));
  const onSubmitSuccess = vi.fn();
  const open = () =>
    render(<SessionSurvey item={{ Id, SessionSurveyId: 'survey' }} onSubmitSuccess={onSubmitSuccess} />, place);
  return { place, open, onSubmitSuccess };
}

it.each([
  ['textbox', 14],
  ['radio', 2],
])('leads whoever is refused to the first missing answer, a %s', async (role, QuestionType) => {
  // The optional question comes first and stays empty, so focusing simply the first field would
  // fail the test.
  const place = useSurvey(
    ask({ QuestionId: 'free', QuestionType: 15 }),
    ask({ QuestionType, Question: 'Why?', IsMandatory: true }),
  );
  render(
    <>
      <SessionSurvey item={{ Id: 'refused', SessionSurveyId: 'survey' }} onSubmitSuccess={() => {}} />
      <LayersView />
    </>,
    place,
  );
  // The keyboard is used throughout: the first Enter submits and brings up the dialog, the second
  // dismisses it. The focus then has to move to the missing answer rather than return to the
  // button.
  (page.getByText('Submit').element() as HTMLElement).focus();
  await userEvent.keyboard('{Enter}');
  await expect.element(page.getByRole('dialog')).toBeVisible();
  await userEvent.keyboard('{Enter}');
  const missing = page
    .getByRole('group', { name: 'Why?' })
    .getByRole(role as 'textbox')
    .first();
  await expect.element(missing).toHaveFocus();
  await expect.element(missing).toHaveAccessibleDescription('This question needs an answer.');
});

it('sends answers once, and takes no others meanwhile, though the survey is left and opened again', async () => {
  const { place, open, onSubmitSuccess } = prepare('session');
  // Will hold the promise's `resolve`. Until the test calls it the delivery stays unfinished,
  // which leaves time to close the survey and open it again.
  let answer = () => {};
  vi.mocked(postResponse).mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );

  open();
  await page.getByRole('radio', { name: 'No' }).click();
  await page.getByText('Submit').click();
  // Unmounts the first survey in the middle of sending, so the next `open` creates a new component
  // that must find the delivery under way.
  render(null, place);
  open();
  await expect.element(page.getByRole('radio', { name: 'No' })).toBeChecked();
  await expect.element(page.getByRole('radio', { name: 'No' })).toBeDisabled();
  expect(document.querySelector('.submitButton')?.matches(':disabled')).toBe(true);
  answer();
  // Only the survey that is open reports the success; the closed one keeps silent. The second
  // opening must not have posted the answers again.
  await expect.poll(() => onSubmitSuccess).toHaveBeenCalledOnce();
  expect(postResponse).toHaveBeenCalledOnce();
});

it('ends when the attendee has answered on another page of this device', async () => {
  const { open, onSubmitSuccess } = prepare('other page');
  open();
  expect(onSubmitSuccess).not.toHaveBeenCalled();
  // Recorded on this device without the platform knowing of it, which is what ends the survey.
  recordSubmission({ Id: 'other page' });
  await expect.poll(() => onSubmitSuccess).toHaveBeenCalledOnce();
});

it('stays, and says so, when the attendee has answered on another device', async () => {
  const { open, onSubmitSuccess } = prepare('other session');
  open();
  await page.getByRole('radio', { name: 'No' }).click();
  // The platform now lists this session as answered while the form is in use. The attendee gets a
  // message instead of being sent away without a word.
  signIn('one,other session', ask({ QuestionType: 2 }));
  await expect.element(page.getByText('Your answers have been sent.')).toBeVisible();
  expect(onSubmitSuccess).not.toHaveBeenCalled();
});
