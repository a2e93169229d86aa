/*
 * Checks the exact sentences for settings that differ from a complete set in one or two places.
 */
import { expect, it } from 'vitest';
import { faultsOf } from './faultsOf';

/**
 * Complete for an app that isn't custom and has no organisation's sign-in. Taking a value out
 * makes even the first case fail.
 */
const FILLED_IN = {
  VITE_AttendeeAppNativeAppWebApiUri: 'https://api.example.org/native/',
  VITE_EventDataUris: 'https://blobs.example.org/events',
  VITE_TrustedHosts: 'api.example.org',
  VITE_VideoTranscodingWebApiUri: 'https://videos.example.org/',
  VITE_CustomAppId: 'org.example.app',
  APP_NAME: 'Example',
  APP_VERSION: '1.0.0',
  APP_BUILD: '1',
  APP_LINK_SCHEME: 'example',
};

it.each([
  [{}, []],
  [{ VITE_EventDataUris: '' }, ['VITE_EventDataUris is missing.']],
  [
    { VITE_AttendeeAppNativeAppWebApiUri: '/native/' },
    ['VITE_AttendeeAppNativeAppWebApiUri must be a whole address that ends with "/".'],
  ],
  [
    { VITE_TrustedHosts: 'https://api.example.org', APP_VERSION: '1.0 beta' },
    ['VITE_TrustedHosts must be hosts alone, without "https://".', 'APP_VERSION must look like "1.0.0".'],
  ],
  [{ VITE_IsCustomApp: 'true' }, ['VITE_NativeAttendeeAppBrandId is missing.']],
  [
    { VITE_AzureADRedirectUri: 'example://signin' },
    ['VITE_AzureADRedirectUri needs another scheme than APP_LINK_SCHEME.'],
  ],
])('with %o the app is built unless %j', (given, faults) => {
  // Given values come last and so replace the filled-in ones. The order of the sentences counts
  // too: missing, then misshapen, then the shared scheme.
  expect(faultsOf({ ...FILLED_IN, ...given })).toEqual(faults);
});
