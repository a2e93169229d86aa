import { getMessage } from '../../core/app';
import { getMobileAppPreferences, guid } from '../../core/Helper';
import { logFailure } from '../../core/log';
import * as MessageBox from '../../core/MessageBox';
import type { DeviceFiles } from '../../shell/Device';
import { shell } from '../../shell/shell';
import { mask, unmask } from '../../ui/screen';
import { getLaunchedEventId, isEventId } from '../launchedEvent';

/** The lasting files of an installed app, in one folder for each event. */

export async function storeFile(name: string, text: string) {
  await deviceFiles().write(getLaunchedEventId(), `${name}.txt`, text);
}

export async function getFile(name: string) {
  return deviceFiles().read(getLaunchedEventId(), `${name}.txt`);
}

export async function removeAppFiles(eventId: string) {
  if (isEventId(eventId)) await deviceFiles().removeFolder(eventId);
}

export const saveImage = (address: string) =>
  saveToAlbum(address, 'image', {
    saved: 'PhotoSavedSuccessfully',
    notDownloaded: 'UnableToSavePhoto',
    notSaved: 'UnableToSavePhoto',
  });

export const saveVideo = (address: string) =>
  saveToAlbum(address, 'video', {
    saved: 'VideoSavedSuccessfully',
    notDownloaded: 'UnableToDownloadVideo',
    notSaved: 'UnableToSaveVideo',
  });

const EXTENSIONS = { image: 'jpg', video: 'mp4' };

async function saveToAlbum(
  address: string,
  kind: 'image' | 'video',
  texts: { saved: string; notDownloaded: string; notSaved: string },
) {
  const files = deviceFiles();
  let failure = texts.notDownloaded;
  mask();
  try {
    const path = await files.download(address, getLaunchedEventId(), `${guid()}.${EXTENSIONS[kind]}`);
    failure = texts.notSaved;
    await files.saveToAlbum(path, getMobileAppPreferences()?.ApplicationName ?? '', kind);
    MessageBox.alert(getMessage('Success'), getMessage(texts.saved));
  } catch (error) {
    logFailure('Saving to the photo library', error);
    MessageBox.alert(getMessage('Error'), getMessage(failure));
  }
  unmask();
}

function deviceFiles(): DeviceFiles {
  if (!shell.files) throw new Error('This device keeps no files');
  return shell.files;
}
