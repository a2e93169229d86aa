/*
 * Makes a generated Android project into this app's own by patching its files in place. The values
 * come from the configuration and from what is filled in for this build. An edit either replaces
 * what a pattern finds or puts text before a marker, so the framework's add or sync has to have
 * written the files first, as makeProject sees to. The patterns match their own results too, which
 * lets a later run renew the values.
 */
import { copyFileSync, existsSync } from 'node:fs';
import config, { android, given, schemes } from '../../capacitor.config';
import { drawIcon, drawPushIcon } from './drawIcon';
import { add, edit, set } from './edit';

/** What the push service gives out for an Android app. It lies beside package.json. */
export const GOOGLE_SERVICES = 'google-services.json';

/**
 * The scheme is only referred to here: furnishAndroid writes schemes.link into strings.xml under
 * custom_url_scheme, so a changed scheme leaves this filter as it is.
 */
const OPENED_BY_LINKS = `
            <intent-filter>
                <action android:name="android.intent.action.VIEW" />
                <category android:name="android.intent.category.DEFAULT" />
                <category android:name="android.intent.category.BROWSABLE" />
                <data android:scheme="@string/custom_url_scheme" />
            </intent-filter>
`;

const PUSH_ICON = `
        <meta-data
            android:name="com.google.firebase.messaging.default_notification_icon"
            android:resource="@drawable/push" />
`;

export async function furnishAndroid(folder: string) {
  const { appId, appName } = config;
  // The file is optional at this point: make.ts tells the web build when it is absent, so that the
  // app goes without pushes.
  if (existsSync(GOOGLE_SERVICES)) copyFileSync(GOOGLE_SERVICES, `${folder}/app/${GOOGLE_SERVICES}`);
  edit(`${folder}/variables.gradle`, set(/(?<=minSdkVersion = )\d+/, String(android.minSdkVersion)));
  // The last pattern matches right after the versionName line. On a first run its optional group
  // is empty and the placeholder line is inserted; later the group takes in the old line, which is
  // replaced instead of doubled.
  edit(
    `${folder}/app/build.gradle`,
    set(/(?<=applicationId )".*"/, `"${appId}"`),
    set(/(?<=versionCode )\d+/, given.APP_BUILD ?? ''),
    set(/(?<=versionName )".*"/, `"${given.APP_VERSION}"`),
    set(
      /(?<=versionName .*\n)( *manifestPlaceholders.*\n)?/,
      `        manifestPlaceholders = [appAuthRedirectScheme: "${schemes.signIn}"]\n`,
    ),
  );
  // Optional features are marked as not required, so that a store still offers the app to devices
  // without that hardware.
  edit(
    `${folder}/app/src/main/AndroidManifest.xml`,
    add(OPENED_BY_LINKS, { before: '\n        </activity>' }),
    add(PUSH_ICON, { before: '    </application>' }),
    ...android.permissions.map((name) =>
      add(`    <uses-permission android:name="android.permission.${name}" />\n`, { before: '</manifest>' }),
    ),
    ...android.optionalFeatures.map((name) =>
      add(`    <uses-feature android:name="android.hardware.${name}" android:required="false" />\n`, {
        before: '</manifest>',
      }),
    ),
  );
  // The name goes through two escapings, for XML and for Android: Trees & "Us" is written as Trees
  // &amp; \"Us\".
  edit(
    `${folder}/app/src/main/res/values/strings.xml`,
    set(/(?<=name="(app_name|title_activity_main)">)[^<]*/g, escapeText(appName)),
    set(/(?<=name="custom_url_scheme">)[^<]*/, schemes.link),
  );
  // Documents that the app has downloaded lie there.
  edit(
    `${folder}/app/src/main/res/xml/file_paths.xml`,
    add('    <files-path name="app_files" path="." />\n', { before: '</paths>' }),
  );
  await drawIcon(`${folder}/app/src/main/res`);
  await drawPushIcon(`${folder}/app/src/main/res`);
}

/** Android's own reader takes some signs for commands. */
const escapeText = (text: string) =>
  text
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;')
    .replace(/["'\\@?]/g, '\\$&');
