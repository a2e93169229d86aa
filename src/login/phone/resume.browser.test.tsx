/*
 * Drives the resume handler with marks in local storage and a stubbed manifest, and counts
 * requests to see whether it looked for changes. A second test checks when a difference in the
 * manifest opens the reload question.
 */
import { render } from 'preact';
import { beforeEach, expect, it, vi } from 'vitest';
import { handleOpenURL } from '../../core/device/deepLinks';
import type { MobileAppManifest } from '../../core/records';
import { LayersView } from '../../ui/layers/LayersView';
import { onResume } from './resume';

let manifest: Partial<MobileAppManifest>;
let looks = 0;

// Reads `manifest` at each request, so a test can swap it between two resumes.
vi.stubGlobal('fetch', async () => {
  looks++;
  return Response.json({ Data: manifest });
});

const question = () => document.querySelector<HTMLDialogElement>('#appReloadActionSheet')?.open ?? false;
/**
 * The text form drops milliseconds, so a time reads up to a second older: 8 seconds stay below the
 * limit of 10, and 10 never fall under it.
 */
const secondsAgo = (seconds: number) => new Date(Date.now() - seconds * 1000).toString();

render(<LayersView />, document.body);

beforeEach(() => {
  looks = 0;
  manifest = { ConfigurationStorageId: 'current' };
  history.replaceState(null, '', '/?id=ab12&blobUri=/blobs');
  localStorage.clear();
  localStorage.setItem('nativeapp-AttendeeAppConfigurationId', 'ab12');
  // Equal to the manifest's id, so the event counts as unchanged unless a test says otherwise.
  localStorage.setItem('ConfigurationStorageId', 'current');
});

// Each resume uses up one mark. With both set, the first takes `scanning`, the second
// `photoCapturing`, and only the third looks.
it.each([
  ['anywhere else', {}, 1, 1],
  ['the scanner', { scanning: 'yes' }, 2, 1],
  ['the scanner, after the camera', { scanning: 'yes', photoCapturing: 'yes' }, 3, 1],
  ['its own reload', { lastResumeReload: secondsAgo(8) }, 1, 0],
  ['an earlier reload', { lastResumeReload: secondsAgo(10) }, 1, 1],
])('coming back from %s %o: resume %i looks for changes', async (_, marks, resumes, expected) => {
  for (const [name, value] of Object.entries(marks)) localStorage.setItem(name, value);
  for (let resume = 1; resume < resumes; resume++) await onResume();
  expect(looks).toBe(0);
  await onResume();
  expect(looks).toBe(expected);
});

it('asks to reload for a changed event, but not for personal news', async () => {
  manifest = { ConfigurationStorageId: 'new', AppCommunicationUpdate: true };
  await onResume();
  expect(question()).toBe(false);
  manifest = { ConfigurationStorageId: 'new' };
  // Two resumes at once must still end in a single sheet.
  await Promise.all([onResume(), onResume()]);
  expect(question()).toBe(true);
  expect(document.querySelectorAll('#appReloadActionSheet').length).toBe(1);
});

// Stands last, since the setup before each test doesn't reset the opened link.
it('looks no more once a link has opened the app', async () => {
  handleOpenURL('event://open');
  await onResume();
  expect(looks).toBe(0);
});
