import type { PictureSettings } from '../../shell/Device';
import { chooseAction } from '../../ui/layers/ActionSheet';
import { getMessage, isNative } from '../app';
import { getPicture } from './capture';

/** On a phone the attendee chooses between camera and library; a browser asks for a file. Null for giving up. */
export async function askForPicture(settings: PictureSettings): Promise<Blob | null> {
  const from = isNative() ? await askFromWhere() : 'library';
  return from && getPicture(from, settings);
}

const askFromWhere = () =>
  chooseAction({
    label: getMessage('Photo', 'Photo'),
    actions: [
      { id: 'camera', text: getMessage('TakePhoto', 'Take Photo'), isMain: true },
      { id: 'library', text: getMessage('ChoosePhoto', 'Choose Photo') },
    ],
    cancelText: getMessage('Cancel', 'Cancel'),
  });
