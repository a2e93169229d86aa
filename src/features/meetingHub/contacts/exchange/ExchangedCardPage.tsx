/*
 * Draws the details of one exchanged card: who it is, the ways to reach them, a button for writing
 * to them and the attendee's notes. The card goes through `asReceived` once, and the header, the
 * contact lines, the message button and the notes all work with that copy. Removal is left to the
 * caller, as the button does no more than call `onRemove`.
 */
import { getMessage } from '../../../../core/app';
import type { ScanContact } from '../../../../data/records/people';
import type { Card } from '../../../../navigation/cards/Card';
import { SendMessageButton } from '../../../../subjects/messages/SendMessageButton';
import { ScannedContactNotes } from '../../../../subjects/notes/ScannedContactNotes';
import { ContactLine } from '../../../../subjects/people/ContactLine';
import { PersonHeader } from '../../../../subjects/people/Person';
import { getWebsiteDisplay, websiteAddress } from '../../../../subjects/people/WebsiteLink';
import { Icon } from '../../../../ui/Icon';
import { Page } from '../../../../ui/pages/Pages';
import { asReceived } from './asReceived';
import './ExchangedCardPage.css';

interface Props {
  card: Card;
  contact: ScanContact;
  /**
   * The page doesn't wait for the result. Whoever passes this also has to close the page once the
   * card is gone.
   */
  onRemove(): unknown;
}

export function ExchangedCardPage({ card, contact: received, onRemove }: Props) {
  const contact = asReceived(received);
  const { Website, Email, WorkPhone, Mobile } = contact;
  const remove = (
    <button type="button" aria-label={getMessage('Remove', 'Remove')} onClick={() => onRemove()}>
      <Icon css="fas fa-trash-alt" />
    </button>
  );
  return (
    <Page title={getMessage('ContactDetails', 'Contact Details')} buttons={remove}>
      <article class="personPage exchangedCard">
        <PersonHeader person={contact} />
        <div class="exchangedCard__ways">
          <Address {...contact} />
          {Website && <ContactLine icon="globe" text={getWebsiteDisplay(Website)} href={websiteAddress(Website)} />}
          <ContactLine icon="envelope" text={Email} href={`mailto:${Email}`} />
          <ContactLine icon="phone" text={WorkPhone} href={`tel:${WorkPhone}`} />
          <ContactLine icon="phone" text={Mobile} href={`tel:${Mobile}`} />
          {Mobile && <ContactLine icon="comment" text={getMessage('Sms', 'SMS')} href={`sms:${Mobile}`} />}
        </div>
        <SendMessageButton place={card} component={card.component} contactId={contact.Id} contact={contact} />
        <h3 class="sectionTitle">{getMessage('Notes', 'Notes')}</h3>
        <ScannedContactNotes contact={contact} />
      </article>
    </Page>
  );
}

function Address({ AddressLine1, AddressLine2, AddressLine3, City, State, PostCode, Country }: ScanContact) {
  // Empty parts drop out before joining: 'Copenhagen' with no state and '1050' gives 'Copenhagen
  // 1050'. With none of the three, the town is an empty text, which the next filter removes.
  const town = [City, State, PostCode].filter(Boolean).join(' ');
  const lines = [AddressLine1, AddressLine2, AddressLine3, town].filter(Boolean);
  if (lines.length === 0) return null; // the country alone stands above
  // Newlines part the lines, and a browser folds them into spaces unless the style of the element
  // keeps them.
  return <address>{[...lines, Country].filter(Boolean).join('\n')}</address>;
}
