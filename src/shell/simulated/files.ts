/*
 * Keeps the phone's files in the browser's private file system, one level deep: a folder under the
 * root and a file within it. `write` makes what is missing and `openFile` doesn't. `read` and
 * `removeFolder` let `orNothing` turn a missing file or folder into an empty answer, while other
 * errors go on to the caller.
 */
import type { DeviceFiles } from '../Device';

/** A phone's files, kept by the browser for this page's origin. */
export const files: DeviceFiles = {
  async read(folder, name) {
    try {
      return await (await openFile(`${folder}/${name}`)).text();
    } catch (error) {
      return orNothing(error, '');
    }
  },
  write,
  async removeFolder(folder) {
    const root = await navigator.storage.getDirectory();
    await root.removeEntry(folder, { recursive: true }).catch((error) => orNothing(error, undefined));
  },
  async download(address, folder, name) {
    const reply = await fetch(address);
    // `fetch` doesn't reject on a status such as 404, so without this an error page would be
    // stored as the file.
    if (!reply.ok) throw new Error(`The download answered ${reply.status}`);
    await write(folder, name, await reply.blob());
    return `${folder}/${name}`;
  },
  async open(path, type) {
    const file = new File([await openFile(path)], path, { type });
    window.open(URL.createObjectURL(file), '_blank');
  },
  /** The album is the folder for downloads of whoever tries the phone. */
  async saveToAlbum(path, album) {
    const href = URL.createObjectURL(await openFile(path));
    const download = `${album} ${path.split('/').at(-1)}`;
    Object.assign(document.createElement('a'), { href, download }).click();
  },
};

async function write(folder: string, name: string, content: string | Blob) {
  const root = await navigator.storage.getDirectory();
  const place = await root.getDirectoryHandle(folder, { create: true });
  const file = await place.getFileHandle(name, { create: true });
  const stream = await file.createWritable();
  await stream.write(content);
  // The new content takes the place of the old only when the stream closes.
  await stream.close();
}

async function openFile(path: string) {
  // `photos/1.jpg` gives `photos` and `1.jpg`; parts after a second slash would be ignored.
  const [folder = '', name = ''] = path.split('/');
  const root = await navigator.storage.getDirectory();
  const place = await root.getDirectoryHandle(folder);
  return (await place.getFileHandle(name)).getFile();
}

function orNothing<Nothing>(error: unknown, nothing: Nothing) {
  if (error instanceof DOMException && error.name === 'NotFoundError') return nothing;
  throw error;
}
