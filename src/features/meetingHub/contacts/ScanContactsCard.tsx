import type { Card } from '../../../navigation/cards/Card';
import { ContactsCard } from './ContactsCard';
import { ExchangedCards } from './exchange/ExchangedCards';

/** The meeting hub's contacts or, where the organiser has chosen other data, the cards that attendees have exchanged. */
export const ScanContactsCard = ({ card }: { card: Card }) =>
  card.component.ComponentDataField === 'MeetingHubContacts' ? (
    <ContactsCard card={card} />
  ) : (
    <ExchangedCards card={card} />
  );
