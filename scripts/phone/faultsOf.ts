/**
 * Judges the settings of a phone app before it is built. Which names are needed depends on three
 * switches among the settings themselves. Values that are there are then held against a pattern,
 * and two of them against each other.
 */
type Given = Record<string, string | undefined>;

const ALWAYS = [
  'VITE_AttendeeAppNativeAppWebApiUri',
  'VITE_EventDataUris',
  'VITE_TrustedHosts',
  'VITE_VideoTranscodingWebApiUri',
  'VITE_CustomAppId',
  'APP_NAME',
  'APP_VERSION',
  'APP_BUILD',
  'APP_LINK_SCHEME',
];
const FOR_SEVERAL_EVENTS = ['VITE_NativeAttendeeAppBrandId'];
const FOR_ONE_EVENT = [
  'VITE_CustomAppAttendeeAppConfigurationId',
  'VITE_CustomAppEventSlug',
  'VITE_CustomAppSlug',
  'VITE_CustomAppBlobUri',
];
const FOR_ORGANISATIONS = ['VITE_AzureADApplicationId', 'VITE_AzureADRedirectUri', 'VITE_AzureADAuthority'];

const BASE = { looksLike: /^https?:\/\/.+\/$/, must: 'must be a whole address that ends with "/"' };
const SHAPES: Record<string, { looksLike: RegExp; must: string }> = {
  VITE_AttendeeAppNativeAppWebApiUri: BASE,
  VITE_VideoTranscodingWebApiUri: BASE,
  VITE_EventDataUris: { looksLike: /^(https?:\/\/[^\s,]+[\s,]*)+$/, must: 'must be whole addresses' },
  VITE_TrustedHosts: { looksLike: /^[^/]+$/, must: 'must be hosts alone, without "https://"' },
  VITE_CustomAppId: { looksLike: /^[a-z][\w-]*(\.[a-z][\w-]*)+$/i, must: 'must look like "org.example.app"' },
  APP_VERSION: { looksLike: /^\d+(\.\d+){0,2}$/, must: 'must look like "1.0.0"' },
  APP_BUILD: { looksLike: /^\d+$/, must: 'must be a whole number' },
  APP_LINK_SCHEME: { looksLike: /^[a-z][a-z\d.-]*$/, must: 'must be the scheme alone, in small letters' },
};

/** What keeps the phone app from being built, a sentence each: it would open no event. */
export function faultsOf(given: Given) {
  // An empty value counts as missing. The shapes skip it, so no setting gets both sentences.
  const missing = neededFor(given).filter((name) => !given[name]);
  const misshapen = Object.entries(SHAPES).filter(
    ([name, { looksLike }]) => given[name] && !looksLike.test(given[name]),
  );
  const isShared = given.VITE_AzureADRedirectUri?.startsWith(`${given.APP_LINK_SCHEME}:`);
  return [
    ...missing.map((name) => `${name} is missing.`),
    ...misshapen.map(([name, { must }]) => `${name} ${must}.`),
    ...(isShared ? ['VITE_AzureADRedirectUri needs another scheme than APP_LINK_SCHEME.'] : []),
  ];
}

/**
 * A switch is on only as the exact text "true". The one for a single event has no effect unless
 * the app is custom.
 */
function neededFor({ VITE_IsCustomApp, VITE_IsSingleEventCustomApp, VITE_UseAzureAD }: Given) {
  const forCustomer = VITE_IsSingleEventCustomApp === 'true' ? FOR_ONE_EVENT : FOR_SEVERAL_EVENTS;
  return [
    ...ALWAYS,
    ...(VITE_IsCustomApp === 'true' ? forCustomer : []),
    ...(VITE_UseAzureAD === 'true' ? FOR_ORGANISATIONS : []),
  ];
}
