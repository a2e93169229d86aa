import { useState } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { getMyContactId, getUserDetails } from '../../../core/attendee';
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { MoreInformation } from '../../../subjects/documents/MoreInformation';
import { Icon } from '../../../ui/Icon';
import { Markup, plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import { MyPhotoModel } from './MyPhotoModel';
import './MyPhotoCard.css';

const INFO =
  'Select edit to select a new profile picture or use your device’s camera to take a new photo. This image is shared in Meeting Hub and other areas in the Attendee App.';

/** The photo by which the others know the attendee. */
export function MyPhotoCard({ card }: { card: Card }) {
  const model = useModel(card, () => new MyPhotoModel(card));
  const { Id, Heading, DynamicDocumentId } = card.component;
  return (
    <Page title={plainText(Heading)}>
      <div class="myPhoto">
        <Photo />
        <Markup as="p" class="myPhotoInfo greyFont" html={getMessage('MyPhotoInfo', INFO)} />
        {model.mayEdit && (
          <button id="editMyPhotoButton" type="button" class="nicButtonMajor" onClick={() => model.onEditMyPhoto()}>
            {getMessage('Edit')}
          </button>
        )}
        <MoreInformation
          label={getMessage('MyInfo', 'My Info')}
          dynamicDocumentId={DynamicDocumentId}
          contactId={getMyContactId()}
          componentId={Id}
        />
      </div>
    </Page>
  );
}

function Photo() {
  const [missing, setMissing] = useState<string>();
  const address = getUserDetails()?.PhotoUri;
  const label = getMessage('MyPhoto', 'My Photo');
  if (address && address !== missing) {
    return <img id="myPhotoImage" src={address} alt={label} onError={() => setMissing(address)} />;
  }
  return (
    <span id="myPhotoImage" role="img" aria-label={label}>
      <Icon css="fas fa-user" />
    </span>
  );
}
