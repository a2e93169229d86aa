import { getMessage } from '../../../core/app';
import { getUserDetails } from '../../../core/attendee';
import { askForPicture } from '../../../core/device/askForPicture';
import { getMobileAppPreferences } from '../../../core/event';
import { tellOwnDevices } from '../../../core/hub/ownDevices';
import { logFailure } from '../../../core/log';
import * as MessageBox from '../../../core/MessageBox';
import { isOnline } from '../../../core/offline/connection';
import { tellFailure, underBriefMask, underMask } from '../../../core/waiting/underMask';
import { changeUserDetails } from '../../../data/configuration';
import * as rest from '../../../data/rest';
import { offersSignIn } from '../../../data/tellRefusal';
import type { Card } from '../../../navigation/cards/Card';
import { type Crop, edgesOf, PASSPORT, SQUARE } from '../../../subjects/cropping/crop';
import { type Picture, readPicture } from '../../../subjects/cropping/picture';
import { checkIfRewardAvailable } from '../../../subjects/rewards/GamificationHelper';

declare module '../../../core/records' {
  interface MobileAppComponent {
    /** Only an attendee without a photo may send one. */
    AllowWhenNoPhoto?: boolean;
  }
}

const QUALITY = 75;
const UPLOAD_TIMEOUT_MS = 300_000;
/** The platform knows the attendee by the session. */
const NO_CONTACT_ID = '00000000-0000-0000-0000-000000000000';

export class MyPhotoModel {
  /** Settled once: whoever has just sent a first photo can still put it right. */
  readonly mayEdit: boolean;

  constructor(private readonly card: Card) {
    this.mayEdit = !(card.component.AllowWhenNoPhoto && getUserDetails()?.PhotoUri);
  }

  onShow() {
    if (!isOnline()) MessageBox.alert(getMessage('Offline'), getMessage('OfflineMyPhotoMessage'));
  }

  async onEditMyPhoto() {
    const file = await askForPicture({ quality: QUALITY });
    if (!file) return;
    const text = getMessage('UnableToReadPhoto', 'This file could not be opened as a picture.');
    await underMask(() => this.loadPhoto(file), { what: 'Reading a photo', text });
  }

  dispose() {}

  private async loadPhoto(file: Blob) {
    const [picture, { CropPage }] = await Promise.all([
      readPicture(file),
      import('../../../subjects/cropping/CropPage'),
    ]);
    const shape = getMobileAppPreferences()?.PhotoType === 'Passport' ? PASSPORT : SQUARE;
    const { stack } = this.card;
    const page = stack.push(() => <CropPage picture={picture} shape={shape} onSave={onSave} />);

    async function onSave(crop: Crop) {
      // A slow upload outlasts the mask, and the attendee may have gone on meanwhile.
      if ((await saveCroppedPhoto(picture, crop)) && stack.top === page) await stack.back();
    }
  }
}

async function saveCroppedPhoto({ dataUri }: Picture, crop: Crop) {
  const edges = edgesOf(crop);
  if (edges.X1 === edges.X2 || edges.Y1 === edges.Y2) {
    MessageBox.alert(getMessage('Error'), getMessage('PleaseCropPhoto'));
    return false;
  }
  const cropData = JSON.stringify({ ContactId: NO_CONTACT_ID, CropImageParams: edges });
  try {
    await underBriefMask(() => upload({ dataUri, cropData }));
    return true;
  } catch (error) {
    const report = { what: 'Sending a photo', text: getMessage('UnableToUpdatePhoto') };
    if (offersSignIn(error)) logFailure(report.what, error);
    else tellFailure(report, error);
    return false;
  }
}

async function upload(form: rest.Parameters) {
  const PhotoUri = await rest.post<unknown>('Component/UpdatePhoto', form, { timeout: UPLOAD_TIMEOUT_MS });
  if (typeof PhotoUri !== 'string' || !PhotoUri) throw new Error('The platform names no photo');
  // Settings that were saved without a photo say "not shared", though nobody was asked.
  const isFirst = !getUserDetails()?.PhotoUri;
  await changeUserDetails({ PhotoUri, ...(isFirst && { SharePhoto: true }) });
  tellOwnDevices();
  checkIfRewardAvailable('UploadPhoto');
}
