import { getMessage, isNative } from '../../../../../core/app';
import { askForPicture } from '../../../../../core/device/askForPicture';
import { smallerPicture } from '../../../../../core/device/smallerPicture';
import { tellFailure, underMask } from '../../../../../core/waiting/underMask';
import { Medium } from './Medium';

const ON_PHONES = { size: 900, quality: 50 };
/** A browser may have a large screen. */
const IN_BROWSERS = { size: 1600, quality: 75 };

/** Null when the attendee gives up, or has been told that it is no picture. */
export async function capturePhoto() {
  const settings = isNative() ? ON_PHONES : IN_BROWSERS;
  const taken = await askForPicture(settings);
  try {
    const picture = taken && isNative() ? await cropSquare(taken) : taken;
    return picture && Medium.onDevice(await underMask(() => smallerPicture(picture, settings)));
  } catch (error) {
    tellFailure({ what: 'Preparing a photo', text: getMessage('UnableToProcessPhoto') }, error);
    return null;
  }
}

async function cropSquare(picture: Blob) {
  const { cropPicture } = await import('../../../../../subjects/cropping/cropPicture');
  return cropPicture(picture);
}
