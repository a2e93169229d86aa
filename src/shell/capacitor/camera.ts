/*
 * Takes pictures and videos through the camera plugin and hands them on as blobs. Each method runs
 * inside a wrapper that turns giving up into null, while real failures still reach the caller.
 */
import { Camera, type MediaResult, MediaTypeSelection } from '@capacitor/camera';
import type { Camera as DeviceCamera, PictureSettings } from '../Device';

export const camera: DeviceCamera = {
  takePicture: (settings) => unlessCancelled(async () => readFile(await Camera.takePhoto(toOptions(settings)))),
  choosePicture: (settings) =>
    unlessCancelled(async () => {
      const { results } = await Camera.chooseFromGallery({
        ...toOptions(settings),
        mediaType: MediaTypeSelection.Photo,
        limit: 1,
      });
      return readFile(results[0]);
    }),
  recordVideo: () => unlessCancelled(async () => readFile(await Camera.recordVideo({ isPersistent: false }))),
};

/** For the camera and, with it, the microphone of a video call. */
export async function askForCamera() {
  await Camera.requestPermissions({ permissions: ['camera', 'photos'] });
  const sound = await navigator.mediaDevices.getUserMedia({ audio: true });
  // The stream was opened only to make the system ask; left running, it would keep the microphone
  // in use.
  for (const track of sound.getTracks()) track.stop();
}

const toOptions = ({ quality, size }: PictureSettings) => ({
  quality,
  targetWidth: size,
  targetHeight: size,
  correctOrientation: true,
});

async function readFile(media: MediaResult | undefined) {
  // The plugin answers with an address that the web view can load, so fetching it gives the bytes.
  // An empty choice gives null.
  return media?.webPath ? (await fetch(media.webPath)).blob() : null;
}

/** Photo not taken, picture not chosen, video not recorded. */
const CANCELLED = ['OS-PLUG-CAMR-0006', 'OS-PLUG-CAMR-0020', 'OS-PLUG-CAMR-0017'];

async function unlessCancelled<Result>(work: () => Promise<Result>) {
  try {
    // Without this await a rejection would pass by the catch below.
    return await work();
  } catch (error) {
    if (CANCELLED.includes(Object(error).code)) return null;
    throw error;
  }
}
