/*
 * Shows the contacts as a list: useModel supplies the card's ContactsModel, which answers the
 * taps, and ListCard draws each record with ContactRow.
 */
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { ListCard } from '../../../subjects/lists/ListCard';
import { ContactRow } from './ContactRow';
import { ContactsModel } from './ContactsModel';

/** The page with the organiser's numbers, addresses and maps. */
export function ContactsCard({ card }: { card: Card }) {
  const model = useModel(card, () => new ContactsModel(card));
  return <ListCard model={model} row={ContactRow} class="contacts" rowClass="contact" hasButtons />;
}
