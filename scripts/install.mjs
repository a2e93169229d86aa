// Plain JavaScript without packages: it runs before anything is installed.
import { spawnSync } from 'node:child_process';
import { existsSync, statSync } from 'node:fs';
import { findChromium, findProgram } from './chromium.mjs';

export function run(command, args, env) {
  const status = start(command, args, env);
  if (status !== 0) process.exit(status ?? 1);
}

const start = (command, args, env = {}) =>
  spawnSync(command, args, { stdio: 'inherit', env: { ...process.env, ...env } }).status;

/** Installs the packages when they are missing or older than the lock file. */
export function installPackages() {
  const installed = 'node_modules/.package-lock.json';
  if (existsSync(installed) && statSync(installed).mtimeMs >= statSync('package-lock.json').mtimeMs) return;
  console.log('Installing packages …');
  run('npm', ['ci']);
}

/** Tests need a Chromium: Debian's own is installed where that is allowed. */
export function installChromium() {
  if (findChromium() || install('Chromium', 'chromium')) return;
  console.error('The tests need Chromium. Install it, or name an installed one in the variable CHROMIUM.');
  process.exit(1);
}

/** Whether tests can try the engine of iPhones: what drives it, and a screen for it. */
export const hasWebKit = () => ['WebKitWebDriver', 'Xvfb'].every((program) => findProgram(program));

/** Those tests are left out where it can't be had. */
export function installWebKit() {
  if (hasWebKit() || install('WebKit', '--no-install-recommends', 'webkit2gtk-driver', 'xvfb')) return;
  console.warn('Going without the tests in WebKit, the engine of iPhones: they need WebKitWebDriver and Xvfb.');
}

/** Answers whether it has worked. */
function install(name, ...packages) {
  if (process.getuid?.() !== 0 || !existsSync('/usr/bin/apt-get')) return false;
  console.log(`Installing ${name} …`);
  start('apt-get', ['update', '-q']);
  return (
    start('apt-get', ['install', '-y', '-q', '-o', 'DPkg::Lock::Timeout=600', ...packages], {
      DEBIAN_FRONTEND: 'noninteractive',
    }) === 0
  );
}
