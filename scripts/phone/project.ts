import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import config from '../../capacitor.config';
import { furnishAndroid } from './furnishAndroid';
import { furnishIos } from './furnishIos';

const FURNISH = {
  android: () => furnishAndroid(config.android.path),
  ios: () => furnishIos(config.ios.path),
};

type System = keyof typeof FURNISH;

export const isSystem = (name: string | undefined): name is System => Object.hasOwn(FURNISH, name ?? '');

/** Makes the native project around the built app, or brings the one that is there up to date. */
export async function makeProject(system: System) {
  capacitor(existsSync(config[system].path) ? 'sync' : 'add', system);
  await FURNISH[system]();
}

/**
 * Runs the framework's own program, which wants a newer Node than it needs. `CI` keeps it from asking questions and from
 * reporting to its makers.
 */
function capacitor(...asked: string[]) {
  const program = ['--import', 'tsx', '--eval', "require('@capacitor/cli').run()", 'cap', ...asked];
  const { status, stdout } = spawnSync(process.execPath, program, {
    env: { ...process.env, CI: 'true' },
    stdio: ['ignore', 'pipe', 'inherit'],
    encoding: 'utf8',
  });
  // Some failures don't end it.
  if (status !== 0 || stdout.includes('[error]')) throw new Error(`"cap ${asked.join(' ')}" has failed:\n${stdout}`);
}
