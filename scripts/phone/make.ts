import { existsSync } from 'node:fs';
import config, { given } from '../../capacitor.config';
import { run } from '../install.mjs';
import { faultsOf } from './faultsOf';
import { GOOGLE_SERVICES } from './furnishAndroid';
import { isSystem, makeProject } from './project';

/** `npm run phone -- android`: builds the app and makes, or renews, its native project. */

const system = process.argv[2];
if (!isSystem(system)) stop(['Say for which phones: npm run phone -- android, or npm run phone -- ios']);
const faults = faultsOf(given);
if (faults.length > 0) stop([...faults, 'Fill it in in .env.phone.']);

// Android's push service ends an app that asks for it without this file.
const withoutPush = system === 'android' && !existsSync(GOOGLE_SERVICES);
run('npx', ['vite', 'build', '--mode', 'phone', '--outDir', config.webDir, '--emptyOutDir', '--logLevel', 'warn'], {
  VITE_WithoutPush: String(withoutPush),
});
await makeProject(system);

if (withoutPush) console.log(`\nThere is no ${GOOGLE_SERVICES} beside package.json: the app gets no pushes.`);
console.log(
  system === 'android'
    ? `\nOpen ${config.android.path} in Android Studio.`
    : `\nOpen ${config.ios.path}/App/App.xcodeproj in Xcode, and choose your team under "Signing".`,
);

function stop(reasons: string[]): never {
  console.error(reasons.join('\n'));
  process.exit(1);
}
