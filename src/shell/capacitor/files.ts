/*
 * Keeps the app's files in its private data directory, with paths made of folder and name, and
 * passes files on to the phone's viewer and albums. A missing file or folder counts as nothing
 * there; other errors go to the caller.
 */
import { FileTransfer } from '@capacitor/file-transfer';
import { FileViewer } from '@capacitor/file-viewer';
import { Directory, Encoding, Filesystem } from '@capacitor/filesystem';
import { Media } from '@capacitor-community/media';
import type { DeviceFiles } from '../Device';

const NOT_FOUND = 'OS-PLUG-FILE-0008';

const place = (path: string) => ({ path, directory: Directory.Data });

export const files: DeviceFiles = {
  async read(folder, name) {
    try {
      const { data } = await Filesystem.readFile({ ...place(`${folder}/${name}`), encoding: Encoding.UTF8 });
      return String(data);
    } catch (error) {
      return orNothing(error, '');
    }
  },
  async write(folder, name, data) {
    await Filesystem.writeFile({ ...place(`${folder}/${name}`), data, encoding: Encoding.UTF8, recursive: true });
  },
  async removeFolder(folder) {
    // Removing a folder that was never written succeeds, so callers need not look first.
    await Filesystem.rmdir({ ...place(folder), recursive: true }).catch((error) => orNothing(error, undefined));
  },
  async download(address, folder, name) {
    // Writing an empty file first makes the folder where it is missing.
    await files.write(folder, name, '');
    // The transfer plugin wants a full address rather than a directory and a path. The same
    // address is returned, fit for `open` and `saveToAlbum`.
    const { uri } = await Filesystem.getUri(place(`${folder}/${name}`));
    await FileTransfer.downloadFile({ url: address, path: uri });
    return uri;
  },
  async open(path) {
    await FileViewer.openDocumentFromLocalPath({ path });
  },
  async saveToAlbum(path, album, kind) {
    const albumIdentifier = (await findAlbum(album)) ?? (await createAlbum(album));
    const save = kind === 'image' ? Media.savePhoto : Media.saveVideo;
    await save({ path, albumIdentifier });
  },
};

/**
 * Only the code for not found is swallowed. Otherwise a file that can't be read would pass for an
 * empty one.
 */
function orNothing<Nothing>(error: unknown, nothing: Nothing) {
  if (Object(error).code === NOT_FOUND) return nothing;
  throw error;
}

async function findAlbum(album: string) {
  const { albums } = await Media.getAlbums();
  return albums.find(({ name }) => name === album)?.identifier;
}

async function createAlbum(name: string) {
  await Media.createAlbum({ name });
  // Creating an album doesn't tell its identifier, so it is looked up by name afterwards.
  return findAlbum(name);
}
