import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { build, type PlistValue, parse } from 'plist';
import config, { given, ios, schemes } from '../../capacitor.config';
import { add, edit, set } from './edit';

/** Hand the push service's answers to its plugin. */
const PUSH_ANSWERS = `    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: deviceToken)
    }

    func application(_ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }

`;

export function furnishIos(folder: string) {
  const app = `${folder}/App/App`;
  changePlist(`${app}/Info.plist`, {
    ...ios.reasons,
    CFBundleDisplayName: config.appName,
    CFBundleURLTypes: [{ CFBundleURLName: config.appId, CFBundleURLSchemes: Object.values(schemes) }],
    NSAppTransportSecurity: ios.transport,
  });
  // Xcode signs what goes to the store for the real push service.
  changePlist(`${app}/App.entitlements`, { 'aps-environment': 'development' });
  edit(`${app}/AppDelegate.swift`, add(PUSH_ANSWERS, { before: '    func applicationWillResignActive' }));
  edit(
    `${folder}/App/App.xcodeproj/project.pbxproj`,
    set(/(?<=PRODUCT_BUNDLE_IDENTIFIER = )[^;]+/g, config.appId),
    set(/(?<=CURRENT_PROJECT_VERSION = )[^;]+/g, given.APP_BUILD ?? ''),
    set(/(?<=MARKETING_VERSION = )[^;]+/g, given.APP_VERSION ?? ''),
    set(
      /(CODE_SIGN_ENTITLEMENTS = [^;]+;\s+)?CODE_SIGN_STYLE/g,
      'CODE_SIGN_ENTITLEMENTS = App/App.entitlements;\n\t\t\t\tCODE_SIGN_STYLE',
    ),
  );
}

/** What Xcode has written beside these members stays. */
function changePlist(path: string, members: Record<string, PlistValue>) {
  const before = existsSync(path) ? parse(readFileSync(path, 'utf8')) : {};
  writeFileSync(path, build({ ...Object(before), ...members }));
}
