import type { UserDetails } from '../../core/records';
import { settings } from '../../core/settings';
import { ContactLine } from '../people/ContactLine';
import { PersonRow } from '../people/Person';
import { SocialMedia } from '../people/SocialMedia';
import './OwnContactCard.css';

type Attendee = Partial<UserDetails>;

const joined = (parts: (string | null | undefined)[], between = ', ') => parts.filter(Boolean).join(between);

const getFormattedAddress = ({ AddressLine1, AddressLine2, AddressLine3, City, State, PostCode, Country }: Attendee) =>
  joined([joined([AddressLine1, AddressLine2, AddressLine3]), joined([City, State, PostCode]), Country], '\n');

/** What the attendee hands to those who scan their code: only details whose switch is on. */
export function OwnContactCard({ attendee }: { attendee: Attendee }) {
  const { FirstName, LastName, RegistrationTypeGroups } = attendee;
  const person = {
    FirstName,
    LastName,
    RegistrationTypeGroups,
    Photo: attendee.SharePhoto ? attendee.PhotoUri : null,
    Position: attendee.SharePosition ? attendee.Position : null,
    Organization: attendee.ShareOrganization ? attendee.Organization : null,
  };
  const address = getFormattedAddress(attendee);
  const onMap = `${settings.MapServiceUri}/search/?api=1&query=${encodeURIComponent(`'${address.replaceAll('\n', ', ')}'`)}`;
  return (
    <div class="ownContactInfo">
      <PersonRow person={person} size={70} />
      {attendee.SharePrimaryEmail && (
        <ContactLine icon="envelope" text={attendee.Email} href={`mailto:${attendee.Email}`} />
      )}
      {attendee.ShareMobilePhone && <ContactLine icon="phone" text={attendee.Mobile} href={`tel:${attendee.Mobile}`} />}
      {attendee.ShareWorkPhone && (
        <ContactLine icon="phone" text={attendee.WorkPhone} href={`tel:${attendee.WorkPhone}`} />
      )}
      {attendee.SharePrimaryAddress && <ContactLine icon="building" text={address} href={onMap} />}
      {attendee.ShareSocialMedia && <SocialMedia entries={attendee.SocialMedia} />}
    </div>
  );
}
