import { toDataAddress } from '../../core/device/toDataAddress';
import type { Size } from './crop';

/** A picture that the device can show, with the size that it has when it stands upright. */
export interface Picture extends Size {
  dataUri: string;
  image: HTMLImageElement;
}

/** What a drawing without a size of its own is taken to measure. */
const USUAL_SIDE = 300;

/** Fails for a file that is no picture. */
export async function readPicture(file: Blob): Promise<Picture> {
  const dataUri = await toDataAddress(file);
  const image = new Image();
  await new Promise((resolve, reject) => {
    image.onload = resolve;
    image.onerror = () => reject(new Error('The file is no picture'));
    image.src = dataUri;
  });
  return { dataUri, image, width: image.naturalWidth || USUAL_SIDE, height: image.naturalHeight || USUAL_SIDE };
}
