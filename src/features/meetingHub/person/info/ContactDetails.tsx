/*
 * Shows a person's contact details to those who are connected with them, and a locked notice to
 * others. The outer component follows the connection signal and swaps between the two. The inner
 * one loads the details once for each time it is mounted and keeps them in its own state, then
 * hands them to a component that only lays them out.
 */
import { useEffect, useState } from 'preact/hooks';
import { getMessage } from '../../../../core/app';
import { underBriefMask } from '../../../../core/waiting/underMask';
import { isAccepted } from '../../../../subjects/meetingHub/MeetingHubHelper';
import { AddressLine, ContactLine } from '../../../../subjects/people/ContactLine';
import { SocialMedia } from '../../../../subjects/people/SocialMedia';
import { Locked } from '../Locked';
import type { PersonModel } from '../PersonModel';
import { type ContactInfo, loadContactInfo } from './contactInfo';
import './ContactDetails.css';

/** Unlocked as soon as the two are connected, and for as long as they are. */
export function ContactDetails({ person }: { person: PersonModel }) {
  const connection = person.connection.value;
  if (!connection || !isAccepted(connection)) {
    const text = 'Contact details are unlocked once you connect with';
    return <Locked>{`${getMessage('ContactDetailsAreUnlockedOnceYouConnectWith', text)} ${person.name}`}</Locked>;
  }
  // The key ties the loaded details to one connection. If the two disconnect and connect again
  // under another id, a fresh component loads anew; without the key, one that stayed mounted would
  // keep the details from before.
  return <Unlocked key={connection.connectionId} connectionId={connection.connectionId} inRoom={person.inRoom} />;
}

/** As they are when the attendee first opens them. */
function Unlocked({ connectionId, inRoom }: { connectionId: string; inRoom: boolean }) {
  const [info, setInfo] = useState<ContactInfo>();
  // The empty list is deliberate: a connection record that is merely replaced by an equal one
  // causes no second request.
  useEffect(() => {
    const text = getMessage('UnableToRetreiveContactDetails', 'Unable to retrieve Contact Details');
    underBriefMask(() => loadContactInfo(connectionId), { what: 'Loading contact details', text }).then(setInfo);
  }, []);
  // Until there is a result the tab stays blank.
  return info ? <FullContactDetails info={info} inRoom={inRoom} /> : null;
}

function FullContactDetails({ info, inRoom }: { info: ContactInfo; inRoom: boolean }) {
  // None of the texts is missing here, though each may be empty. An empty position or organization
  // draws no paragraph.
  const { displayName, position, organization, email, mobileNumber, officeNumber, address, socialMediaLinks } = info;
  return (
    <div class="fullContactDetails">
      <h3 class="attendeeHeading" dir="auto">
        {displayName}
      </h3>
      {position && <p dir="auto">{position}</p>}
      {organization && <p dir="auto">{organization}</p>}
      <ContactLine icon="envelope" text={email} href={`mailto:${encodeURIComponent(email)}`} />
      <ContactLine icon="mobile-alt" text={mobileNumber} href={`tel:${mobileNumber}`} />
      <ContactLine icon="phone" text={officeNumber} href={`tel:${officeNumber}`} />
      <AddressLine address={address} />
      {/* A tap on one would lead out of the call. */}
      <div inert={inRoom}>
        <SocialMedia entries={socialMediaLinks} />
      </div>
    </div>
  );
}
