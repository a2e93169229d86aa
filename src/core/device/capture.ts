import type { PictureSettings } from '../../shell/Device';
import { shell } from '../../shell/shell';
import { escapeHtml } from '../../ui/Markup';
import { blockTaps } from '../../ui/screen';
import { getMessage } from '../app';
import { logFailure } from '../log';
import * as MessageBox from '../MessageBox';
import { remember } from '../remember';
import { settings } from '../settings';

/**
 * Scanner and camera, for every feature that reads codes or takes pictures. On a phone they cover the app. Each notes
 * its use in local storage first, so that the app knows what it comes back from (`login/phone/resume.ts`).
 */

/**
 * Answers null when the attendee gives up. In a browser the code is typed, or comes from a badge reader that types;
 * with `actionPrompt` it can be cancelled by a button too.
 */
export async function scanCode({ actionPrompt = false } = {}): Promise<string | null> {
  blockTaps(); // a second tap would open a second scanner
  if (!shell.scanner) return MessageBox.prompt({ title: getMessage('PleaseScanBarcode'), actionPrompt });
  if (shell.platform === 'Android') remember('scanning', 'yes');
  try {
    return (await shell.scanner.scan('Place a barcode inside the scan area', settings.ScanFormats)) || null;
  } catch (error) {
    return tellFailure(getMessage('ScanningFailed', 'Scanning failed'), error);
  }
}

/** Answers null when the attendee gives up, or when there is no picture to be had. */
export async function getPicture(from: 'camera' | 'library', picture: PictureSettings): Promise<Blob | null> {
  if (shell.isNative) remember('photoCapturing', 'yes');
  try {
    return await (from === 'camera' ? shell.camera.takePicture(picture) : shell.camera.choosePicture(picture));
  } catch (error) {
    return tellFailure(getMessage('Error', 'Error'), error);
  } finally {
    restoreStatusBar();
  }
}

/** What has covered the app can leave the page shifted beneath the status bar. */
export function restoreStatusBar() {
  shell.statusBar?.hide();
  shell.statusBar?.show();
}

function tellFailure(title: string | null, error: unknown) {
  logFailure('Using the camera', error);
  MessageBox.alert(title, escapeHtml(error instanceof Error ? error.message : String(error)));
  return null;
}
