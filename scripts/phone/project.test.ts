/*
 * Makes real native projects with the framework's own program and reads what has become of their
 * files. Each test makes its project twice: the first run adds it, the second finds it there and
 * syncs it with other values filled in. The expectations thus cover both the edits and their
 * renewal, where a second copy of an insertion would show. Both tests work in one temporary
 * folder, which gets a tiny web build beforehand and is removed at the end.
 */
import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DOMParser } from '@xmldom/xmldom';
import { parse } from 'plist';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';

// Each test starts the framework's program twice as a separate process, which can take far longer
// than Vitest's usual limit of seconds.
vi.setConfig({ testTimeout: 120_000 });

const folder = mkdtempSync(join(tmpdir(), 'phone-'));
const read = (path: string) => readFileSync(join(folder, path), 'utf8');

/** With what is filled in at that time, as each run of the command reads it. */
async function makeProject(system: 'android' | 'ios', given: Record<string, string> = {}) {
  // The stubs last until afterAll, so a second run still has what the first filled in: the Android
  // project keeps its APP_NAME while the link scheme changes. The framework's process gets them
  // too, as it inherits the environment.
  for (const [name, value] of Object.entries({ APP_FOLDER: folder, ...given })) vi.stubEnv(name, value);
  // The configuration reads the environment when it is loaded. Without the reset, the second
  // import would answer the cached modules with the first run's values.
  vi.resetModules();
  const project = await import('./project');
  await project.makeProject(system);
}

// The framework copies a built app into the native project, so there has to be one, however small.
beforeAll(() => {
  mkdirSync(join(folder, 'web'));
  writeFileSync(join(folder, 'web/index.html'), '<head></head>');
});
afterAll(() => {
  vi.unstubAllEnvs();
  rmSync(folder, { recursive: true });
});

it('makes an Android project that can call, scan and open links, and renews it', async () => {
  await makeProject('android', { APP_NAME: 'Trees & "Us"' });
  await makeProject('android', { APP_LINK_SCHEME: 'trees', APP_BUILD: '7' });

  const manifest = new DOMParser().parseFromString(read('android/app/src/main/AndroidManifest.xml'), 'text/xml');
  const named = (tag: string) =>
    Array.from(manifest.getElementsByTagName(tag), (element) => element.getAttribute('android:name'));
  // The whole list is compared, so a permission added again by the second run would fail here.
  expect(named('uses-permission')).toEqual(
    ['INTERNET', 'CAMERA', 'RECORD_AUDIO', 'MODIFY_AUDIO_SETTINGS'].map((name) => `android.permission.${name}`),
  );
  expect(named('meta-data')).toContain('com.google.firebase.messaging.default_notification_icon');
  expect(existsSync(join(folder, 'android/app/src/main/res/drawable-xxxhdpi/push.png'))).toBe(true);
  // A single VIEW after two runs: the filter for links has not been inserted twice.
  expect(named('action')).toEqual(['android.intent.action.MAIN', 'android.intent.action.VIEW']);

  const strings = new DOMParser().parseFromString(read('android/app/src/main/res/values/strings.xml'), 'text/xml');
  const texts = Array.from(strings.getElementsByTagName('string'), ({ textContent }) => textContent);
  // The parser has already turned &amp; back into &. The backslashes stay, since they are meant
  // for Android's reader and not for XML. The last text shows the scheme of the second run.
  expect(texts).toEqual([String.raw`Trees & \"Us\"`, String.raw`Trees & \"Us\"`, 'app.attendee', 'trees']);

  expect(read('android/variables.gradle')).toContain('minSdkVersion = 26\n');
  const gradle = read('android/app/build.gradle');
  expect(gradle).toContain('versionCode 7\n');
  // One match means that the second run has replaced the line of the first.
  expect(gradle.match(/manifestPlaceholders.*/g)).toEqual([
    'manifestPlaceholders = [appAuthRedirectScheme: "app.attendee.signin"]',
  ]);
});

it('makes an iOS project that may ask for what it needs, gets pushes and opens links, and renews it', async () => {
  await makeProject('ios');
  // The scheme for signing in is the part of this address before the colon, msauth.trees, which is
  // expected beside the link scheme below.
  await makeProject('ios', { APP_LINK_SCHEME: 'trees', VITE_AzureADRedirectUri: 'msauth.trees://auth' });

  expect(parse(read('ios/App/App/Info.plist'))).toMatchObject({
    NSCameraUsageDescription: expect.any(String),
    NSMicrophoneUsageDescription: expect.any(String),
    NSPhotoLibraryUsageDescription: expect.any(String),
    NSPhotoLibraryAddUsageDescription: expect.any(String),
    NSBluetoothAlwaysUsageDescription: expect.any(String),
    ITSAppUsesNonExemptEncryption: false,
    CFBundleURLTypes: [{ CFBundleURLSchemes: ['trees', 'msauth.trees'] }],
    UILaunchStoryboardName: 'LaunchScreen',
  });
  expect(parse(read('ios/App/App/App.entitlements'))).toEqual({ 'aps-environment': 'development' });
  const project = read('ios/App/App.xcodeproj/project.pbxproj');
  // One match is the entry's definition, followed by an equals sign, the other its place in the
  // list of resources, followed by a comma. Four would mean that the renewal had added them again.
  expect(project.match(/PrivacyInfo.xcprivacy in Resources \*\/(,| =)/g)?.length).toBe(2);
  const configurations = project.match(/CODE_SIGN_ENTITLEMENTS = .*/g);
  // One line for each of the two build configurations, still after the second run.
  expect(configurations).toEqual(['CODE_SIGN_ENTITLEMENTS = App/App.entitlements;', expect.any(String)]);
  const answers = read('ios/App/App/AppDelegate.swift').match(/did\w+ForRemoteNotifications\w+/g);
  // Only the labels of the two Swift methods match: the notifications they post are spelled with a
  // capital Did.
  expect(answers?.length).toBe(2);
});
