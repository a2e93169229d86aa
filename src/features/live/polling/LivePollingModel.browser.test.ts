/*
 * Checks which answers `submit` sends to the hub and which it holds back as empty. The question is
 * put straight into `asked`, so no connection or poll event is needed.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import { LiveConnection } from '../../../core/hub/LiveConnection';
import type { MobileAppConfiguration } from '../../../core/records';
import type { LivePolling } from '../../../data/records/live';
import { SurveyForm } from '../../../subjects/surveys/SurveyForm';
import { LivePollingModel } from './LivePollingModel';

vi.mock('../../../subjects/rewards/GamificationHelper', () => ({ checkIfRewardAvailable() {} }));

// The number 0 is falsy and held back, while the option "0" stays a text, which is truthy, and
// goes out.
it.each([
  ['Number', '7', true],
  ['Number', '0', false],
  ['TextSingleLine', '', false],
  ['RadioButtonsWith4AgreeDisagreeOptions', '0', true],
])('%s answered with "%s" is sent: %s', async (QuestionType, value, isSent) => {
  setAppConfiguration({
    UserDetails: { Id: 'me' },
    MobileAppComponents: [{ Id: 'component' }],
  } as MobileAppConfiguration);
  const call = vi.spyOn(LiveConnection.prototype, 'call').mockResolvedValue(null);
  onTestFinished(() => call.mockRestore());
  // The session has a PIN that nobody has entered, so the constructor doesn't connect and a
  // counted call can come only from `submit`.
  const model = new LivePollingModel({ Id: 'session', SessionPin: '4711' } as LivePolling, 'component');
  const question = { QuestionId: 'q', QuestionType };
  model.asked.value = { question, form: new SurveyForm([question], { answers: [{ questionId: 'q', value }] }) };
  await model.submit();
  expect(call.mock.calls.length > 0).toBe(isSent);
});
