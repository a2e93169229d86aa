import type { ComponentChildren } from 'preact';
import { getMessage } from '../../../../core/app';
import type { ScanContact } from '../../../../data/records/people';
import type { Card } from '../../../../navigation/cards/Card';
import { SendMessageButton } from '../../../../subjects/messages/SendMessageButton';
import { ScannedContactNotes } from '../../../../subjects/notes/ScannedContactNotes';
import { PersonHeader } from '../../../../subjects/people/Person';
import { WebsiteLink } from '../../../../subjects/people/WebsiteLink';
import { Icon } from '../../../../ui/Icon';
import { Page } from '../../../../ui/pages/Pages';
import './ExchangedCardPage.css';

interface Props {
  card: Card;
  contact: ScanContact;
  onRemove(): unknown;
}

export function ExchangedCardPage({ card, contact, onRemove }: Props) {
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
        <ul class="exchangedCard__lines">
          <Address {...contact} />
          {Website && (
            <li>
              <Icon css="fas fa-globe bodyIcon" /> <WebsiteLink address={Website} />
            </li>
          )}
          <Line icon="envelope" text={Email} scheme="mailto" />
          <Line icon="phone" text={WorkPhone} scheme="tel" />
          <Line icon="phone" text={Mobile} scheme="tel">
            <a href={`sms:${Mobile}`}>{getMessage('Sms', 'SMS')}</a>
          </Line>
        </ul>
        <SendMessageButton place={card} component={card.component} contactId={contact.Id} contact={contact} />
        <h3 class="sectionTitle">{getMessage('Notes', 'Notes')}</h3>
        <ScannedContactNotes contactId={contact.Id} />
      </article>
    </Page>
  );
}

function Address({ AddressLine1, AddressLine2, AddressLine3, City, State, PostCode, Country }: ScanContact) {
  const town = [City, State, PostCode].filter(Boolean).join(' ');
  const lines = [AddressLine1, AddressLine2, AddressLine3, town].filter(Boolean);
  if (lines.length === 0) return null; // the country alone stands above
  return (
    <li>
      <Icon css="fas fa-building bodyIcon" /> {[...lines, Country].filter(Boolean).join('\n')}
    </li>
  );
}

interface LineProps {
  icon: string;
  text: string | null | undefined;
  scheme: 'mailto' | 'tel';
  children?: ComponentChildren;
}

function Line({ icon, text, scheme, children }: LineProps) {
  if (!text) return null;
  return (
    <li>
      <Icon css={`fas fa-${icon} bodyIcon`} /> <a href={`${scheme}:${text}`}>{text}</a> {children}
    </li>
  );
}
