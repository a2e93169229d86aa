import { readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import { startEmulator } from '../storage/emulator';
import type { Kept } from './conversation';
import { PlatformProcess } from './PlatformProcess';

/**
 * `npm run dev`: starts the platform anew whenever its sources change. The cloud storage and the platform's memory
 * live here, so they last until this program ends. It is itself never started anew, and so loads little of the platform.
 */

const SOURCES = fileURLToPath(new URL('..', import.meta.url));
const LOOK_EVERY_MS = 300;

const emulator = startEmulator();
let running: PlatformProcess | null = null;
let kept: Kept | null = null;

// By itself a signal would end this program without its 'exit', on which the platform's process is ended.
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => process.exit());

for (let seen = ''; ; await pause(LOOK_EVERY_MS)) {
  const sources = describeSources() ?? seen;
  if (sources === seen) continue;
  seen = sources;
  if (!(await takeOver())) console.error('The platform’s sources do not run as they are. Waiting for the next change.');
}

/** The old platform serves until the new one has loaded, and so all through a syntax error. */
async function takeOver() {
  const next = new PlatformProcess();
  if (!(await next.load())) return false;
  kept = (await running?.stop()) ?? kept;
  running = next;
  return next.start({ storage: await emulator.addresses, kept });
}

/** Looked at rather than watched: a watcher loses files that an editor or git replaces. */
function describeSources() {
  try {
    const files = readdirSync(SOURCES, { recursive: true, encoding: 'utf8' }).filter(isSource);
    return files.map((file) => `${file} ${statSync(join(SOURCES, file)).mtimeMs}`).join('\n');
  } catch {
    return null; // something was moved at this very moment
  }
}

/** Neither tests, nor what editors leave beside a file. */
function isSource(file: string) {
  return /\.(tsx?|json)$/.test(file) && !file.includes('.test.');
}
