/*
 * Lays out the exchanged cards as three tabs: the list, the scanner and the export. The list and
 * the active tab belong to one model, so that a scan which brings a new card can lead to the list
 * by setting `model.tab`. Rows are converted by `asReceived` as they are drawn, while the model
 * keeps the cards as they were stored.
 */
import { getMessage } from '../../../../core/app';
import type { ScanContact } from '../../../../data/records/people';
import type { Card } from '../../../../navigation/cards/Card';
import { useModel } from '../../../../navigation/cards/useModel';
import { ListPanel } from '../../../../subjects/lists/ListCard';
import { PersonRow } from '../../../../subjects/people/Person';
import { plainText } from '../../../../ui/Markup';
import { Page } from '../../../../ui/pages/Pages';
import { ScrollableTabPanel } from '../../../../ui/tabs/ScrollableTabPanel';
import { ContactExport } from '../ContactExport';
import { ScanTab } from '../scan/ScanTab';
import { asReceived } from './asReceived';
import { ExchangedCardsModel } from './ExchangedCardsModel';

/** For events in which attendees exchange cards, whether there is a meeting hub or not. */
export function ExchangedCards({ card }: { card: Card }) {
  const model = useModel(card, () => new ExchangedCardsModel(card));
  const heading = plainText(card.component.Heading);
  const emptyText = getMessage('NoScannedContacts', 'Scan somebody’s code, and you will find their card here.');
  // The ids are the values of `model.tab`. The model starts with 'contacts', returns to it after a
  // scan and reads the cards again on that return, so this id can't change here alone.
  const tabs = [
    {
      id: 'contacts',
      title: getMessage('Contacts', 'Contacts'),
      draw: () => <ListPanel model={model} row={CardRow} class="scannedContacts" emptyText={emptyText} />,
    },
    { id: 'scan', title: getMessage('Scan', 'Scan'), draw: () => <ScanTab card={card} onScan={() => model.scan()} /> },
    { id: 'export', title: getMessage('Export', 'Export'), draw: () => <ContactExport card={card} /> },
  ];
  return (
    <Page title={heading}>
      <ScrollableTabPanel tabs={tabs} active={model.tab} label={heading} />
    </Page>
  );
}

const CardRow = ({ item }: { item: ScanContact }) => <PersonRow person={asReceived(item)} arrow />;
