/*
 * Stores texts by name and saves pictures and videos to the device's album, all through the file
 * access of the current shell. Texts are written and read under the launched event's folder, so a
 * reader finds only what was stored for the same event. Media take two steps, download and then
 * album, each under its own mask and with its own failure text.
 */
import { getMessage } from '../../core/app';
import { getMobileAppPreferences } from '../../core/event';
import * as MessageBox from '../../core/MessageBox';
import { guid } from '../../core/random';
import { underMask } from '../../core/waiting/underMask';
import type { DeviceFiles } from '../../shell/Device';
import { shell } from '../../shell/shell';
import { getLaunchedEventId, isEventId } from '../launchedEvent';

/** The lasting files of an installed app, in one folder for each event. */

export async function storeFile(name: string, text: string) {
  await deviceFiles().write(getLaunchedEventId(), `${name}.txt`, text);
}

export async function getFile(name: string) {
  return deviceFiles().read(getLaunchedEventId(), `${name}.txt`);
}

export async function removeAppFiles(eventId: string) {
  // Anything but an event id is passed over without an error.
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
  // Fetched outside the masks: without file access the error reaches the caller, not a message
  // box.
  const files = deviceFiles();
  const what = 'Saving to the photo library';
  // A new name each time, so two downloads of one address don't overwrite each other.
  const download = () => files.download(address, getLaunchedEventId(), `${guid()}.${EXTENSIONS[kind]}`);
  const path = await underMask(download, { what, text: getMessage(texts.notDownloaded) });
  // The failure has been told by then, and there is nothing to save.
  if (!path) return;
  const save = async () => {
    await files.saveToAlbum(path, getMobileAppPreferences()?.ApplicationName ?? '', kind);
    MessageBox.alert(getMessage('Success'), getMessage(texts.saved));
  };
  await underMask(save, { what, text: getMessage(texts.notSaved) });
}

function deviceFiles(): DeviceFiles {
  if (!shell.files) throw new Error('This device keeps no files');
  return shell.files;
}
