/*
 * Checks which waiting survey answers are still sent once the platform can be reached again. The
 * attendee starts with the submission "one", four answers are stored while the platform is silent,
 * and the stubbed fetch then reports "one-two-three".
 */
import { expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import { platformAnswered, platformIsSilent } from '../../../core/offline/connection';
import type { MobileAppConfiguration } from '../../../core/records';
import { OfflineSurveyResponses } from './delivery';

it('replaces no answers that the attendee has given on another device meanwhile', async () => {
  const arrived: unknown[] = [];
  vi.stubGlobal('fetch', async (address: string, { body }: RequestInit) => {
    if (address.includes('SubmitSurvey')) arrived.push(new URLSearchParams(String(body)).get('responseValues'));
    return Response.json({ data: { UserDetails: { Id: 'ida', SurveySubmissions: 'one-two-three' } } });
  });
  setAppConfiguration({
    MobileAppPreferences: { EventId: 'event' },
    UserDetails: { Id: 'ida', SurveySubmissions: 'one' },
    WebApiUri: location.origin,
  } as MobileAppConfiguration);

  platformIsSilent();
  const response = { ContactId: 'ida', EventId: 'event', SurveyId: 'survey', EventSlug: '', Slug: '' };
  const answers = {
    'to a row': ['row', 'two'],
    'to a session': ['three', ''],
    first: ['four', ''],
    last: ['row', 'five'],
  };
  // Each answer carries its own label as ResponseValues, so that arrived tells which ones were
  // sent.
  for (const [ResponseValues, [ItemId = '', SessionId = '']] of Object.entries(answers)) {
    await OfflineSurveyResponses.send({ ...response, ItemId, SessionId, ResponseValues });
  }
  platformAnswered();
  await OfflineSurveyResponses.sendWaiting();
  // "two" and "three" were reported as submitted, so those answers aren't sent, yet they leave the
  // queue too. "four" and "five" are new and arrive in the order of sending.
  expect([arrived, await OfflineSurveyResponses.entries()]).toEqual([['first', 'last'], []]);
});
