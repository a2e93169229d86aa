/*
 * Runs the exit survey against a real stack of pages in a browser, with only the delivery of
 * answers replaced. The tests go back from a joined session's page and look at whether the step is
 * allowed, refused, or taken later, and at what is remembered afterwards.
 */
import { render } from 'preact';
import { afterEach, expect, it, vi } from 'vitest';
import { page } from 'vitest/browser';
import { setAppConfiguration } from '../../core/app';
import type { MobileAppConfiguration } from '../../core/records';
import { goBack, layers } from '../../ui/layers/layers';
import { PageStack } from '../../ui/pages/PageStack';
import { ExitSurvey } from './ExitSurvey';
import { postResponse } from './submission/delivery';
import { isSubmitted, type SurveyedItem } from './submissions';

// Vitest lifts this above the imports, so the survey gets the replacement too.
vi.mock('./submission/delivery', () => ({ postResponse: vi.fn(), OfflineSurveyResponses: {} }));

const QUESTION = {
  ComponentTypeName: 'Vorlan.Online.Components.Client.Question.QuestionComponent',
  SerializedComponentSettings: JSON.stringify({ QuestionId: 'q', QuestionType: 2 }),
};
const Sheets = () => layers.sheets.shown.value.map(({ draw }) => draw());
const place = document.body.appendChild(document.createElement('div'));
let exit: ExitSurvey;

/**
 * By default everything speaks for asking: the session began in 2020, its survey exists, and the
 * event wants it. Each test takes away what it needs to. The random id keeps what one test has
 * recorded from counting in the next.
 */
function joined(differently: Partial<SurveyedItem> = {}, EnableAutoSessionSurvey = true) {
  setAppConfiguration({
    MobileAppPreferences: { EnableAutoSessionSurvey },
    SurveyConfigurations: [{ SurveyConfigurationId: 'survey', Components: [QUESTION] }],
    UserDetails: { Id: 'me', SurveySubmissions: 'one-answered-two' },
  } as MobileAppConfiguration);
  const session = {
    Id: crypto.randomUUID(),
    SessionSurveyId: 'survey',
    StartDateTimeUtc: '2020-01-01T09:00:00',
    ...differently,
  };
  render(<Sheets />, place);
  exit = new ExitSurvey();
  return { session, stack: join(session) };
}

/**
 * Puts a second page on the stack, whose `mayLeave` asks the survey; a depth of 1 therefore means
 * that the attendee has left it.
 */
function join(session: SurveyedItem) {
  const stack = new PageStack(() => null);
  stack.push(() => null).mayLeave = () => exit.mayLeave(stack);
  exit.arm(session);
  return stack;
}

afterEach(() => {
  exit.dispose();
  render(null, place);
});

// Each row removes one condition, which has to be enough to let the attendee go.
it.each<[string, Partial<SurveyedItem>, isOn?: boolean]>([
  ['the session has not begun', { StartDateTimeUtc: '2120-01-01T09:00:00' }],
  ['the survey is missing', { SessionSurveyId: 'gone' }],
  ['the platform has the answers', { AgendaItemId: 'answered' }],
  ['the event asks nobody', {}, false],
])('lets the attendee go when %s', async (_when, differently, isOn) => {
  expect(await joined(differently, isOn).stack.back()).toBe(true);
});

it.each([
  ['"Not Now"', () => page.getByText('Not Now').click()],
  ['the phone’s Back', () => goBack('phone')],
])('opens once, and takes the step back after %s', async (_, skip) => {
  const { session, stack } = joined();
  // The first step back opens the survey and the second finds it open. Both are refused, yet only
  // one is made up for later.
  expect([await stack.back(), await stack.back()]).toEqual([false, false]);
  await skip();
  // Polled, because the step is taken by a timer once the sheet has had time to close.
  await expect.poll(() => stack.depth).toBe(1);
  expect(isSubmitted(session)).toBe(true);
});

it('lets the attendee go when the answers cannot be sent, and has them at the next visit', async () => {
  vi.mocked(postResponse).mockRejectedValue(new Error('Timed out'));
  const { session, stack } = joined();
  await stack.back();
  await page.getByLabelText('Yes').click();
  // A second click on the chosen answer takes it back.
  await page.getByLabelText('Yes').click();
  await expect.element(page.getByLabelText('Yes')).not.toBeChecked();
  await page.getByRole('radio', { name: 'No' }).click();
  await page.getByText('Submit').click();
  await expect.poll(() => stack.depth).toBe(1);

  // The failed answers were not recorded as submitted, so joining the same session makes its
  // survey due again, with the draft filled in.
  expect(await join(session).back()).toBe(false);
  await expect.element(page.getByRole('radio', { name: 'No' })).toBeChecked();
});
