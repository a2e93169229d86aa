/*
 * Draws the attendee's own card as others will receive it. The details come from `cardOf` and not
 * from the attendee's record, so what is not shared does not appear here either. Links are built
 * even for missing details, as `ContactLine` draws nothing without a text.
 */
import type { UserDetails } from '../../core/records';
import type { ScanContact } from '../../data/records/people';
import { AddressLine, ContactLine } from '../people/ContactLine';
import { PersonRow } from '../people/Person';
import { SocialMedia } from '../people/SocialMedia';
import { cardOf } from './myCard';
import './OwnContactCard.css';

type Card = Omit<ScanContact, 'Id'>;

const joined = (parts: (string | null | undefined)[], between = ', ') => parts.filter(Boolean).join(between);

/**
 * Up to three lines: street, town, country. Only City "Copenhagen" and Country "Denmark" give
 * "Copenhagen\nDenmark", since empty groups drop out. With nothing shared the result is empty, and
 * no address is drawn.
 */
const getFormattedAddress = ({ AddressLine1, AddressLine2, AddressLine3, City, State, PostCode, Country }: Card) =>
  joined([joined([AddressLine1, AddressLine2, AddressLine3]), joined([City, State, PostCode]), Country], '\n');

/** What the attendee hands to those who scan their code. */
export function OwnContactCard({ attendee }: { attendee: Partial<UserDetails> }) {
  const card = cardOf(attendee);
  const { FirstName, LastName, Position, Organization, Photo, RegistrationTypeGroups } = card;
  const { Email, Mobile, WorkPhone, SocialMedia: links } = card;
  return (
    <div class="ownContactInfo">
      <PersonRow person={{ FirstName, LastName, Position, Organization, Photo, RegistrationTypeGroups }} size={70} />
      <ContactLine icon="envelope" text={Email} href={`mailto:${Email}`} />
      <ContactLine icon="phone" text={Mobile} href={`tel:${Mobile}`} />
      <ContactLine icon="phone" text={WorkPhone} href={`tel:${WorkPhone}`} />
      <AddressLine address={getFormattedAddress(card)} />
      <SocialMedia entries={links} />
    </div>
  );
}
