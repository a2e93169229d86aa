// Plain JavaScript without packages: it runs before anything is installed.
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

/** The browser for tests: the one that `CHROMIUM` names, else the first on the path. */
export function findChromium() {
  return process.env.CHROMIUM || findProgram(...NAMES);
}

/** The first of these that is on the path. */
export function findProgram(/** @type {string[]} */ ...names) {
  const folders = (process.env.PATH ?? '').split(delimiter);
  return names.flatMap((name) => folders.map((folder) => join(folder, name))).find(isExecutable);
}

export function chromium() {
  const found = findChromium();
  if (!found) throw new Error('No Chromium found. Install it, or name it in the variable CHROMIUM.');
  return found;
}

/**
 * Each new window of a full Chromium prepares the popups of its address bar, which costs more than most tests do. The
 * list replaces Playwright's own, so it repeats what matters of that.
 */
const UNWANTED_FEATURES = [
  ...['WebUIOmniboxPopup', 'WebUIOmniboxAimPopup', 'WebUIOmniboxFullPopup', 'InitialWebUI', 'PreloadTopChromeWebUI'],
  ...['AvoidUnnecessaryBeforeUnloadCheckSync', 'DestroyProfileOnBrowserClose', 'HttpsUpgrades', 'MediaRouter'],
  ...['PaintHolding', 'ThirdPartyStoragePartitioning', 'OptimizationHints', 'AvoidCorsURLLoaderRestartOnRedirect'],
];

/**
 * For Playwright's `launch`.
 * @param {string[]} args further switches
 */
export const launchOptions = (args = []) => ({
  executablePath: chromium(),
  args: [`--disable-features=${UNWANTED_FEATURES}`, ...args],
});

/** @param {string} file */
function isExecutable(file) {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
