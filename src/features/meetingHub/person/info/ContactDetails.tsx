import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../../../core/app';
import { openWindow } from '../../../../core/device/documents';
import { settings } from '../../../../core/settings';
import { underBriefMask } from '../../../../core/waiting/underMask';
import { isAccepted } from '../../../../subjects/meetingHub/MeetingHubHelper';
import { SocialMedia } from '../../../../subjects/people/SocialMedia';
import { Icon } from '../../../../ui/Icon';
import { Locked } from '../Locked';
import type { PersonModel } from '../PersonModel';
import { type ContactInfo, loadContactInfo } from './contactInfo';
import './ContactDetails.css';

/** As it is when the attendee first opens it. */
export function ContactDetails({ person }: { person: PersonModel }) {
  const [connection] = useState(person.connection.peek());
  const [info, setInfo] = useState<ContactInfo>();
  useEffect(() => {
    if (!connection || !isAccepted(connection)) return;
    const text = getMessage('UnableToRetreiveContactDetails', 'Unable to retreive Contact Details');
    underBriefMask(() => loadContactInfo(connection), { what: 'Loading contact details', text }).then(setInfo);
  }, [connection]);

  if (!isAccepted(connection)) {
    const text = 'Contact details are unlocked once you connect with';
    return <Locked>{`${getMessage('ContactDetailsAreUnlockedOnceYouConnectWith', text)} ${person.name}`}</Locked>;
  }
  return info ? <FullContactDetails info={info} inRoom={person.inRoom} /> : null;
}

function FullContactDetails({ info, inRoom }: { info: ContactInfo; inRoom: boolean }) {
  const { displayName, position, organization, email, mobileNumber, officeNumber, address, socialMediaLinks } = info;
  const mapAddress = `${settings.MapSearchUri}?api=1&query=${encodeURIComponent(`"${address.replaceAll('\n', ', ')}"`)}`;
  return (
    <div class="fullContactDetails">
      <h3 class="attendeeHeading" dir="auto">
        {displayName}
      </h3>
      {position && <p dir="auto">{position}</p>}
      {organization && <p dir="auto">{organization}</p>}
      <Way icon="fas fa-envelope" text={email} address={`mailto:${encodeURIComponent(email)}`} />
      <Way icon="fas fa-mobile-alt" text={mobileNumber} address={`tel:${mobileNumber}`} />
      <Way icon="fas fa-phone-alt" text={officeNumber} address={`tel:${officeNumber}`} />
      <Way icon="fas fa-building" text={address} address={mapAddress} />
      {/* A tap on one would lead out of the call. */}
      <div inert={inRoom}>
        <SocialMedia entries={socialMediaLinks} />
      </div>
    </div>
  );
}

function Way({ icon, text, address }: { icon: string; text: string; address: string }) {
  if (!text) return null;
  return (
    <button type="button" class="contactWay" onClick={() => openWindow(address)}>
      <Icon css={`${icon} unstyledIcon defaultColor`} />
      <span dir="auto">{text}</span>
    </button>
  );
}
