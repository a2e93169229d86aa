/*
 * Makes a generated iOS project into this app's own. Property lists are parsed, merged with the
 * configured members and written back, while the Swift source and Xcode's project file are edited
 * as text. The files that this adds, for entitlements and privacy, also have to be made known in
 * the project file, or Xcode would leave them out of the app. The framework's add or sync has to
 * come first, since the text edits look for markers in what it generates.
 */
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { build, type PlistValue, parse } from 'plist';
import config, { given, ios, schemes } from '../../capacitor.config';
import { drawIcon } from './drawIcon';
import { add, edit, once, set } from './edit';

/** Hand the push service's answers to its plugin. */
const PUSH_ANSWERS = `    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: deviceToken)
    }

    func application(_ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }

`;

/** The identifiers of the privacy file in Xcode's project: any that are free. */
const FILE = 'A77E4DEE0000000000000001 /* PrivacyInfo.xcprivacy */';
/**
 * An entry of its own that points to FILE by its identifier. The group of files lists FILE, the
 * resources to be copied list this one.
 */
const RESOURCE = 'A77E4DEE0000000000000002 /* PrivacyInfo.xcprivacy in Resources */';

export async function furnishIos(folder: string) {
  const app = `${folder}/App/App`;
  // Both schemes, for links and for signing in, go into one URL type, so iOS opens the app for
  // either.
  changePlist(`${app}/Info.plist`, {
    ...ios.reasons,
    CFBundleDisplayName: config.appName,
    CFBundleURLTypes: [{ CFBundleURLName: config.appId, CFBundleURLSchemes: Object.values(schemes) }],
    NSAppTransportSecurity: ios.transport,
    ITSAppUsesNonExemptEncryption: ios.hasOwnEncryption,
  });
  // Xcode signs what goes to the store for the real push service.
  changePlist(`${app}/App.entitlements`, { 'aps-environment': 'development' });
  changePlist(`${app}/PrivacyInfo.xcprivacy`, ios.privacy);
  // The marker is a method of the generated class, so the two answers land inside the class as its
  // methods.
  edit(`${app}/AppDelegate.swift`, add(PUSH_ANSWERS, { before: '    func applicationWillResignActive' }));
  // The settings occur once per build configuration, hence the global patterns. CODE_SIGN_STYLE is
  // matched by a lookahead and stays where it is, so that pattern would match again at each
  // renewal and add another line. This is why such insertions stand in once, under a text that
  // they bring in themselves.
  edit(
    `${folder}/App/App.xcodeproj/project.pbxproj`,
    set(/(?<=PRODUCT_BUNDLE_IDENTIFIER = )[^;]+/g, config.appId),
    set(/(?<=CURRENT_PROJECT_VERSION = )[^;]+/g, given.APP_BUILD ?? ''),
    set(/(?<=MARKETING_VERSION = )[^;]+/g, given.APP_VERSION ?? ''),
    set(/(?<=IPHONEOS_DEPLOYMENT_TARGET = )[^;]+/g, ios.oldest),
    once(
      'CODE_SIGN_ENTITLEMENTS',
      set(/(?=CODE_SIGN_STYLE)/g, 'CODE_SIGN_ENTITLEMENTS = App/App.entitlements;\n\t\t\t\t'),
    ),
    once(
      'PrivacyInfo.xcprivacy',
      add(`\t\t${RESOURCE} = {isa = PBXBuildFile; fileRef = ${FILE}; };\n`, {
        before: '/* End PBXBuildFile section */',
      }),
      add(
        `\t\t${FILE} = {isa = PBXFileReference; lastKnownFileType = text.xml; path = PrivacyInfo.xcprivacy; sourceTree = "<group>"; };\n`,
        { before: '/* End PBXFileReference section */' },
      ),
      add(`\t\t\t\t${FILE},\n`, { before: '\t\t\t\t504EC3131FED79650016851F /* Info.plist */,' }),
      add(`\t\t\t\t${RESOURCE},\n`, {
        before: '\t\t\t\t504EC30F1FED79650016851F /* Assets.xcassets in Resources */,',
      }),
    ),
  );
  await drawIcon(`${app}/Assets.xcassets`);
}

/** What Xcode has written beside these members stays. */
function changePlist(path: string, members: Record<string, PlistValue>) {
  // A file that is not there yet counts as an empty list of members and is created by the write
  // below.
  const before = existsSync(path) ? parse(readFileSync(path, 'utf8')) : {};
  // The merge is one level deep: a given member replaces the old value whole. A renewed
  // CFBundleURLTypes therefore holds the present schemes only, without those of an earlier run.
  writeFileSync(path, build({ ...Object(before), ...members }));
}
