import { restoreStatusBar } from '../../core/device/capture';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import { backPressed, paused, resumed } from '../../core/moments';
import { remember } from '../../core/remember';
import { shell } from '../../shell/shell';
import { reloadPage } from '../../ui/layers/browserBack';
import { startPush } from './push';
import { onResume } from './resume';

/** Takes up what a phone does beyond a browser: once, before the app knows its event. */
export function startPhone() {
  const { platform, systemVersion, statusBar } = shell;
  const pushStarted = startPush();
  statusBar?.show();
  shell.on('resume', () => {
    onResume();
    resumed.reach();
  });
  shell.on('pause', () => paused.reach());
  shell.on('back', () => backPressed.reach());
  shell.on('keyboardHidden', restoreStatusBar);

  if (platform === 'Android') {
    followAppVersion().catch((error) => logFailure('Looking for a new version of the app', error));
    // The system answers one question at a time, and the push service asks first.
    pushStarted.then(() => shell.askPermissions()).catch((error) => logFailure('Asking for permissions', error));
  }
  if (platform === 'iOS' && systemVersion === '15.1') {
    MessageBox.alert(
      'Warning',
      'This version of iOS contains a known issue that will likely affect video calls and may cause the app to crash. Please update your iOS version to ensure the app functions correctly.',
    );
  }
}

const VERSION_CODE = 'nativeAppVersionCode';

/** A new version of the installed app brings its own files; what the page kept of the old ones must not hide them. */
async function followAppVersion() {
  const { code } = await shell.appVersion();
  const before = localStorage.getItem(VERSION_CODE);
  remember(VERSION_CODE, code);
  if (before === null || before === code) return;
  const keepers = await navigator.serviceWorker.getRegistrations();
  await Promise.all(keepers.map((keeper) => keeper.unregister()));
  await reloadPage();
}
