import { useEffect, useState } from 'preact/hooks';
import { RecordList } from '../../../data/refresh/RecordList';
import type { Card } from '../../../navigation/cards/Card';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/Pages';
import { openStore } from '../openStore';
import { ContactRow } from './ContactRow';
import { ContactsModel } from './ContactsModel';

/** The page with the organiser's numbers, addresses and maps. */
export function ContactsCard({ card }: { card: Card }) {
  const [contacts] = useState(() => new ContactsModel(card));
  useEffect(() => {
    openStore(contacts.store);
  }, [contacts]);

  const heading = plainText(card.component.Heading);
  return (
    <Page title={heading}>
      <RecordList
        class="contacts"
        store={contacts.store}
        row={ContactRow}
        rowClass="contact"
        label={heading}
        onTap={contacts.onContactTap}
        hasButtons
      />
    </Page>
  );
}
