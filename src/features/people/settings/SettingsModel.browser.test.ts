import { beforeEach, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import type { MobileAppConfiguration } from '../../../core/records';
import { keepDraft, readDraft } from '../../../data/drafts';
import { Card } from '../../../navigation/cards/Card';
import { SettingsModel } from './SettingsModel';

const component = { Id: 'settings', Type: 'AttendeeAppConsent', Heading: '', PrivacyDefault: 'FullDetails' };
const UserDetails = { Id: 'me', SessionId: 'session', ConsentGiven: false };
const openModel = () => new SettingsModel(new Card({ id: 'settings', component }, () => null));

beforeEach(() => {
  setAppConfiguration({
    WebApiUri: location.origin,
    ServerVersion: 1,
    UserDetails,
    MobileAppPreferences: { EventId: 'event' },
    MobileAppComponents: [component],
  } as unknown as MobileAppConfiguration);
});

it('saves no choice that nobody has made or seen, while the platform takes long to tell of one', async () => {
  const consent = Promise.withResolvers<void>();
  const saved: unknown[] = [];
  vi.stubGlobal('fetch', async (address: string, { body }: RequestInit) => {
    if (address.includes('GetAttendeeAppConsent')) {
      await consent.promise;
      return Response.json({ data: { AttendeeAppConsent: 'NoneConsentRecorded' } });
    }
    if (address.includes('FetchComponentKeys')) return Response.json({ data: { UserDetails } });
    if (address.includes('UpdateContactSettings')) {
      saved.push(JSON.parse(new URLSearchParams(String(body)).get('json') ?? ''));
      return Response.json({ data: { Success: true } });
    }
    return Response.json({ data: '{"response":null}' });
  });

  const model = openModel();
  model.onShow();
  model.change({ bio: 'Elms' });
  await model.onUpdate();
  expect(model.choices.value).toMatchObject({ consentGiven: undefined, bio: 'Elms' });
  consent.resolve();
  await expect.poll(() => model.choices.value?.consentGiven).toBe(true);
  await model.onUpdate();
  expect(saved).toMatchObject([{ consentGiven: true, bio: 'Elms' }]);
  model.dispose();
});

it('keeps the answers of a killed app for whoever leaves before the page could show them', async () => {
  vi.stubGlobal('fetch', () => Promise.reject(new Error('No answer')));
  await keepDraft('profileAnswers', { street: 'Elm Street' });
  const model = openModel();
  await model.onShow();
  expect(await model.mayLeave()).toBe(true);
  model.onHide();
  expect(await readDraft('profileAnswers')).toEqual({ street: 'Elm Street' });
  model.dispose();
});
