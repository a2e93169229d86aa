import { render } from 'preact';
import { expect, it, onTestFinished, vi } from 'vitest';
import { page } from 'vitest/browser';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { SessionSurvey } from './SessionSurvey';
import { postResponse } from './submission/delivery';

vi.mock('./submission/delivery', () => ({ postResponse: vi.fn(), OfflineSurveyResponses: {} }));

const QUESTION = {
  ComponentTypeName: 'Vorlan.Online.Components.Client.Question.QuestionComponent',
  SerializedComponentSettings: JSON.stringify({ QuestionId: 'q', QuestionType: 2 }),
};

const signIn = (SurveySubmissions: string) =>
  setAppConfiguration({
    SurveyConfigurations: [{ SurveyConfigurationId: 'survey', Components: [QUESTION] }],
    UserDetails: { Id: 'me', SurveySubmissions },
  } as MobileAppConfiguration);

function prepare(Id: string) {
  signIn('');
  const place = document.body.appendChild(document.createElement('div'));
  onTestFinished(() => render(null, place));
  const onSubmitSuccess = vi.fn();
  const open = () =>
    render(<SessionSurvey item={{ Id, SessionSurveyId: 'survey' }} onSubmitSuccess={onSubmitSuccess} />, place);
  return { place, open, onSubmitSuccess };
}

it('sends answers once, and takes no others meanwhile, though the survey is left and opened again', async () => {
  const { place, open, onSubmitSuccess } = prepare('session');
  let answer = () => {};
  vi.mocked(postResponse).mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );

  open();
  await page.getByRole('radio', { name: 'No' }).click();
  await page.getByText('Submit').click();
  render(null, place);
  open();
  await expect.element(page.getByRole('radio', { name: 'No' })).toBeChecked();
  await expect.element(page.getByRole('radio', { name: 'No' })).toBeDisabled();
  expect(document.querySelector('.submitButton')?.matches(':disabled')).toBe(true);
  answer();
  await expect.poll(() => onSubmitSuccess).toHaveBeenCalledOnce();
  expect(postResponse).toHaveBeenCalledOnce();
});

it('ends when the attendee has answered on another device', async () => {
  const { open, onSubmitSuccess } = prepare('other session');
  open();
  await page.getByRole('radio', { name: 'No' }).click();
  expect(onSubmitSuccess).not.toHaveBeenCalled();
  signIn('one,other session');
  await expect.poll(() => onSubmitSuccess).toHaveBeenCalledOnce();
});
